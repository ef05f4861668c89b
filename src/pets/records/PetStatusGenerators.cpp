/*
 * Works out and caches the gold rates of a pet's two stacks of droppers, and finds the droppers
 * and the gold that their limit breaks take. A rate goes from the worth of the items through
 * level, count and output filter to the level and goal bonuses; the price runs the same
 * calculation for the next level. That price stays in the status until IncrementPrestiges clears
 * it. IncrementPrestiges leaves the cached rates alone, so they need a Recalculate call
 * afterwards.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "columns/records/AugmentedWreckTemplate.h"
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// A dropper pays this share of what its two items are worth, and a little more for each of its levels.
constexpr double ShareOfItemValue = 0.008, GoldPerDropperLevel = 2;
// Multiplies the finished rate of the secondary stack as it is cached; GetDynamicLimitBreakCost
// works without it.
constexpr double ExcelFactor = 1.5;

// A home counts as reached a little early: one that starts at 1000 is in reach from 900 on.
constexpr double ShareOfHomeDepthToReach = 0.9;
// Replaces any shorter reach, so homes that start at 222 or less are in reach from the beginning.
constexpr int LeastReachMetres = 200;

// The droppers that a limit break takes, by the limit breaks done. The last number holds for good.
constexpr std::array CommonDroppers{6, 12, 16, 20, 24, 28, 40, 48, 60, 80, 120, 140, 160, 200, 250};
constexpr std::array UncommonDroppers{6,  12,  14,  18,  20,  24,  34,  40, 52,
                                      75, 100, 120, 140, 160, 200, 200, 250};
// The last entry applies from 16 limit breaks on, as in the uncommon table; the common one ends at
// 14.
constexpr std::array RareDroppers{6, 10, 14, 16, 20, 24, 32, 38, 48, 68, 96, 100, 130, 160, 200, 200, 250};

// A limit break costs what so many droppers of the next level bring in so many payments: about three hours.
constexpr int DroppersInPrice = 6, PaymentsInPrice = 6 * 60 * 3;
constexpr double IslandLevelsInFirstPrice = 5;

// Indexed by claimed goals, so 0 goals give 1 and change nothing. Both tables need the same
// length, or the conditional in GetGoalMultiplier cannot choose between them.
constexpr std::array GenesisGoalMultipliers{1, 2, 3, 5, 8, 12, 30, 60, 100, 180, 220, 370, 600, 1000};
constexpr std::array GoalMultipliers{1, 2, 3, 5, 8, 12, 20, 80, 360, 2000, 10000, 24000, 50000, 100000};

// The tiers are the dropper level counted from 0.
double ValueOf(GeneratorItems items, int bonusTiers) {
  const auto valueOf = [&](const LootItemTemplate& item) {
    return BattlefieldFilter::Get()->AdvancedFilterSingleValue(item, LootItemSource::GeneratorCalculation,
                                                               true, true, bonusTiers);
  };
  return valueOf(items.First) + valueOf(items.Second);
}

void DescribeItems(GeneratorItems items, FilterSquirrel& squirrel) {
  const double plain =
      items.First.GetBaseAlgoGoldValue(false, 0) + items.Second.GetBaseAlgoGoldValue(false, 0);
  const double modified = ValueOf(items, 0);
  squirrel.AddStage("Base Value", "-", plain * ShareOfItemValue, FilterStageType::Flat);
  // With 500 plain and 600 modified the factor is 1.2 and the running value 4.8.
  squirrel.AddFactor("Item Value Modifiers", modified / plain, modified * ShareOfItemValue);
}

double MostForFirstLimitBreak(const PetTemplate& pet) {
  const AdvancementLevelTemplate* level = Database::Get()->AdvancementLevels.Get(pet.Home().WreckID + 1);
  // If the next level asks for 2000 gold, the first limit break costs 10000 at most; with no next
  // level, infinity sets no bound.
  return level ? IslandLevelsInFirstPrice * level->JustGoldRequired : INFINITY;
}

}  // namespace

void PetStatus::RecalculateGeneratorRates(const PetTemplate& pet, FilterSquirrel* squirrel) {
  // The squirrel goes to the primary stack alone, so its stages do not mix the two.
  RecalculatePrimaryGeneratorRate(pet, squirrel);
  RecalculateSecondaryGeneratorRate(pet);
}

void PetStatus::RecalculatePrimaryGeneratorRate(const PetTemplate& pet, FilterSquirrel* squirrel) {
  const auto [first, second] = pet.ItemsOfGenerator(true);
  CachedPrimaryTotalGenRate = CalculateGeneratorRate(pet, first, second, PrimaryGeneratorCount,
                                                     GetNetGeneratorPrestigeLevel(pet, true), squirrel);
}

void PetStatus::RecalculateSecondaryGeneratorRate(const PetTemplate& pet) {
  const auto [first, second] = pet.ItemsOfGenerator(false);
  CachedSecondaryTotalGenRate =
      ExcelFactor * CalculateGeneratorRate(pet, first, second, SecondaryGeneratorCount,
                                           GetNetGeneratorPrestigeLevel(pet, false));
}

double PetStatus::CalculateGeneratorRate(const PetTemplate& pet, const LootItemTemplate& first,
                                         const LootItemTemplate& second, int genCount, int bonusTiers,
                                         FilterSquirrel* squirrel) const {
  // Items worth 5000 at tier 4 give 5000 * 0.008 + 2 * 4 = 48 for each dropper.
  const double each =
      ValueOf({first, second}, bonusTiers) * ShareOfItemValue + GoldPerDropperLevel * bonusTiers;
  if (squirrel) {
    DescribeItems({first, second}, *squirrel);
    squirrel->AddStage("Dropper Level " + PlainText(bonusTiers + 1), "", each, FilterStageType::Flat);
    squirrel->AddStage("Dropper Count", PlainText(genCount), each * genCount,
                       FilterStageType::Multiplicative);
  }
  const double output =
      BattlefieldFilter::Get()->AdvancedFilterGeneratorOutput(pet, each * genCount, squirrel);
  // Returns before the two bonuses are added, so for a home out of reach the squirrel's breakdown
  // stops at the filtered output.
  if (!IsHomeInReach(pet)) return 0;

  // At tier 0 this cuts the output to 0.4 of itself; from tier 1, with about 1.47, it raises it.
  // Negative tiers would make the root not a number.
  const double levelBonus = std::sqrt(std::sqrt(1.3 * bonusTiers)) + 0.4;
  const double goalBonus = GetGoalMultiplier(CurrentGoalerIncrements);
  if (squirrel) {
    squirrel->AddFactor("Dropper Level Bonus", levelBonus, output * levelBonus);
    squirrel->AddFactor("Pet Goal Multiplier", goalBonus, output * levelBonus * goalBonus);
  }
  return output * levelBonus * goalBonus;
}

// Two limit breaks, hatch level 1 and 1 from the totem make 4, which the squirrel shows as Dropper
// Level 5.
int PetStatus::GetNetGeneratorPrestigeLevel(const PetTemplate& pet, bool primary) const {
  return (primary ? PrimaryGeneratorPrestiges : SecondaryGeneratorPrestiges) + GetHatchLevel() +
         GetTotemPrestigeLevelContribution(pet);
}

int PetStatus::GetTotemPrestigeLevelContribution(const PetTemplate& pet) const {
  return Stat(pet.GetNonAllocatingDropperTagLevel());
}

bool PetStatus::IsHomeInReach(const PetTemplate& pet) {
  const int reached = ThePlayer::Get()->GetSimpleStat(Counters::CatapultDistanceReached);
  return pet.Home().StartDepth * ShareOfHomeDepthToReach <= std::max(LeastReachMetres, reached);
}

double PetStatus::GetGoalMultiplier(int increments) {
  const bool isGenesis = ThePlayer::Get()->data.League == Helpers::FirstLeague;
  const auto& table = isGenesis ? GenesisGoalMultipliers : GoalMultipliers;
  // The lower test keeps a negative count from becoming a huge index; such a count goes on to the
  // formula.
  if (increments >= 0 && increments < int(table.size())) return table[std::size_t(increments)];
  // Count 14 is the first past the tables: 1500 in the first league, 168000 elsewhere, then 500 or
  // 12000 more for each goal.
  return isGenesis ? 500.0 * increments - 5500 : 12000.0 * increments;
}

int PetStatus::GetDroppersForLimitBreak(const PetTemplate& pet, bool primary) const {
  const auto [first, second] = pet.ItemsOfGenerator(primary);
  const RarityClass rarity = std::max(first.Rarity, second.Rarity);
  // The default for a rarity that is neither Uncommon nor at least Rare.
  std::span<const int> table = CommonDroppers;
  if (rarity == RarityClass::Uncommon) table = UncommonDroppers;
  if (rarity >= RarityClass::Rare) table = RareDroppers;
  const int done = primary ? PrimaryGeneratorPrestiges : SecondaryGeneratorPrestiges;
  // Clamped at both ends, so 20 limit breaks on the common table still read its last entry, 250.
  return table[std::size_t(std::clamp(done, 0, int(table.size()) - 1))];
}

// 18 of 24 droppers give 0.75, and 1 or more means full. No table holds a 0, so the division is
// defined.
float PetStatus::GetPrestigeProgress(const PetTemplate& pet, bool primary) const {
  return float(primary ? PrimaryGeneratorCount : SecondaryGeneratorCount) /
         float(GetDroppersForLimitBreak(pet, primary));
}

double PetStatus::GetDynamicLimitBreakCost(const PetTemplate& pet, bool primary) {
  // A reference, so what is assigned below lands in the status at once.
  double& cost = primary ? StoredPrimaryLimitBreakCost : StoredSecondaryLimitBreakCost;
  // A price above 0 stays fixed, even if the rate or the discount changes meanwhile. One of 0 is
  // worked out again at each call.
  if (cost > 0) return cost;
  const auto [first, second] = pet.ItemsOfGenerator(primary);
  // Uses six droppers whatever the stack holds, so building more does not change the price.
  const double rate = CalculateGeneratorRate(pet, first, second, DroppersInPrice,
                                             GetNetGeneratorPrestigeLevel(pet, primary) + 1);
  // A rate of 100 puts 100 * 1080 = 108000 into the discount filter; a result below 0 becomes 0.
  cost = std::max(0.0, BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::LimitBreakDiscount,
                                                                     rate * PaymentsInPrice));
  // Only the first limit break has a ceiling, tied to the level after the pet's home.
  if ((primary ? PrimaryGeneratorPrestiges : SecondaryGeneratorPrestiges) == 0)
    cost = std::min(cost, MostForFirstLimitBreak(pet));
  return cost;
}

void PetStatus::IncrementPrestiges(bool primary) {
  // With the price set to -1, the next request works it out for the new level.
  ++(primary ? PrimaryGeneratorPrestiges : SecondaryGeneratorPrestiges);
  (primary ? StoredPrimaryLimitBreakCost : StoredSecondaryLimitBreakCost) = -1;
  int& droppers = primary ? PrimaryGeneratorCount : SecondaryGeneratorCount;
  // Kept before the headstart overwrites it, since the player is told the difference: from 30 to 5
  // it is -25.
  const int before = droppers;
  droppers = Stat(FilterRequest::DropperPrestigeHeadstart);
  ThePlayer::Get()->NotifyDropperChange(droppers - before);
}

}  // namespace omnira
