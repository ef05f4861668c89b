/*
 * Turns the season's eXP into tier rewards and a jingle buff. CurrentEventXP is the running total,
 * and LapXp takes the progress within the current lap from it. LastEventTierClaimed marks how far
 * that lap is paid: ClaimReachedTiers moves it up, and AddXp sets it back to 0 when a lap ends.
 * The text helpers only put rewards into words.
 */
#include "events/season/pass/SeasonPass.h"

#include <stdexcept>
#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// 4800 and 12000 eXP. A lap is 7200, so the second total is also 4800 into the second lap, and
// AddXp's test of lap progress meets both.
constexpr int XpThatDouble = 16 * SeasonPass::XP_PER_TIER, XpThatDoubleAgain = 40 * SeasonPass::XP_PER_TIER;

// "Kettle-GoldTrinket" is a "Gold Kettle Trinket".
std::string NameOfTrinket(const std::string& key) {
  // The last hyphen parts the key, so earlier ones stay in the first half.
  const std::size_t hyphen = key.rfind('-');
  return ReplaceAll(key.substr(hyphen + 1), "Trinket", "") + " " + key.substr(0, hyphen) + " Trinket";
}

// None gives an empty text. A type without a case here, such as Card, throws.
std::string Describe(const GenericReward& reward) {
  const std::string& name = reward.RewardString;
  const std::string times = PlainText(reward.RewardQty) + "x ";
  switch (reward.RewardType) {
    using enum GenericRewardType;
    case None:
      return "";
    case Tickets:
      return "<style=Ticket>" + times + "Tickets</style>";
    case Dust:
      return "<style=Dust>" + times + "Dust</style>";
    case Potion:
      return name;
    case LootItem:
      return (reward.RewardQty > 1 ? "<size=70%>" + times + "</size>" : "") +
             Helpers::GenericDecorateString(Database::Get()->GetLootItemByName(name).PrimaryTribeTag, name);
    case Jingle:
      return "<style=Jingle>" + times + "Jingle</style>";
    case UniqueFocus:
      return Helpers::DecorateRarity(name, RarityClass::Relic);
    case Skin:
      return Helpers::DecorateRarity("Outfit: " + name, RarityClass::Epic);
    case Trinket:
      return Helpers::DecorateRarity(NameOfTrinket(name), RarityClass::Relic);
    default:
      throw std::out_of_range("claimType");
  }
}

}  // namespace

int SeasonPass::LapXp() {
  return ThePlayer::Get()->data.CurrentEventXP % XpPerLap;
}

SeasonPass::Mark SeasonPass::AddXp(int xp) {
  PlayerData& data = ThePlayer::Get()->data;
  const int before = LapXp();
  data.CurrentEventXP += xp;
  const int after = LapXp();
  // With 7100 in the lap, 200 more leave 100: progress has dropped, so a lap has ended. Without
  // the reset the new lap's tiers would count as claimed.
  if (after < before) {
    data.LastEventTierClaimed = 0;
    return Mark::EndOfLap;
  }
  return before <= XpThatDouble && XpThatDouble < after ? Mark::JingleDoubled : Mark::None;
}

void SeasonPass::InstantClaimReward(const GenericReward& reward) {
  reward.Claim();
}

SeasonPass::Claimed SeasonPass::ClaimReachedTiers() {
  auto& season = *EventControllerForJinglesTwentyOne::Get();
  season.CreateBattlepassTiers();
  const int reached = LapXp() / XP_PER_TIER;
  // The mark moves before the rewards are granted, so a second call finds nothing to pay. With
  // 1000 eXP in the lap and 1 tier claimed, reached is 3, the tiers at 1 and 2 are granted, and
  // {1, 3} is returned.
  const int first = std::exchange(ThePlayer::Get()->data.LastEventTierClaimed, reached);
  for (int index = first; index < reached; ++index) {
    const EventBattlepassTier& tier = season.BattlepassTiers.at(std::size_t(index));
    InstantClaimReward(tier.Top);
    InstantClaimReward(tier.Bottom);
  }
  return {first, reached};
}

void SeasonPass::UpdateJingleBuff() {
  const PlayerData& data = ThePlayer::Get()->data;
  // A pass that is still open when the season ends must not bring the buff back: nothing would end it.
  if (data.CurrentEventXP <= XpThatDouble || data.ActiveEvent.empty()) return;
  // The total decides, so a new lap keeps the buff: 4800 eXP give none, 4801 double and 12001
  // bring the factor to 4.
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "JingleEventProgress-EVENTBOUND",
                                          .ExpiryType = BuffExpiryType::IndefiniteSpecial,
                                          .FilterTag = "JingleValueMulti",
                                          .FilterValue = data.CurrentEventXP > XpThatDoubleAgain ? 4.f : 2.f,
                                          .PersistThroughOmnira = true});
}

std::string SeasonPass::GetClaimText(const GenericReward& reward) {
  return "<size=50%><i>Claimed</i>\n</size>" + Describe(reward);
}

}  // namespace omnira
