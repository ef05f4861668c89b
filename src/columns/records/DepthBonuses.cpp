/*
 * Pays out a depth bonus and writes its text. Claim marks it as claimed and pays gold on the spot,
 * while lasting bonuses go through AddWhatLasts, which can also be called alone to rebuild the
 * totals.
 */
#include "columns/records/DepthBonuses.h"

#include "columns/records/StattacoDefinition.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void DepthBonuses::Claim(const StattacoDefinition& bonus) {
  ThePlayer& player = *ThePlayer::Get();
  player.data.ClaimedStattacos.Set(bonus.ID, true);
  // Kept out of AddWhatLasts, or the gold would be paid again whenever the totals are rebuilt.
  if (bonus.Identity == StattacoDefinition::FlatGold) player.AddBankedGold(bonus.Value, false);
  AddWhatLasts(bonus);
}

void DepthBonuses::AddWhatLasts(const StattacoDefinition& bonus) {
  PlayerData& player = ThePlayer::Get()->data;
  if (bonus.Identity == StattacoDefinition::GoldIncome) player.ProgressiveStatIncomeBonus += bonus.Value;
  if (bonus.Identity == StattacoDefinition::TestSpeed) player.ProgressiveStatTestSpeedBonus += bonus.Value;
}

std::string DepthBonuses::TextOf(const StattacoDefinition& bonus) {
  if (bonus.Identity == StattacoDefinition::FlatGold)
    return "<style=Gold>" + Helpers::StringFormatBigNumber(bonus.Value) + "</style>";
  // Income is stored as a fraction, so 0.05 reads as +5%.
  if (bonus.Identity == StattacoDefinition::GoldIncome)
    return "<style=GoldRate>Income +" + std::to_string(RoundToInt(bonus.Value * 100)) + "%</style>";
  if (bonus.Identity == StattacoDefinition::TestSpeed)
    return "+" + std::to_string(RoundToInt(bonus.Value)) + " Pet Jumps";
  return "@";
}

}  // namespace omnira
