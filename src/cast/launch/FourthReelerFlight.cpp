// From the release of the button until the hook is home again.

#include <algorithm>
#include <cmath>

#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/FourthReeler.h"
#include "cast/launch/LauncherRig.h"
#include "cast/launch/UnfinishedCasts.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/WaiterController.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "missions/lessons/LessonGates.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/OverchargeController.h"
#include "shell/clock/StringEvents.h"
#include "shell/clock/TimedEventController.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/InputManager.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/saves/CloudSaveManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

// The part of the meter that lies before a place on it.
float ShareOfMeter(float y) {
  // 0 is the top of the meter and 1 is ObserverMaxY. The meter's depth functions expect this
  // fraction, not canvas units.
  return y / float(ColumnObserver::ObserverMaxY);
}

// A mod may lack one of its two tags, and an empty one registers nothing. The kind is part of the
// identifier, so a primary and a secondary mod with the same tag remain two separate buffs.
void RegisterMapMod(const std::string& kind, const std::string& tag, float value) {
  if (tag.empty()) return;
  BattlefieldFilter::Get()->RegisterBuff({.FriendlyName = "Map" + kind + "Mod-" + tag,
                                          .BuffSpriteName = "Treasure_Robot",
                                          .BuffIdentifier = "MapMod" + kind + "-" + tag,
                                          .ExpiryValue = 1,
                                          .FilterTag = tag,
                                          .FilterValue = value});
}

}  // namespace

// The flight's own timing runs here, apart from the phase routines. A changed HookYTarget works
// even in mid-flight, because OutKast reads it anew in each frame.
void FourthReeler::OnStep() {
  flight_.Pass(Time::Delta());
  if (DeveloperKeys::Pressed(Key{'h'})) HookYTarget += 100;
  if (DeveloperKeys::Pressed(Key{'j'})) flight_.BoosterSpeedMultiplier = 16;
}

// FlyOn runs before each test of the loop, so a press is judged at the place the hook has just
// reached. A press in the frame that passes HookYTarget isn't lost: its flag stays set and the
// wait at the turn picks it up.
Routine FourthReeler::OutKast(ClinkAccuracy accuracy) {
  BeginFlight(accuracy);
  for (FlyOn(); CurrentYValue <= float(HookYTarget); FlyOn()) {
    ProcessCatchAttempt();
    co_await NextFrame{};
  }
  constexpr float SecondsAtTurn = 0.3f;
  // The hook stands still for 0.3 seconds, about 18 frames at 60 a second, and a press still
  // catches. The movers are kept going meanwhile, so the column doesn't freeze.
  for (float waited = 0; waited < SecondsAtTurn;) {
    MoveMilestones();
    waited += Time::Delta();
    ProcessCatchAttempt();
    co_await NextFrame{};
  }
  WaiterController::Get()->CastFinished();
  UnfinishedCasts::Turn();
  InputManager::Get()->TransitionTo(GameState::FourthReelerRetracting, false);
  Jukebox::Get()->StartReel();
  Log::Info("eph");
  // This phase also brings home a hook that carries clutched wrecks but was never sent back by a
  // catch. What it carries is looked at only on arrival.
  StartPhase(FourthReelerPhase::ReturningEmptyHanded, DoReturnEmptyHandedPhase());
}

// The order matters: the map's mods have to be registered as buffs before the distance is worked
// out, the distance has to be known before the column is filled, and the flight is set up last
// from all of these.
void FourthReeler::BeginFlight(ClinkAccuracy accuracy) {
  CloudSaveManager::Get()->MaybeProcAutosave();
  HookPositionWithinMeterBeforeShenanigans = 0;
  Jukebox::Get()->PlayLaunch();

  // Taken before the map, the charge and the counters change. Remember stores it further down,
  // together with the map that was used up.
  UnfinishedCast cast = UnfinishedCasts::BeforeThrow();
  CountPerfect(accuracy == ClinkAccuracy::Perfect);
  ConsumedMap = MaybeConsumeMap();
  WaiterController::Get()->CastBegan();
  // A cast that goes by a map doesn't call ConsumeCharge.
  if (ConsumedMap)
    OverchargeController::Get()->SyncUp(true);
  else
    OverchargeController::Get()->ConsumeCharge();
  CastButton::Get()->CheckYourself();

  // The grade of the release scales the launcher's distance, and the fraction is cut off. A
  // distance of 250 with a modifier of 0.5 gives 125 metres.
  MeterDistanceTarget = int(LauncherDistance() * GradeOf(accuracy).DistanceModifier);
  Log::Info("Launchign with a target distance of " + PlainText(MeterDistanceTarget));
  PrepareColumn();

  EventPublisher::Get()->FireStringEvent(StringEvents::FullExtensionBegin);
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementLifetimeCasts(1);
  // The cast has just been counted, so this holds from a count of 14 on.
  if (player.data.LifetimeCasts > 13)
    player.RegisterSimpleMaximumStat("LIFETIME-SpecialTutorialCompleted", 1);
  UnfinishedCasts::Remember(std::move(cast), ConsumedMap);

  // Replaces the whole flight, so leftovers of the last cast such as a pending press, a lockout or
  // HasClutched are gone. The two fields below must be set after this, or they would be
  // overwritten.
  flight_ = Flight::For(accuracy, LauncherDistance());
  flight_.DistanceBefore = player.GetDoubleStat(Counters::TotalDistanceTravelled);
  // Progression of the meter per canvas unit, chosen so that the target distance lies level with
  // the hook just as it reaches HookYTarget. If the meter answers 120 for a HookYTarget of 600,
  // the ratio is 0.2, and at 300 FlyOn sets a progression of 60. HookYTarget must not be 0.
  flight_.YToMeterRatio =
      ColumnObserver::Get()->NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(
          float(MeterDistanceTarget), ShareOfMeter(float(HookYTarget))) /
      float(HookYTarget);
}

// Returns the map this cast goes by, or null without touching anything if the player has none. Its
// mods become buffs, and one charge is spent.
std::shared_ptr<TreasureMap> FourthReeler::MaybeConsumeMap() {
  ThePlayer& player = *ThePlayer::Get();
  const std::shared_ptr<TreasureMap> map = player.GetTopMap();
  if (!map) return nullptr;
  player.SetSimpleStat(Counters::CastsSinceLastMapFind, 0);

  if (map->IsGoldenSpecial)
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = BuffIdentifiers::GoldenReminder,
                                            .ExpiryValue = 1,
                                            .FilterTag = "noop",
                                            .FilterValue = 1});
  for (const RolledTreasureMapMod& mod : map->Mods) {
    RegisterMapMod("Primary", mod.Template.PrimaryTag, mod.RolledPrimaryValue);
    RegisterMapMod("Secondary", mod.Template.SecondaryTag, mod.RolledSecondaryValue);
  }

  // A map with 3 charges stays on the stack with 2; one on its last charge is taken off. The erase
  // removes the first entry, so GetTopMap must have returned that one. The shared pointer keeps
  // the map alive for ConsumedMap after it has left the stack.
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

// Fills the column around the target, from 0.62 of the visible range above it to 0.7 below. A
// target of 200 with a range of 100 gives 138 to 270. For short casts the upper end is held at 0,
// so a target of 30 starts there and not at -32.
void FourthReeler::PrepareColumn() {
  ColumnObserver& meter = *ColumnObserver::Get();
  WreckColumn& column = WreckColumnProvider::Get()->GetActiveWreckColumn();
  const auto target = float(MeterDistanceTarget);
  column.DoCastGenerations(MeterDistanceTarget, std::max(0.f, target - 0.62f * meter.CurrentDepthRange),
                           target + 0.7f * meter.CurrentDepthRange);
  column.UpdateMilestones();
  column.UpdateStattacos();
  meter.BeginExhibition();

  const int identifyPercent = Stat(FilterRequest::TroveIdentifyChance);
  if (Helpers::HappensBelow(identifyPercent)) {
    GenericCentralNotification::SelfInstantiateAndGoWithText("Crystal Ball!");
    column.IdentifyAll();
  }
  if (WreckColumnProvider::Get()->IsMain()) RaiseMilestone(column);
}

// A long cast finds the milestone deeper.
void FourthReeler::RaiseMilestone(const WreckColumn& column) const {
  // A column without a milestone is left as it is.
  const std::shared_ptr<ColumnOccupant> milestone = column.GetMilestoneOccupant();
  if (!milestone) return Log::Info("huh, no milestone occupant?");
  // The milestone is only ever moved deeper, to 60 percent of the target. For a target of 1000
  // metres, one at 450 goes to 600, while one at 700 stays.
  const double depth = 0.6 * MeterDistanceTarget;
  if (milestone->AscentTarget >= depth) return;
  Log::Info("BIG LAD ABSOLUTE UNIT THIS CAST, changing AT to " + PlainText(depth) + " from " +
            PlainText(milestone->AscentTarget));
  // Both depths have to move together; HomeDepth takes the rounded value.
  milestone->AscentTarget = depth;
  milestone->HomeDepth = RoundToInt(depth);
}

// One frame of flight. The depth is asked for before the move and again after it, and the
// difference drives the waiter and the movers. The second question must follow SetProgression,
// because the depth at a given height depends on how far the meter has scrolled.
void FourthReeler::FlyOn() {
  ColumnObserver& meter = *ColumnObserver::Get();
  const float depthBefore = HookPositionWithinMeterBeforeShenanigans =
      meter.GetDynamicDepthForLinearPercentProgress(ShareOfMeter(CurrentYValue));
  const float step = flight_.StepIn(Time::Delta());
  RattleRope(step);
  MoveLineTo(CurrentYValue + step);
  meter.SetProgression(CurrentYValue * flight_.YToMeterRatio);

  const float depth = meter.GetDynamicDepthForLinearPercentProgress(ShareOfMeter(CurrentYValue));
  // Kept in the flight because MoveMilestones passes it on again when the hook no longer flies.
  flight_.LastDistanceDelta = depth - depthBefore;
  WaiterController::Get()->NotifyHookMovement(flight_.LastDistanceDelta);
  meter.NotifyMoversOfDistanceChange(flight_.LastDistanceDelta, depth, MultiHookedVizes);
  DistanceDI->SetDistance(depthBefore);
  meter.CheckStattacos(CurrentYValue);
  meter.UpdateOutOfRangeHinter(MeterDistanceTarget);

  // Counts in frames 30, 60 and so on, which spares the player's stats an update in each frame.
  if (++flight_.Frames % 30 == 0) CountDistance();
  if (!LessonGates::KillTutorials() && ThePlayer::Get()->data.LifetimeCasts <= 2) TeachToCatch();
}

// The wait shrinks with the fourth power of the speed. With multipliers adding up to 1, a frame of
// a sixtieth of a second takes off 0.1; with a sum of 2 it takes off 1.6, so the sound comes
// sixteen times as often.
void FourthReeler::RattleRope(float step) {
  if (untilRattle_ >= 0) {
    untilRattle_ -=
        std::pow(flight_.InitialSpeedMultiplier + flight_.BoosterSpeedMultiplier, 4.f) * Time::Delta() * 6;
    return;
  }
  untilRattle_ = 50 - untilRattle_;
  Jukebox::Get()->Play("bwv_ratchet_05", step * 0.125f);
}

// For frames without FlyOn, at the turn and on the way home. No new difference is worked out
// there, so the movers receive the last one of the flight.
void FourthReeler::MoveMilestones() {
  ColumnObserver::Get()->NotifyMoversOfDistanceChange(
      flight_.LastDistanceDelta, HookPositionWithinMeterBeforeShenanigans, MultiHookedVizes);
}

void FourthReeler::CountDistance() {
  ThePlayer& player = *ThePlayer::Get();
  const float depth = HookPositionWithinMeterBeforeShenanigans;
  // Sets the total from its value before the cast and doesn't add to it, so repeated calls can't
  // count a stretch twice. From 1000, depths of 40 and then 75 give 1040 and 1075.
  player.SetDoubleStat(Counters::TotalDistanceTravelled, flight_.DistanceBefore + depth);
  player.RegisterSimpleMaximumStat(Counters::CatapultDistanceReached, int(depth));
  player.RegisterSimpleMaximumStat(Counters::LifetimeCatapultDistanceReached, int(depth));
}

// Waits until the first live node of the column is shown on the meter and the line is less than 24
// units short of it; for a node at 300 that is past 276. Time then nearly stops until
// RetractionBegin, which DoReturnFullHandedPhase fires after a catch.
void FourthReeler::TeachToCatch() {
  const auto& nodes = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  if (nodes.empty()) return;
  const Nodes& seen = ColumnObserver::Get()->GoodOccupants;
  const auto node = std::ranges::find(seen, nodes.front(), [](const auto& each) { return each->Target; });
  if (node == seen.end() || CurrentYValue <= (*node)->Object().LocalPosition().Y - 24) return;
  TeachTo(InputManager::Get()->TheCastButton->Object(), "3.", 0.001f, StringEvents::RetractionBegin);
}

// At 400 units a second the way back from 600 takes 1.5 seconds. Arrival is tested before the
// press, so a press in the last frame catches nothing.
Routine FourthReeler::DoReturnEmptyHandedPhase() {
  constexpr float UnitsPerSecond = 400;
  while (true) {
    MoveLineTo(CurrentYValue - UnitsPerSecond * Time::Delta());
    MoveMilestones();
    if (CurrentYValue <= 0) break;
    ProcessCatchAttempt();
    co_await NextFrame{};
  }
  // The hook may have been filled by clutched wrecks on the way out or by a late catch on the way
  // back.
  if (MultiHookedVizes.empty())
    ComeHomeWithNothing();
  else
    DoFullHandedRetractionComplete();
}

void FourthReeler::ComeHomeWithNothing() {
  if (LessonGates::IsFirstCatchAlone()) ShowMiss();
  // Takes back the cast that BeginFlight counted.
  if (LessonGates::ShouldResetLifetimeCasts()) --ThePlayer::Get()->data.LifetimeCasts;
  // Asked before the cleanup. The answer also decides how CatchController handles the buffs, which
  // differs if the player gets another try.
  const bool hasAnotherTry = MaybeGiveGoldenMapAgain();
  FourthReelerFinishCleanup();
  CatchController::Get()->SlightlyDelayedBuffExpiry(!hasAnotherTry);
  InputManager::Get()->TransitionTo(GameState::ViewingHome, true);
}

// Only a cast that used up a golden map qualifies, and only while no golden pull has ever been
// counted. CountPull raises that counter, so after the first success there are no more free tries.
bool FourthReeler::MaybeGiveGoldenMapAgain() {
  const ThePlayer& player = *ThePlayer::Get();
  const auto& cast = player.data.UnfinishedCast;
  if (!cast || !cast->UsedUpMap || !cast->UsedUpMap->IsGoldenSpecial ||
      player.GetSimpleStat(Counters::LifetimeGoldenMapPulls) > 0)
    return false;
  TimedEventController::Get()->ForceGoldenHook();
  CastButton::Get()->CheckYourself();
  CastButton::Get()->SpecialShowerDisplay();
  WreckColumnProvider::Get()->SyncUp();
  return true;
}

Routine FourthReeler::DoReturnFullHandedPhase() {
  EventPublisher::Get()->FireStringEvent(StringEvents::RetractionBegin);
  EarnLaunchTickets();
  // A catch right at the start can have a depth of 0, which would divide by zero in the next line.
  const float depth = std::max(HookPositionWithinMeterBeforeShenanigans, 1.f);
  // The deeper the catch, the slower the line climbs. At 300 metres with a RetractSpeed of 150 it
  // makes 75 units a second before the multiplier. This is worked out once, while the multiplier
  // is read anew in each frame.
  const float unitsPerSecond = 150 / depth * RetractSpeed(depth);
  while (true) {
    MoveLineTo(CurrentYValue - unitsPerSecond * Time::Delta() * flight_.InitialSpeedMultiplier);
    MoveMilestones();
    if (CurrentYValue <= 0) break;
    co_await NextFrame{};
  }
  DoFullHandedRetractionComplete();
}

void FourthReeler::EarnLaunchTickets() {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const int tickets = Stat(FilterRequest::TicketForSuccessfulLaunch);
  if (tickets <= 0) return;
  int& contents = ThePlayer::Get()->data.TicketMachineContents;
  // What doesn't fit in the machine is lost: 3 tickets on top of 8 with room for 10 leave 10.
  contents = std::min(contents + tickets, stats.AdvancedFilterPiggyCapacity(-1));
}

// The extra speed for depth comes only after the first ascension, is added after the buffs and so
// isn't scaled by them. The steps add up: 500 metres bring 150 more, 1500 metres bring 350.
float FourthReeler::RetractSpeed(float depth) {
  float speed = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::RetractSpeed, 150.f);
  if (ThePlayer::Get()->data.timesAscended == 0) return speed;
  if (depth > 400) speed += 150;
  if (depth > 1200) speed += 200;
  return speed;
}

// The common end of each cast that carries something, whichever way it got home. The nodes are
// gathered first, because the cleanup empties MultiHookedVizes.
void FourthReeler::DoFullHandedRetractionComplete() {
  ShakeAtCatch();
  std::vector<std::shared_ptr<ColumnOccupant>> nodes;
  for (const auto& viz : MultiHookedVizes) nodes.push_back(viz->Target);
  BringHome(nodes);
  FourthReelerFinishCleanup();
}

void FourthReeler::BringHome(const std::vector<std::shared_ptr<ColumnOccupant>>& nodes) {
  for (const auto& node : nodes) CountPull(*node);
  CastButton::Get()->HideCast();
  CatchController::Get()->ShowCatch(CatchCalculator::Get()->GenerateCatch(nodes), nodes);
}

void FourthReeler::ShakeAtCatch() {
  ShakeCamera(0.2f, 0.2f);
}

// The golden hint is checked before the template, so a golden node counts even if it has no
// template.
void FourthReeler::CountPull(const ColumnOccupant& node) {
  ThePlayer& player = *ThePlayer::Get();
  if (node.Hint == TreasureMapGenerator::GoldenHint)
    player.IncrementSimpleMaximumStat(Counters::LifetimeGoldenMapPulls);
  const WreckTemplate* wreck = node.GetWreckTemplate();
  if (!wreck) return;
  // The last milestone is simply overwritten, while the best wreck below can only rise.
  if (node.IsMilestone) player.SetSimpleStat(Counters::LifetimeLastMilestoneWreck, wreck->WreckID);
  if (wreck->IsProperWreck)
    player.RegisterSimpleMaximumStat(Counters::BestBiomePulledThisOmnira, wreck->WreckID);
}

// Each way of ending a cast comes through here. Emptying the hook matters for the next cast, which
// would otherwise start with the old wrecks and ignore second chance presses.
void FourthReeler::FourthReelerFinishCleanup() {
  Jukebox::Get()->StopReel();
  LauncherRig::Get()->EndCast();
  Fade(*DistanceDI->FadeGroup, 0);
  InputManager::Get()->TheCastButton->Object().SetLocalRotation(0);
  ColumnObserver::Get()->FadeAway();
  ColumnObserver::Get()->EndObservation();
  MultiHookedVizes.clear();
  DisplayParent->Object().SetActive(false);
  CurrentPhase = FourthReelerPhase::Idle;
}

}  // namespace omnira
