/*
 * Rolls what a letter asks for and what it pays: gold, item counts, gift sizes and the item
 * itself. The functions keep no state of their own. They draw on the database for item values, on
 * the player's cast count for the beginner's bonus and on the wreck passed in for its boxes.
 */
#include "missions/mailbox/LetterTerms.h"

#include <stdexcept>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira::LetterTerms {
namespace {

// The factor falls in steps: 19 casts give 2.5, 20 give 1.8, 32 give 1.4, and from 50 on the pay
// is plain.
double BeginnersBoost(int casts) {
  return casts < 20 ? 2.5 : casts < 32 ? 1.8 : casts < 50 ? 1.4 : 1;
}

}  // namespace

double About(double amount) {
  return amount * Helpers::DoubleRange(0.7, 1.3);
}

double RollGoldRewardForFetchQuest(int amount) {
  constexpr int Sample = 20;
  // Averaging 20 rolled items evens out lucky ones. With an average of 10 and an amount of 3, the
  // gold is 15 to 30; at 10 casts that becomes 37.5 to 75 before the filter.
  const double itemValue = Database::Get()->RollItemsForHeadwreckAndGetValue(Sample, true) / Sample;
  const double gold = itemValue * Helpers::DoubleRange(0.5, 1.0) * amount;
  return BattlefieldFilter::Get()->SimpleFilter(FilterRequest::MailboxReward,
                                                gold * BeginnersBoost(ThePlayer::Get()->data.LifetimeCasts));
}

int RollFetchRequestCount(const LootItemTemplate& item) {
  constexpr int CountByRarity[] = {3, 2, 1, 1, 1};
  // Keeps the index below within the table's five entries.
  if (item.Rarity < RarityClass::Common || item.Rarity > RarityClass::Relic)
    throw std::out_of_range(item.DisplayName + " has no rarity");
  return CountByRarity[int(item.Rarity) - int(RarityClass::Common)];
}

int RollGiftSize(int islandLevel) {
  if (islandLevel < 6) return 6;
  return islandLevel <= 10 ? Random::Rules().Range(6, 12) : Random::Rules().Range(10, 16);
}

const LootItemTemplate* RollItemForWreckAndRarity(const AugmentedWreckTemplate& wreck,
                                                  RarityClass targetRarity, bool fetchOnly) {
  const float distance = LastingLauncherDistance();
  const AugmentedPullableTemplate* box = wreck.RollPrimaryPullable(distance, false);
  if (!box) return nullptr;

  constexpr int MostRolls = 500;
  for (int roll = 1;; ++roll) {
    const LootItemTemplate& item = box->RollLootItem();
    const bool fits = item.Rarity == targetRarity && (!fetchOnly || item.EligibleForFetch);
    // The 500th roll is returned even if it doesn't fit, so a rarity that the box lacks can't loop
    // forever. Callers that need the rarity must check it.
    if (fits || roll == MostRolls) return &item;
  }
}

}  // namespace omnira::LetterTerms
