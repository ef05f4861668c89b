#pragma once

#include <array>
#include <memory>

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// One of a pet's two stacks of droppers, the Classic or the Excel one, and what a player can do to it.
struct Generator {
  const PetTemplate* Pet = nullptr;
  std::shared_ptr<PetStatus> Status;
  bool IsPrimary = true;

  // A dropper takes one of each.
  std::array<const LootItemTemplate*, 2> Items() const;
  int Droppers() const;
  // Gold a payment.
  double Rate() const;
  // From 1, without the levels that its biome gives.
  int OwnLevel() const;
  // Towards the limit break.
  float Progress() const;
  bool IsAtLimit() const { return Progress() >= 1; }
  double LimitBreakCost() const;

  bool CanBuild() const;
  bool CanBreakLimit() const;
  void Build();
  void BreakLimit();
};

}  // namespace omnira
