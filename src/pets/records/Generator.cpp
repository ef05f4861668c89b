/*
 * Works out what a pet's stack of droppers pays and what its next limit break costs, and carries
 * out building and limit breaking. A Generator is a thin view: it holds pointers to the pet and
 * its status, and even its const methods write counts and prices through them. A rate runs from
 * the worth of two items through the level, the count and the output filter to the bonuses. Build
 * and BreakLimit test nothing themselves, so CanBuild or CanBreakLimit has to hold first; both end
 * by refreshing the cached rates that Rate reads.
 */
#include "pets/records/Generator.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/RarityClass.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetFever.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/PassiveIncome.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// A dropper pays this share of what its two items are worth, and a little more for each of its levels.
constexpr double ShareOfItemValue = 0.008, GoldPerDropperLevel = 2;
// Raises the rate of the secondary stack in CalculateGeneratorRate; the limit break price is
// worked out without it.
constexpr double ExcelFactor = 1.5;

// The droppers that a limit break takes, by the limit breaks done. The last number holds for good.
constexpr std::array CommonDroppers{6, 12, 16, 20, 24, 28, 40, 48, 60, 80, 120, 140, 160, 200, 250};
// GetDroppersForLimitBreak clamps to the length of the chosen table, so the tables may differ in
// length, but none may be empty.
constexpr std::array UncommonDroppers{6,  12,  14,  18,  20,  24,  34,  40, 52,
                                      75, 100, 120, 140, 160, 200, 200, 250};
constexpr std::array RareDroppers{6, 10, 14, 16, 20, 24, 32, 38, 48, 68, 96, 100, 130, 160, 200, 200, 250};

// A limit break costs what so many droppers of the next level bring in so many payments: about three hours.
constexpr int DroppersInPrice = 6, PaymentsInPrice = 6 * 60 * 3;
constexpr double IslandLevelsInFirstPrice = 5;

// Gives a reference into the status, so that callers change the count in place.
int& DroppersOf(const Generator& of) {
  return of.IsPrimary ? of.Status->PrimaryGeneratorCount : of.Status->SecondaryGeneratorCount;
}

int& LimitBreaksOf(const Generator& of) {
  return of.IsPrimary ? of.Status->PrimaryGeneratorPrestiges : of.Status->SecondaryGeneratorPrestiges;
}

double& StoredCostOf(const Generator& of) {
  return of.IsPrimary ? of.Status->StoredPrimaryLimitBreakCost : of.Status->StoredSecondaryLimitBreakCost;
}

// The level goes into the item filter too, so it can change the worth of the items besides the
// flat gold that Income adds for it.
double ValueOf(const Generator& generator, int level) {
  const auto [first, second] = generator.Items();
  const auto valueOf = [&](const LootItemTemplate& item) {
    return BattlefieldFilter::Get()->AdvancedFilterSingleValue(item, LootItemSource::GeneratorCalculation,
                                                               true, true, level);
  };
  return valueOf(*first) + valueOf(*second);
}

void DescribeItems(const Generator& generator, FilterSquirrel& squirrel) {
  const auto [first, second] = generator.Items();
  const double plain = first->GetBaseAlgoGoldValue(false, 0) + second->GetBaseAlgoGoldValue(false, 0);
  // Level 0 keeps what the level adds out of the factor: 1000 plain and 1500 modified give 1.5,
  // with running values of 8 and 12.
  const double modified = ValueOf(generator, 0);
  squirrel.AddStage("Base Value", "-", plain * ShareOfItemValue, FilterStageType::Flat);
  squirrel.AddFactor("Item Value Modifiers", modified / plain, modified * ShareOfItemValue);
}

// What so many droppers of a level, counted from 0, would pay.
double Income(const Generator& generator, int droppers, int level, FilterSquirrel* squirrel = nullptr) {
  // With items worth 1000 at level 3, a dropper pays 1000 * 0.008 + 2 * 3 = 14, and ten of them
  // 140 before the output filter.
  const double each = ValueOf(generator, level) * ShareOfItemValue + GoldPerDropperLevel * level;
  if (squirrel) {
    DescribeItems(generator, *squirrel);
    squirrel->AddStage("Dropper Level " + PlainText(level + 1), "", each, FilterStageType::Flat);
    squirrel->AddStage("Dropper Count", PlainText(droppers), each * droppers,
                       FilterStageType::Multiplicative);
  }
  const double output =
      BattlefieldFilter::Get()->AdvancedFilterGeneratorOutput(*generator.Pet, each * droppers, squirrel);
  // Tested after the stages above were added, so a squirrel has them even when the income is 0.
  if (!generator.Pet->IsHomeInReach()) return 0;

  // A fourth root, so the bonus grows ever more slowly: 0.4 at level 0, about 1.47 at level 1 and
  // 2.3 at level 10. The level must not be negative, or the result is not a number.
  const double levelBonus = std::sqrt(std::sqrt(1.3 * level)) + 0.4;
  const double goalBonus = PetGoalerDefinition::GetMutiplierForGoalerIncrementsCompleted(
      generator.Status->CurrentGoalerIncrements);
  if (squirrel) {
    squirrel->AddFactor("Dropper Level Bonus", levelBonus, output * levelBonus);
    squirrel->AddFactor("Pet Goal Multiplier", goalBonus, output * levelBonus * goalBonus);
  }
  return output * levelBonus * goalBonus;
}

double MostForFirstLimitBreak(const PetTemplate& pet) {
  const AdvancementLevelTemplate* level = Database::Get()->AdvancementLevels.Get(pet.Home().WreckID + 1);
  // Without a next level there is no ceiling: a minimum taken with infinity leaves the price as it
  // is.
  return level ? IslandLevelsInFirstPrice * level->JustGoldRequired : INFINITY;
}

void IncrementPrestiges(const Generator& generator) {
  ++LimitBreaksOf(generator);
  // A negative price counts as not worked out, so the price of the limit break just done does not
  // hold down the next one.
  StoredCostOf(generator) = -1;
  // The stack starts again from the headstart, and the player is told the difference: from 12
  // droppers to a headstart of 2 it is -10.
  const int before = std::exchange(DroppersOf(generator), Stat(FilterRequest::DropperPrestigeHeadstart));
  ThePlayer::Get()->NotifyDropperChange(generator.Droppers() - before);
}

// All pets of its biome earn faster for a while.
void MaybeStartLimitFever(const PetTemplate& pet) {
  // StartIn does nothing when the value is 0 or less, so without a bonus no fever starts.
  PetFever{.Name = "Limit Fever",
           .Identifier = "Limit Fever" + pet.HomeWreckName,
           .Tag = "PetGenerationSpeedPercent",
           .Value = Stat(FilterRequest::LimitFeverValue),
           .Minutes = Stat(FilterRequest::LimitFeverTime)}
      .StartIn(pet.HomeWreckName);
}

// The number of all droppers counts towards the milestones, and those towards every rate.
void FollowChange(const Generator& generator) {
  // Refreshes both stacks, not just the changed one, before the passive rate is worked out anew.
  generator.Status->RecalculateGeneratorRates(*generator.Pet);
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  ThePlayer::Get()->Flush();
}

}  // namespace

std::array<const LootItemTemplate*, 2> Generator::Items() const {
  const Database& database = *Database::Get();
  return {&database.GetLootItemByName(IsPrimary ? Pet->GeneratorFirstItem : Pet->ExcelGeneratorFirstItem),
          &database.GetLootItemByName(IsPrimary ? Pet->GeneratorSecondItem : Pet->ExcelGeneratorSecondItem)};
}

int Generator::Droppers() const {
  return DroppersOf(*this);
}

double Generator::Rate() const {
  // As fresh as the last recalculation in the status, no fresher.
  return IsPrimary ? Status->CachedPrimaryTotalGenRate : Status->CachedSecondaryTotalGenRate;
}

double Generator::CalculateGeneratorRate(FilterSquirrel* squirrel) const {
  // The factor comes after Income, so the stages in a squirrel do not show it.
  return (IsPrimary ? 1 : ExcelFactor) * Income(*this, Droppers(), GetNetGeneratorPrestigeLevel(), squirrel);
}

int Generator::GetNetGeneratorPrestigeLevel() const {
  return LimitBreaksOf(*this) + Status->GetHatchLevel() + GetTotemPrestigeLevelContribution();
}

int Generator::GetTotemPrestigeLevelContribution() const {
  return Stat(Pet->GetNonAllocatingDropperTagLevel());
}

int Generator::GetDroppersForLimitBreak() const {
  const auto [first, second] = Items();
  // The rarer item decides: an Uncommon and a Rare one together use RareDroppers.
  const RarityClass rarity = std::max(first->Rarity, second->Rarity);
  std::span<const int> table = CommonDroppers;
  if (rarity == RarityClass::Uncommon) table = UncommonDroppers;
  if (rarity >= RarityClass::Rare) table = RareDroppers;
  // A pair on the common table needs 16 droppers after 2 limit breaks, and 250 after 14 or more.
  return table[std::size_t(std::clamp(LimitBreaksOf(*this), 0, int(table.size()) - 1))];
}

float Generator::GetPrestigeProgress() const {
  return float(Droppers()) / float(GetDroppersForLimitBreak());
}

double Generator::GetDynamicLimitBreakCost() const {
  // Six droppers of the next level are priced, however many the stack holds.
  const double rate = Income(*this, DroppersInPrice, GetNetGeneratorPrestigeLevel() + 1);
  double cost = std::max(0.0, BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::LimitBreakDiscount,
                                                                            rate * PaymentsInPrice));
  if (LimitBreaksOf(*this) == 0) cost = std::min(cost, MostForFirstLimitBreak(*Pet));
  double& lowest = StoredCostOf(*this);
  // A stored 900 stays when the new price is 1200 and drops when it is 700. A stored 0 or less is
  // simply replaced.
  return lowest = lowest > 0 ? std::min(lowest, cost) : cost;
}

bool Generator::CanBuild() const {
  const auto isOwned = [](const auto* item) { return ThePlayer::Get()->GetInventoryCount(*item) > 0; };
  return !IsAtLimit() && std::ranges::all_of(Items(), isOwned);
}

bool Generator::CanBreakLimit() const {
  // The price is worked out, and stored, only once the stack is full.
  return IsAtLimit() && ThePlayer::Get()->CanAfford(GetDynamicLimitBreakCost(), CurrencyType::Gold);
}

void Generator::Build() const {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::LifetimeGeneratorsBuilt);
  ++DroppersOf(*this);
  player.NotifyDropperChange(1);
  for (const LootItemTemplate* item : Items()) player.RemoveInventory(*item, 1);
  // Comes last, since the rates read the count raised above.
  FollowChange(*this);
}

void Generator::BreakLimit() const {
  ThePlayer& player = *ThePlayer::Get();
  // Taken before IncrementPrestiges, which clears the stored price and raises the level that it
  // depends on.
  const double price = GetDynamicLimitBreakCost();
  player.IncrementSimpleMaximumStat(Counters::LifetimePetLimitBreaks);
  player.RemoveBankedGold(price, true);
  player.RegisterMaximumDoubleStat(Counters::LifetimeMostSpentOnLimitBreak, price);
  IncrementPrestiges(*this);
  // Started before the recalculation below, so that its buff is already registered by then.
  MaybeStartLimitFever(*Pet);
  FollowChange(*this);
}

}  // namespace omnira
