#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "focus/records/FocusItem.h"
#include "foundation/Prelude.h"
#include "foundation/RollChart.h"

namespace omnira {

struct LootItemTemplate;

// Makes focuses and rolls what they do. Making one gives nobody anything: `FocusInventory::Give` does.
class FocusGenerator final : public Manager<FocusGenerator> {
 public:
  // Unidentified ones. Common leaves the rarity to a roll.
  static std::shared_ptr<FocusItem> GenerateNewFocusItem(int sourceLevel, RarityClass forcedRarity,
                                                         bool tutorialForceAction = false,
                                                         bool tutorialForceRune = false);
  // Of the slot and the variety that the words name, for the island as it is now.
  static std::shared_ptr<FocusItem> GenerateNewFocusItemFromLootItem(const LootItemTemplate& item);
  static std::shared_ptr<FocusItem> GenerateNewFocusItemFromString(std::string_view words);
  // With its modifiers. Throws where no unique focus has that name.
  static std::shared_ptr<FocusItem> GenerateSpecificUniqueFocus(std::string_view rewardString);

  static bool QualityIsAllowedToDropForThisLevel(int qualityRoll, int sourceLevel);
  static void RollQuality(FocusItem& focus);

  // A focus has one modifier of a group at most, so it gets fewer where the groups run out.
  static RollChart<const FocusMod*> GetValidModpoolForItem(const FocusItem& focus);
  static void RollNewModifiers(FocusItem& focus);
  static void AugmentAndIncrementItem(FocusItem& focus, int augments);
  static void Imbue(FocusItem& focus) { AugmentAndIncrementItem(focus, 1); }
  static void Ascend(FocusItem& focus) { AugmentAndIncrementItem(focus, 1); }
  static void RemoveModAndDerarify(FocusItem& focus);

  // The names of the unique focuses, by slot and variety: "Heart Crystal".
  using UniqueLookup = OrderedMap<std::string, RollChart<std::string>>;
  static const UniqueLookup& GetUniqueLookup();
  static UniqueLookup ConstructUniqueLookup();
  // Empty where only cursed names are left and none is wanted.
  static std::string RollUniqueFocusStateless(const FocusItem& focus, bool allowCursed);
  static void DoAlternateUniqueModGen(FocusItem& focus);
};

}  // namespace omnira
