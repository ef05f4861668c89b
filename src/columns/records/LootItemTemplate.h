#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

class FilterSquirrel;

// Where an item stands when its gold is asked for: only items from a box gain by the box bonuses.
enum class LootItemSource : int { FromBox = 0, GeneratorCalculation = 1, Other = 2 };

// Something that a box releases. Saves hold copies of whole items, so every column is kept.
struct LootItemTemplate {
  RarityClass Rarity{};
  std::string DisplayName;
  std::string SpriteName;
  int SpawnWeight = 0;
  double GoldValue = 0;  // at its own tier; -1: derived from tier and weight
  int xIdentityTags = 0;
  std::string PrimaryTribeTag;            // selects the box level and the tribe's item value tags
  std::vector<std::string> IdentityTags;  // the first one names the home wreck
  std::vector<std::string> SpecialBehaviourTags;
  std::string BlueprintProvided;  // a job; for an egg the one that lists what can hatch
  bool EligibleForBubble = false;
  bool EligibleForShine = false;
  bool EligibleForFetch = false;
  bool EligibleForTrinket = false;
  int WreckHelper = 0;  // value tier

  bool HasIdentityTag(std::string_view tag) const;
  bool HasBehaviour(std::string_view tag) const;
  bool IsAdvancedFood() const { return HasBehaviour("AdvancedFood"); }
  bool IsAdvancedToy() const { return HasBehaviour("AdvancedToy"); }

  // The item's gold moved along the value tiers by its box level and by bonus tiers (-1: none).
  double GetBaseAlgoGoldValue(bool useBoxPrestige, int bonusTiers, FilterSquirrel* squirrel = nullptr) const;
  // What it banks on its own when it comes out of a box.
  double GetSingleValue() const;
  // What a breakdown starts from.
  double GetNoPrestigeBaseValue() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Rarity", self.Rarity);
    visit("DisplayName", self.DisplayName);
    visit("SpriteName", self.SpriteName);
    visit("SpawnWeight", self.SpawnWeight);
    visit("GoldValue", self.GoldValue);
    visit("xIdentityTags", self.xIdentityTags);
    visit("PrimaryTribeTag", self.PrimaryTribeTag);
    visit("IdentityTags", self.IdentityTags);
    visit("SpecialBehaviourTags", self.SpecialBehaviourTags);
    visit("BlueprintProvided", self.BlueprintProvided);
    visit("EligibleForBubble", self.EligibleForBubble);
    visit("EligibleForShine", self.EligibleForShine);
    visit("EligibleForFetch", self.EligibleForFetch);
    visit("EligibleForTrinket", self.EligibleForTrinket);
    visit("WreckHelper", self.WreckHelper);
  }
};

}  // namespace omnira
