/*
 * Decides what a cast is worth and what it costs, from the player's data and the stats in force.
 * The rules keep no state here: they read ThePlayer and BattlefieldFilter and write back counters,
 * maps, tickets and buffs, so calling one twice pays or charges twice. Random rolls happen in
 * RateCast and RollClutch, whose results the caller has to keep rather than ask for again.
 */
#include "cast/launch/CastRules.h"

#include <algorithm>

#include "cast/records/ClinkAccuracy.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "missions/lessons/LessonGates.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

void RegisterMapMod(const std::string& kind, const std::string& tag, float value) {
  // A mod may lack a tag, and then there is nothing to register. The kind is part of the
  // identifier, so a primary and a secondary mod with the same tag stay apart.
  if (tag.empty()) return;
  BattlefieldFilter::Get()->RegisterBuff({.FriendlyName = "Map" + kind + "Mod-" + tag,
                                          .BuffSpriteName = "Treasure_Robot",
                                          .BuffIdentifier = "MapMod" + kind + "-" + tag,
                                          .ExpiryValue = 1,
                                          .FilterTag = tag,
                                          .FilterValue = value});
}

int ClutchPercent(const std::string& wreckName) {
  // The general chance is asked for with 1 above level 8 and with 0 up to it. Coin, Gem and Fossil
  // add their own chance on top; other wrecks have just the general one.
  int percent = Stat(FilterRequest::ClutchChance, ThePlayer::Get()->data.CurrentAdvancementLevel > 8 ? 1 : 0);
  if (wreckName == "Coin") percent += Stat(FilterRequest::CoinClutchChance);
  if (wreckName == "Gem") percent += Stat(FilterRequest::GemClutchChance);
  if (wreckName == "Fossil") percent += Stat(FilterRequest::FossilClutchChance);
  return percent;
}

}  // namespace

auto CastRules::RateCast(ClinkAccuracy aim) -> Rating {
  // The order matters: a forced super wins even where accuracy is disabled or this is the first
  // cast of an Omnira, and in these three cases the aim is ignored. After them, luck can lift an
  // Excellent to Perfect, marked by the flag; a Perfect that was aimed comes back without it.
  if (Stat(FilterRequest::ForceSuper) > 0) return {ClinkAccuracy::Excellent};
  if (Stat(FilterRequest::ClinkAccuracyEnabled) == 0) return {ClinkAccuracy::Good};
  if (ThePlayer::Get()->GetSimpleStat(Counters::CastsThisOmnira) == 0) return {ClinkAccuracy::Good};
  const bool isLucky =
      aim == ClinkAccuracy::Excellent && Helpers::Happens(Stat(FilterRequest::SuperUpgradeChance));
  return isLucky ? Rating{ClinkAccuracy::Perfect, true} : Rating{aim};
}

void CastRules::RewardPerfect(int inARow) {
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  player.IncrementSimpleMaximumStat("LIFETIME-PerfectLaunchCount");
  if (Stat(FilterRequest::RainbowTrailForPerfectCastsEnabled) > 0) {
    stats.RegisterBuff({.IsVisibleBuff = true,
                        .FriendlyName = "Perfect Collector",
                        .BuffSpriteName = "Treasure_Sprinkles",
                        .BuffIdentifier = "PerfectCollector",
                        .ExpiryValue = 1,
                        .FilterTag = "MasterTrailEnabledFlat",
                        .FilterValue = 1});
  }
  if (const int bonus = Stat(FilterRequest::TroveYSizePerfectConditionalAmount); bonus > 0) {
    stats.RegisterBuff({.FriendlyName = "Perfect Trove Size",
                        .BuffSpriteName = "Treasure_Sprinkles",
                        .BuffIdentifier = "PerfectTroveSize",
                        .ExpiryValue = 1,
                        .FilterTag = "TroveSizePercent",
                        .FilterValue = float(bonus)});
  }
  // The rewards above are for each perfect cast, those below for the third in a row and every
  // further one. The cast number is recorded even if the player has no fever value.
  if (inARow < 3) return;
  player.RegisterSimpleMaximumStat(Counters::LifetimeLastLTCWeDidThreePerfectLaunchesInARow,
                                   player.data.LifetimeCasts);
  if (const float fever = stats.SimpleFilter(FilterRequest::PerfectFeverValue, 0.f); fever > 0) {
    GenericCentralNotification::SelfInstantiateAndGoWithText("Perfect Fever!");
    stats.RegisterBuff({.IsVisibleBuff = true,
                        .FriendlyName = "Perfect Fever",
                        .BuffSpriteName = "Treasure_Telescope",
                        .BuffIdentifier = "Perfect Fever",
                        .ExpiryValue = 2,
                        .FilterTag = "GenericBoxValueMulti",
                        .FilterValue = fever});
  }
}

std::shared_ptr<TreasureMap> CastRules::MaybeConsumeMap() {
  ThePlayer& player = *ThePlayer::Get();
  // Holding a shared pointer keeps the map alive for the caller after it is erased from the stack.
  const std::shared_ptr<TreasureMap> map = player.GetTopMap();
  if (!map) return nullptr;
  player.SetSimpleStat(Counters::CastsSinceLastMapFind, 0);

  if (map->IsGoldenSpecial)
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = BuffIdentifiers::GoldenReminder,
                                            .ExpiryValue = 1,
                                            .FilterTag = "noop",
                                            .FilterValue = 1});
  // The mods are registered on each use of the map, not just when its last charge goes.
  for (const RolledTreasureMapMod& mod : map->Mods) {
    RegisterMapMod("Primary", mod.Template.PrimaryTag, mod.RolledPrimaryValue);
    RegisterMapMod("Secondary", mod.Template.SecondaryTag, mod.RolledSecondaryValue);
  }

  // A map with 3 charges goes to 2, then to 1, and its third use removes it. The count on the
  // returned map therefore stays at 1 after the last use.
  if (map->ChargesRemaining > 1) {
    --map->ChargesRemaining;
    player.Flush();
  } else {
    player.data.MapStack.erase(player.data.MapStack.begin());
    if (player.data.MapStack.empty()) player.SetSimpleStat(Counters::CastsSinceLastGoldShop, 10);
  }
  Log::Info("nci");
  return map;
}

void CastRules::RaiseMilestone(const WreckColumn& column, int distance) {
  const std::shared_ptr<ColumnOccupant> milestone = column.GetMilestoneOccupant();
  if (!milestone) return Log::Info("huh, no milestone occupant?");
  const double depth = 0.6 * distance;
  // The milestone is moved deeper but never nearer. A distance of 1001 gives 600.6: the target
  // keeps that, the home depth is rounded to 601, and a milestone already at 700 stays.
  if (milestone->AscentTarget >= depth) return;
  Log::Info("BIG LAD ABSOLUTE UNIT THIS CAST, changing AT to " + PlainText(depth) + " from " +
            PlainText(milestone->AscentTarget));
  milestone->AscentTarget = depth;
  milestone->HomeDepth = RoundToInt(depth);
}

int CastRules::CoyoteAmount() {
  // True while fewer than three casts are counted, so the wide allowance of 300 covers more than
  // the very first one, unless tutorials are off.
  const bool isFirstCast = ThePlayer::Get()->data.LifetimeCasts < 3;
  return isFirstCast && !LessonGates::KillTutorials() ? 300 : 5;
}

bool CastRules::RollClutch(const std::string& wreckName, float depth) {
  // Luck alone isn't enough, as there must also be a node further out to go on to. From depth 200
  // with a launcher distance of 1000, one between 220 and 1100 will do, both ends included;
  // without live nodes the answer is no.
  if (!Helpers::Happens(ClutchPercent(wreckName))) return false;
  const float nearest = 1.1f * depth;
  const float farthest = 1.1f * LauncherDistance();
  const auto& nodes = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  return std::ranges::any_of(nodes, [&](const auto& node) {
    const float other = node->GetDepth();
    return other >= nearest && other <= farthest;
  });
}

// Gives a gain and a burden together, as two buffs with the same expiry. A player without Omniras
// gets the milder retract value, 0.7 in place of 0.3.
void CastRules::BurdenHook() {
  GenericCentralNotification::SelfInstantiateAndGoWithText("Heavy!", 2);
  const bool isNew = ThePlayer::Get()->GetOmniras() == 0;
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  stats.RegisterBuff({.FriendlyName = "Heavy Catch+",
                      .BuffIdentifier = "HeavyCatch+",
                      .ExpiryValue = 1,
                      .FilterTag = "BonusUnrolledPullablesFlat",
                      .FilterValue = 4});
  stats.RegisterBuff({.FriendlyName = "Heavy Catch-",
                      .BuffIdentifier = "HeavyCatch-",
                      .ExpiryValue = 1,
                      .FilterTag = "RetractSpeedMulti",
                      .FilterValue = isNew ? 0.7f : 0.3f});
}

float CastRules::RetractSpeed(float depth) {
  float speed = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::RetractSpeed, 150.f);
  if (ThePlayer::Get()->data.timesAscended == 0) return speed;
  // The steps add up: with a base speed of 150, a depth of 1300 gives 150 + 150 + 200 = 500, and
  // 400 exactly still gives 150. Before the first ascent depth makes no difference.
  if (depth > 400) speed += 150;
  if (depth > 1200) speed += 200;
  return speed;
}

void CastRules::EarnLaunchTickets() {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const int tickets = Stat(FilterRequest::TicketForSuccessfulLaunch);
  if (tickets <= 0) return;
  int& contents = ThePlayer::Get()->data.TicketMachineContents;
  // Tickets over the capacity are lost: 18 and 5 more in a machine for 20 make 20. The reference
  // writes straight into the player's data.
  contents = std::min(contents + tickets, stats.AdvancedFilterPiggyCapacity(-1));
}

void CastRules::CountPull(const ColumnOccupant& node) {
  ThePlayer& player = *ThePlayer::Get();
  // Counted before the wreck is looked up, so a golden pull counts even for a node without a wreck
  // template.
  if (node.Hint == TreasureMapGenerator::GoldenHint)
    player.IncrementSimpleMaximumStat(Counters::LifetimeGoldenMapPulls);
  const WreckTemplate* wreck = node.GetWreckTemplate();
  if (!wreck) return;
  // The two checks are independent, and a milestone with a proper wreck is entered in both
  // counters.
  if (node.IsMilestone) player.SetSimpleStat(Counters::LifetimeLastMilestoneWreck, wreck->WreckID);
  if (wreck->IsProperWreck)
    player.RegisterSimpleMaximumStat(Counters::BestBiomePulledThisOmnira, wreck->WreckID);
}

}  // namespace omnira
