/*
 * Rolls the parts of a blessing and later hands them to the player. RollRewards counts the
 * blessing, picks a list of source rarities, and has RollReward turn each into a reward; the first
 * blessing of all returns a fixed list instead. ProcessRolledRewardsAndFlush then pays out items,
 * dust and focuses. Inventory slots are the exception: they are added while rolling, so the payout
 * passes over them.
 */
#include "focus/idol/Blessing.h"

#include <algorithm>

#include "columns/records/LootItemTemplate.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::Blessing {
namespace {

using enum RarityClass;

constexpr int MostBonusSlots = 8;

enum class Kind { Food, Toy, Dust, Focus, InventorySlot };

struct Gift {
  RarityClass Chart;
  int Weight;
  Kind What;
  int Least = 1, Most = 1;  // dust in tens
};

// Weights count only against rows of the same chart. With a slot still to be had, the rare chart
// sums to 250, so a slot comes up 50 times in 250, or 20 percent.
constexpr Gift Gifts[] = {
    {Common, 60, Kind::Food, 1, 2},   {Common, 60, Kind::Toy, 1, 2},   {Common, 100, Kind::Dust, 3, 5},
    {Uncommon, 50, Kind::Food, 3, 4}, {Uncommon, 50, Kind::Toy, 3, 4}, {Uncommon, 100, Kind::Dust, 8, 11},
    {Uncommon, 120, Kind::Focus},     {Rare, 100, Kind::Focus},        {Rare, 100, Kind::Dust, 15, 19},
    {Rare, 50, Kind::InventorySlot},  {Epic, 100, Kind::Focus},        {Epic, 100, Kind::Dust, 20, 20},
    {Relic, 100, Kind::Focus}};

// Plain dust for a rarity without a chart.
Gift RollGift(RarityClass chart) {
  // At the cap the slot row is dropped and its weight falls to the other rare gifts, so nobody
  // rolls a slot that couldn't be added.
  const bool hasAllSlots = ThePlayer::Get()->data.FocusInventoryBonusSlotCount >= MostBonusSlots;
  Helpers::WeightedValues<Gift> gifts;
  for (const Gift& gift : Gifts)
    if (gift.Chart == chart && !(hasAllSlots && gift.What == Kind::InventorySlot))
      gifts.emplace_back(gift.Weight, gift);
  return gifts.empty() ? Gift{chart, 0, Kind::Dust, 20, 20} : Helpers::QuickRatioChart(gifts);
}

int SourceLevel() {
  return ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted);
}

// A reward carries the display name and not the item; the payout finds the item again by that
// name.
std::string AnyOf(const std::vector<const LootItemTemplate*>& items) {
  return GetRandom(items)->DisplayName;
}

// Each full hundred percent is a sure extra reward and the remainder is the chance of one more:
// 250 gives two, and a third half of the time.
int RollBonusRewards() {
  const int percent = Stat(FilterRequest::IdolBlessingBonusFlat);
  return std::max(percent / 100, 0) + (Helpers::Happens(percent % 100) ? 1 : 0);
}

// Never fewer than four.
std::vector<RarityClass> SourcesFor(int count) {
  // Two or three commons and one rare are fixed, and uncommons fill the rest. A count of 3 or 4
  // gives 2 + 1 + 1 = 4 sources, 5 gives 3 + 1 + 1, and 7 gives 3 + 3 + 1.
  std::vector<RarityClass> sources(count < 5 ? 2 : 3, Common);
  sources.insert(sources.end(), std::max(count - 4, 1), Uncommon);
  sources.push_back(Rare);
  return sources;
}

std::vector<IdolReward> FirstBlessing() {
  IncrementInventorySlots();
  using enum IdolRewardType;
  return {{Common, Item, AnyOf(Database::Get()->GetToys(false)), 3},
          {Uncommon, Focus, {}, 1, FocusGenerator::GenerateNewFocusItem(SourceLevel(), Uncommon, true, true)},
          {Common, Dust, {}, 80},
          {Epic, FocusInventorySlot}};
}

}  // namespace

std::vector<IdolReward> RollRewards() {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat("BlessingSeeked");
  player.IncrementSimpleMaximumStat(Counters::LifetimeBlessingSeeked);
  // Read after the counter has gone up, so the first blessing sees 1 and not 0.
  const bool isFirst = player.GetSimpleStat(Counters::LifetimeBlessingSeeked) == 1;
  const int count = isFirst ? 4 : Helpers::QuickRatioChart<int>({{5, 3}, {70, 4}, {25, 5}});

  std::vector<IdolReward> rewards;
  for (const RarityClass source : SourcesFor(count + RollBonusRewards()))
    rewards.push_back(RollReward(source));
  return isFirst ? FirstBlessing() : rewards;
}

IdolReward RollReward(RarityClass sourceChart) {
  const RarityClass rarity = SecondChanceRarityUpgrade(sourceChart);
  const Gift gift = RollGift(rarity);
  // The upper end of the range is exclusive, hence the + 1. Dust of 3 to 5 becomes 30, 40 or 50 in
  // the default case below.
  const int amount = Random::Rules().Range(gift.Least, gift.Most + 1);
  switch (gift.What) {
    case Kind::Food:
      return {rarity, IdolRewardType::Item, AnyOf(Database::Get()->GetFood(false)), amount};
    case Kind::Toy:
      return {rarity, IdolRewardType::Item, AnyOf(Database::Get()->GetToys(false)), amount};
    case Kind::Focus:
      return {
          rarity, IdolRewardType::Focus, {}, 1, FocusGenerator::GenerateNewFocusItem(SourceLevel(), rarity)};
    case Kind::InventorySlot:
      IncrementInventorySlots();
      return {rarity, IdolRewardType::FocusInventorySlot};
    default:
      return {rarity, IdolRewardType::Dust, {}, 10 * amount};
  }
}

RarityClass SecondChanceRarityUpgrade(RarityClass rarity) {
  struct Step {
    RarityClass From, To;
    int PercentThatStay;
  };
  constexpr Step Steps[] = {
      {Common, Uncommon, 80}, {Uncommon, Rare, 85}, {Rare, Epic, 90}, {Epic, Relic, 90}};
  // The steps run in ascending order on the updated rarity, so one call can climb several. A
  // common turns uncommon in 20 percent of calls, and 15 percent of those go on to rare, which
  // makes 3 percent that get at least that far.
  for (const Step& step : Steps)
    if (rarity == step.From && !Helpers::Happens(step.PercentThatStay)) rarity = step.To;
  return rarity;
}

void IncrementInventorySlots() {
  int& slots = ThePlayer::Get()->data.FocusInventoryBonusSlotCount;
  slots = std::min(slots + 1, MostBonusSlots);
}

// Call it once per list, as each call pays everything again. A focus reward must carry its focus,
// which is dereferenced unchecked.
void ProcessRolledRewardsAndFlush(std::vector<IdolReward>& rewards) {
  ThePlayer& player = *ThePlayer::Get();
  for (IdolReward& reward : rewards) {
    switch (reward.RewardType) {
      case IdolRewardType::Item:  // each comes with a grain of dust
        player.AddInventoryItem(Database::Get()->GetLootItemByName(reward.RewardDefiner), reward.Qty);
        [[fallthrough]];
      case IdolRewardType::Dust:
        player.AddDust(reward.Qty);
        break;
      case IdolRewardType::Focus:
        // GiveSilently has already paid the dust when there is no room; DustInstead only records
        // the amount for whoever shows the reward.
        if (!FocusInventory::GiveSilently(*reward.MaybeFocusDef))
          reward.DustInstead = FocusInventory::SacrificeValue(*reward.MaybeFocusDef);
        break;
      case IdolRewardType::FocusInventorySlot:
        break;
    }
  }
  player.Flush();
}

}  // namespace omnira::Blessing
