#pragma once

#include <array>

namespace omnira {

class FilterSquirrel;
struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// One of a pet's two stacks of droppers, the Classic or the Excel one: what it pays, what raises its level,
// and what a player can do to it. The numbers are kept in the pet's status.
struct Generator {
  const PetTemplate* Pet = nullptr;
  PetStatus* Status = nullptr;
  bool IsPrimary = true;

  // A dropper takes one of each.
  std::array<const LootItemTemplate*, 2> Items() const;
  int Droppers() const;

  // The gold of one payment, as the status has it, and worked out anew.
  double Rate() const;
  double CalculateGeneratorRate(FilterSquirrel* squirrel = nullptr) const;

  // Limit breaks, hatch level and what the totem of its biome adds.
  int GetNetGeneratorPrestigeLevel() const;
  int GetTotemPrestigeLevelContribution() const;
  int GetDroppersForLimitBreak() const;
  // With 1 or more the limit break takes the place of the next dropper.
  float GetPrestigeProgress() const;
  bool IsAtLimit() const { return GetPrestigeProgress() >= 1; }
  // The lowest that was asked for since the last limit break or hatch level: a new discount makes it cheaper,
  // and so does the end of a fever.
  double GetDynamicLimitBreakCost() const;

  bool CanBuild() const;
  bool CanBreakLimit() const;
  void Build() const;
  void BreakLimit() const;
};

}  // namespace omnira
