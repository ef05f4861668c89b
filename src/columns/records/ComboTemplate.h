#pragma once

#include <string>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

struct AugmentedWreckTemplate;
struct LootItemTemplate;

enum class ComboEffectType : int { LumpSum = 0, ItemValue = 1, TouchPower = 2, BuildSpeed = 3 };

// A recipe of up to three items. It pays gold, or raises one of the player's accumulators for good.
struct ComboTemplate {
  using ComboEffectType = omnira::ComboEffectType;
  using enum omnira::ComboEffectType;

  int ComboID = 0;  // below 10001: triples are numbered from there
  std::string ComboName;
  std::string RequiredItem1, RequiredItem2, RequiredItem3;  // display names, may be empty
  ComboEffectType ComboType{};
  std::vector<std::string> ComboIdentityTags;  // the first one names the home wreck
  bool IsTriple = false;                       // made for every item by the store
  std::vector<const LootItemTemplate*> CompiledContents;

  std::vector<std::string> GetRequiredItems() const;

  // The more and the rarer the items, the more the combo is worth.
  float elementMultiplier() const;
  float rarityMultiplier() const;
  RarityClass ImpliedRarity() const;
  static float GetRarityDifficultlyMultiplierFor(const LootItemTemplate& item);

  // Gold before stat modifiers.
  double GetAlgoGoldValue() const;
  const AugmentedWreckTemplate* GetPrimaryWreck() const;
  // What the combo pays: gold for a lump sum, percent otherwise.
  double GetEffectValue() const;
  std::string GetEffectText() const { return GetEffectText(GetEffectValue()); }
  std::string GetEffectText(double value) const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("ComboID", self.ComboID);
    visit("ComboName", self.ComboName);
    visit("RequiredItem1", self.RequiredItem1);
    visit("RequiredItem2", self.RequiredItem2);
    visit("RequiredItem3", self.RequiredItem3);
    visit("ComboType", self.ComboType);
    visit("ComboIdentityTags", self.ComboIdentityTags);
  }
};

}  // namespace omnira
