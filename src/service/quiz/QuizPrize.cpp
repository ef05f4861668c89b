/*
 * Rolls, describes and pays out the reward for a right quiz answer. RollPrize settles the kind and
 * the amount once, and GetPrizeString and Pay both read those stored fields, so the player gets
 * what was announced. The unit of Amount depends on Type, and each switch has to treat it
 * accordingly.
 */
#include "service/quiz/QuizPrize.h"

#include "columns/records/LootItemTemplate.h"
#include "foundation/Collections.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {
namespace {

using enum QuizPrizeType;

std::string Outlined(const std::string& text) {
  return "<font=qzBorder><color=white>" + text + "</font></color>";
}

// Registers a timed buff with a factor of 2 on generator output.
void DoubleIncomeFor(double seconds) {
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = "Income Buff",
                                          .BuffSpriteName = "GoldRateIcon",
                                          .BuffIdentifier = "QuizIncome",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = float(seconds),
                                          .FilterTag = "GeneratorOutputMulti",
                                          .FilterValue = 2});
}

}  // namespace

QuizPrize QuizPrize::RollPrize() {
  // The weights are equal, so each kind has a chance of one in five.
  const auto type = Helpers::QuickRatioChart<QuizPrizeType>(
      {{30, FlatGold}, {30, FoodItems}, {30, IncomeBuff}, {30, ToyItems}, {30, TrailCollectorBuff}});
  // An hour of passive pet income; the extra 1 keeps the prize above nothing for a player whose
  // rate is 0.
  if (type == FlatGold) return {type, {}, PassiveIncome::Get()->PetGenerationRate * Helpers::OneHour + 1};
  if (type == FoodItems) return {type, GetRandom(Database::Get()->GetFood(false))->DisplayName, 2};
  if (type == ToyItems) return {type, GetRandom(Database::Get()->GetToys(false))->DisplayName, 2};
  // Only the two buffs get this far, and their amount is in minutes.
  return {type, {}, double(Random::Rules().Range(10, 20))};
}

std::string QuizPrize::GetPrizeString() const {
  switch (Type) {
    case FlatGold:
      return "<style=Gold>" + Helpers::StringFormatBigNumber(Amount) + "</style>";
    case IncomeBuff:
      return Outlined(PlainText(Amount) + "m of  <style=GoldRate>Income Buff</style>");
    case TrailCollectorBuff:
      return Outlined(PlainText(Amount) + "m of  " +
                      Helpers::DecorateRarity("Trail-Collector", RarityClass::Epic));
    case ToyItems:
    case FoodItems:
      return Outlined(PlainText(Amount) + "x " + Helpers::DecorateRarity(Item, RarityClass::Epic));
  }
  // Reached only if Type holds a number outside the enum.
  return "???";
}

// Nothing here marks the prize as paid, so every call pays again; call it once for each win.
void QuizPrize::Pay() {
  ThePlayer& player = *ThePlayer::Get();
  switch (Type) {
    case FlatGold:
      player.AddBankedGold(Amount, false);
      break;
    case IncomeBuff:
      // Minutes become seconds here: a rolled 15 lasts 900.
      DoubleIncomeFor(Amount * Helpers::OneMinute);
      break;
    case TrailCollectorBuff:
      BattlefieldFilter::Get()->UpdateTrailCollector(int(Amount * Helpers::OneMinute));
      break;
    case ToyItems:
    case FoodItems:
      // Item holds the display name stored by RollPrize, which serves as the key for finding the
      // item again.
      player.AddInventoryItem(Database::Get()->GetLootItemByName(Item), int(Amount));
      break;
  }
  // Stands after the switch so that it covers every kind of prize.
  player.Flush();
}

}  // namespace omnira
