/*
 * Takes the player one island level up, and reports and saves the step. The constructor finds both
 * levels and the reward card. Then either TakeWithReward or TakeQuickly changes the player, the
 * first with the card and its special effects, the second without. Both go through Raise, report
 * the times at the old level before they restart its clocks, and save last. CountBoosters and
 * WriteBackup leave the live player as it is.
 */
#include "prestige/levels/LevelUp.h"

#include <string>

#include "columns/records/StattacoDefinition.h"
#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Guid.h"
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/care/PetCare.h"
#include "pets/island/IslandManager.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/ads/AdManager.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr double BackupAgeSeconds = 55 * Helpers::OneMinute;

// The reports read these three values, so they must have been sent before this runs.
void RestartLevelClocks(PlayerData& data) {
  data.RealALStartDate = DateTime::Now();
  data.ActiveTimeAtCurrentAdvancementLevel = data.PassiveTimeAtCurrentAdvancementLevel = 0;
}

}  // namespace

// `To` must be set before `RewardCard`, which is looked up by its reward string. Members are set
// in the order of their declaration, so that order in the class matters.
LevelUp::LevelUp(int fromLevel)
    : From(Database::Get()->GetAdvancementLevelByIndex(fromLevel)),
      To(Database::Get()->GetAdvancementLevelByIndex(fromLevel + 1)),
      RewardCard(Database::Get()->GetUpgradeByName(To.RewardString)) {}

void LevelUp::TakeWithReward() {
  ThePlayer& player = *ThePlayer::Get();
  LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  CardRules::Grant(RewardCard);
  // Asked for after the card is granted, so that the number of slots is the one that holds with
  // the card.
  player.data.PowerCharges = Stat(FilterRequest::OverchargeSlots, OverchargeController::MostCharges);
  OverchargeController::Get()->SyncUp(true);
  GrantCardSpecial();

  ReportFirstCompletion();
  ReportTimeAtLevel();
  player.SetSimpleStat(Counters::LifetimeBestIslandLevelCompleted, From.AdvancementLevel);
  player.SetSimpleStat(Counters::LifetimeBestIslandLevelReached, To.AdvancementLevel);
  RestartLevelClocks(player.data);
  // Runs before Raise, so the player's data still has the old level during these checks.
  ThirdTutorialScheduler::Get()->AfterIslandLevelUpChecks(RewardCard);
  Raise();
  player.ForceFlush(true);
}

void LevelUp::TakeQuickly() {
  ThePlayer& player = *ThePlayer::Get();
  Raise();
  ReportTimeAtLevel();
  RestartLevelClocks(player.data);
  // Keeps the higher number, where TakeWithReward overwrites it. A best that was reached earlier
  // isn't lowered by this step.
  player.RegisterSimpleMaximumStat(Counters::LifetimeBestIslandLevelCompleted, From.AdvancementLevel);
  player.RegisterSimpleMaximumStat(Counters::LifetimeBestIslandLevelReached, To.AdvancementLevel);
  player.ForceFlush(true);
}

// Does what a few cards cause once, at the moment they are granted. A card with another token
// passes through without effect. "Buddy" is found by its name and not by its token, so it is
// checked apart from the others.
void LevelUp::GrantCardSpecial() {
  ThePlayer& player = *ThePlayer::Get();
  const std::string& token = RewardCard.Rank1Token;
  if (token == "SpecialAddHardpoint") {
    IslandManager::Get()->ReevaluateHardpoints();
    NextBuildingHhinter::Get()->SyncToLifeSyncToReality();
  } else if (token == "SpecialExtendHardpoint") {
    IslandManager::Get()->PleaseExtendAHardpoint();
  } else if (token == "SpecialAddTickets") {
    // The card must have at least one rank, as the number of tickets is read from the first.
    player.AddTickets(RoundToInt(RewardCard.Ranks.front().RankTokenValue));
  } else if (token == "SpecialEgghogExcel") {
    PetCare::MakeExcel(Database::Get()->GetPetByName("Egghog"), PetCare::Change::InSparkles);
  }
  if (RewardCard.UpgradeName == "Buddy") {
    player.SetSimpleStat(Counters::DoBuddyForces, 1);
    // With 10 casts made so far, this becomes 12.
    player.data.NextForcedRerav = player.data.LifetimeCasts + 2;
    Log::Info("npr updating npr to " + std::to_string(player.data.NextForcedRerav));
  }
}

void LevelUp::Raise() {
  ThePlayer& player = *ThePlayer::Get();
  Log::Info("LM0 incrementing player AL was " + std::to_string(player.data.CurrentAdvancementLevel));
  // The level is taken from `To` and not counted up, but the bonus below is added to what is
  // there. Raise must therefore run just once for each step.
  player.data.CurrentAdvancementLevel = To.AdvancementLevel;
  Log::Info("LM0 now player AL was " + std::to_string(player.data.CurrentAdvancementLevel));
  player.data.CachedAdvancementLevelValueBonus += To.AdditiveValueBonus;
  // Comes after the change of level, because the button reads the player's level anew. After the
  // last level the lookup finds nothing, and the button is left without a pending level.
  PrestigeButton::Get()->UpdateForNewLevel(Database::Get()->AdvancementLevels.Get(To.AdvancementLevel + 1));
  player.RegisterSimpleMaximumStat(Counters::IslandLevelReached, To.AdvancementLevel);
  player.SetSimpleStat(Counters::CastsAtThisIslandLevel, 0);
}

void LevelUp::ReportFirstCompletion() const {
  const PlayerData& data = ThePlayer::Get()->data;
  const std::string event = "FirstCompletion-" + std::to_string(From.AdvancementLevel);
  AdManager::Get()->SimpleAttrib(event);
  const DateTime now = DateTime::Now();
  Device::Analytics().Send(event, {{"OmniraTier", std::int64_t{Helpers::CalculateOmniraTier(data)}},
                                   {"ActiveTimeAtAL", data.ActiveTimeAtCurrentAdvancementLevel},
                                   {"PassiveTimeAtAL", data.PassiveTimeAtCurrentAdvancementLevel},
                                   {"RealDaysAtAL", (now - data.RealALStartDate) / Helpers::OneDay},
                                   {"RealDaysTotal", (now - data.GenesisTime) / Helpers::OneDay}});
}

// The event name is built from the tier and the level that is left, as in "OT-3-AL-7". It uses
// `From`, so it is right both before and after Raise.
void LevelUp::ReportTimeAtLevel() const {
  const PlayerData& data = ThePlayer::Get()->data;
  Device::Analytics().Send("OT-" + std::to_string(Helpers::CalculateOmniraTier(data)) + "-AL-" +
                               std::to_string(From.AdvancementLevel),
                           {{"ActiveTimeAtAL", data.ActiveTimeAtCurrentAdvancementLevel},
                            {"PassiveTimeAtAL", data.PassiveTimeAtCurrentAdvancementLevel},
                            {"RealHoursAtAL", (DateTime::Now() - data.RealALStartDate) / Helpers::OneHour}});
}

Boosters LevelUp::CountBoosters() const {
  Boosters boosters;
  // Goes over the IDs that the step adds: from head 10 to head 13 these are 11, 12 and 13. IDs
  // without a definition and those already claimed don't count, and equal heads give zero
  // boosters.
  for (int id = From.HeadStattaco + 1; id <= To.HeadStattaco; ++id) {
    const StattacoDefinition* booster = Database::Get()->StattacoLookup.Get(id);
    if (!booster || ThePlayer::Get()->data.ClaimedStattacos.Has(id)) continue;
    if (booster->Identity == StattacoDefinition::FlatGold)
      ++boosters.Golds;
    else if (booster->Identity == StattacoDefinition::GoldIncome)
      ++boosters.Rates;
    else
      ++boosters.Mysteries;
  }
  return boosters;
}

void LevelUp::WriteBackup() {
  const PlayerData& live = ThePlayer::Get()->data;
  PlayerData copy = live;
  copy.id = NewGuid();
  copy.LastSaveTime = DateTime::Now() - BackupAgeSeconds;
  // The name is made from the live player's ID and not the new one, so a second backup in the same
  // league and at the same level gets the same name.
  SaveGameManager::Get()->SaveCopy(live.id + "-" + live.League + "-" +
                                       std::to_string(live.CurrentAdvancementLevel) +
                                       "-islandLevelBackup.sav",
                                   ToJson(copy));
}

}  // namespace omnira
