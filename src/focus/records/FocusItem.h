#pragma once

#include <string>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

enum class FocusSlot : int { Heart = 4, Action = 5, Soul = 6, Mind = 7, Prismatic = 99 };
enum class FocusVariety : int { Crystal = 1, Rune = 2, Charm = 3 };

// A modifier that a focus may roll. Saves hold copies of whole modifiers, so every column is kept.
struct FocusMod {
  int ModID = 0;
  int ModSetID = 0;  // the variety or slot whose focuses may roll it
  std::string Modset;
  bool IsPrefixGroup = false;
  int ModGroup = 0;                           // a focus has at most one of a group
  int ModgroupTier = 0, ModRequiredTier = 0;  // lowest quality
  std::string ModName;
  int RollWeight = 0;
  int ModRequiredLevel = 0;
  std::string ModText;       // "#", "$" and "@": first value, second value, first value / 100
  std::string ModFilterTag;  // empty: no first value
  float FilterRollMin = 0, FilterRollMax = 0;
  std::string SecondaryFilterTag;  // empty: no second value
  float SecondaryRollMin = 0, SecondaryRollMax = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("ModID", self.ModID);
    visit("ModSetID", self.ModSetID);
    visit("Modset", self.Modset);
    visit("IsPrefixGroup", self.IsPrefixGroup);
    visit("ModGroup", self.ModGroup);
    visit("ModgroupTier", self.ModgroupTier);
    visit("ModRequiredTier", self.ModRequiredTier);
    visit("ModName", self.ModName);
    visit("RollWeight", self.RollWeight);
    visit("ModRequiredLevel", self.ModRequiredLevel);
    visit("ModText", self.ModText);
    visit("ModFilterTag", self.ModFilterTag);
    visit("FilterRollMin", self.FilterRollMin);
    visit("FilterRollMax", self.FilterRollMax);
    visit("SecondaryFilterTag", self.SecondaryFilterTag);
    visit("SecondaryRollMin", self.SecondaryRollMin);
    visit("SecondaryRollMax", self.SecondaryRollMax);
  }
};

// A modifier with the values that one focus rolled.
struct RolledFocusMod {
  FocusMod Template;
  float RolledPrimaryValue = 0;
  float RolledSecondaryValue = 0;

  static RolledFocusMod RollFromTemplate(const FocusMod& fromTemplate);
  std::string GetFriendlyText() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Template", self.Template);
    visit("RolledPrimaryValue", self.RolledPrimaryValue);
    visit("RolledSecondaryValue", self.RolledSecondaryValue);
  }
};

// A gem for one of the idol's sockets.
struct FocusItem {
  FocusSlot Slot{};
  FocusVariety Variety{};
  int FocusQuality = 0;  // 1 to 8; 0 until identified
  int Instability = 0;   // percent
  int ItemLevel = 0;     // island level that it was made for
  bool IsIdentified = false;
  RarityClass RarityAndHenceInferredModCount{};
  std::vector<RolledFocusMod> RolledMods;
  std::string CustomName;  // of a unique focus
  std::string HintedIdentity;

  // "Heart", "Crystal", "Mysterious", "Flawless".
  std::string GetSlotText() const;
  std::string GetBaseTypeText() const;
  std::string GetRarityText() const;  // never in play
  std::string GetVarietyText() const;

  std::string GetHeaderText() const;
  std::string GetUnidentifiedName() const;
  std::string GetCombinedModText() const;
  std::string GetFormattedFullText() const;  // never in play
  std::string GetRarityHintText() const;     // never in play
  std::string GetBaseSpriteName() const;

  // The island level from which a socket takes it.
  int GetLevelRequirement() const;
  // Whether it is a unique focus whose modifiers have been defined anew since it rolled them.
  bool EligibleForSync() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Slot", self.Slot);
    visit("Variety", self.Variety);
    visit("FocusQuality", self.FocusQuality);
    visit("Instability", self.Instability);
    visit("ItemLevel", self.ItemLevel);
    visit("IsIdentified", self.IsIdentified);
    visit("RarityAndHenceInferredModCount", self.RarityAndHenceInferredModCount);
    visit("RolledMods", self.RolledMods);
    visit("CustomName", self.CustomName);
    visit("HintedIdentity", self.HintedIdentity);
  }
};

}  // namespace omnira
