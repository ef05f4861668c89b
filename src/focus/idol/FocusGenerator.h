#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/store/OrderedMap.h"
#include "focus/records/FocusItem.h"
#include "foundation/Prelude.h"
#include "foundation/RollChart.h"

namespace omnira {
struct LootItemTemplate;
}

// Makes focuses and rolls what they do. Making one gives nobody anything: `FocusInventory::Give` does.
namespace omnira::FocusGenerator {

// Unidentified ones. Common leaves the rarity to a roll.
std::shared_ptr<FocusItem> GenerateNewFocusItem(int sourceLevel, RarityClass forcedRarity,
                                                bool tutorialForceAction = false,
                                                bool tutorialForceRune = false);
// Of the slot and the variety that the words name, for the island as it is now.
std::shared_ptr<FocusItem> GenerateNewFocusItemFromLootItem(const LootItemTemplate& item);
std::shared_ptr<FocusItem> GenerateNewFocusItemFromString(std::string_view words);
// With its modifiers. Throws where no unique focus has that name.
std::shared_ptr<FocusItem> GenerateSpecificUniqueFocus(std::string_view rewardString);
std::string PictureOfUnique(std::string_view uniqueName);

bool QualityIsAllowedToDropForThisLevel(int qualityRoll, int sourceLevel);
void RollQuality(FocusItem& focus);

// A focus has one modifier of a group at most, so it gets fewer where the groups run out.
RollChart<const FocusMod*> GetValidModpoolForItem(const FocusItem& focus);
void RollNewModifiers(FocusItem& focus);
// What the forge does to one: a modifier more and a step rarer, or one less of both.
void AugmentAndIncrementItem(FocusItem& focus, int augments);
inline void Imbue(FocusItem& focus) {
  AugmentAndIncrementItem(focus, 1);
}
inline void Ascend(FocusItem& focus) {
  AugmentAndIncrementItem(focus, 1);
}
void RemoveModAndDerarify(FocusItem& focus);

// The names of the unique focuses, by slot and variety: "Heart Crystal".
using UniqueLookup = OrderedMap<std::string, RollChart<std::string>>;
const UniqueLookup& GetUniqueLookup();
UniqueLookup ConstructUniqueLookup();
// Empty where only cursed names are left and none is wanted.
std::string RollUniqueFocusStateless(const FocusItem& focus, bool allowCursed);
void DoAlternateUniqueModGen(FocusItem& focus);

}  // namespace omnira::FocusGenerator
