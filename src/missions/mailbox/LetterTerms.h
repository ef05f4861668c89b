#pragma once

#include "foundation/RarityClass.h"

namespace omnira {
struct AugmentedWreckTemplate;
struct LootItemTemplate;
}  // namespace omnira

// What letters ask for, and what they pay.
namespace omnira::LetterTerms {

// Between two letters that offer the same: a gift, a potion or an Omnira reset.
inline constexpr float SecondsBetweenLettersOfAKind = 300;

// No two letters pay quite the same.
double About(double amount);
// About what so many items are worth; more for a beginner.
double RollGoldRewardForFetchQuest(int amount);
// Play never calls this.
inline double RollGoldRewardForPerformanceQuest(int multi) {
  return RollGoldRewardForFetchQuest(multi);
}
int RollFetchRequestCount(const LootItemTemplate& item);
// In items of the player's furthest wreck.
int RollGiftSize(int islandLevel);
// Any item of the wreck, if it has none that fits; none if it has no boxes.
const LootItemTemplate* RollItemForWreckAndRarity(const AugmentedWreckTemplate& wreck,
                                                  RarityClass targetRarity, bool fetchOnly);

}  // namespace omnira::LetterTerms
