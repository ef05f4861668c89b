/*
 * Carries a cast through its phases, from stretching the launcher until the hook is home. The
 * phases are coroutines held in currentPhaseRoutine_: StartPhase stops the old one and starts the
 * next, from the prestretch through OutKast to a return with or without a catch. A press is left
 * as a flag in flight_, which the flight and the empty-handed return take up once a frame through
 * CatchAttempt. CurrentYValue is the hook's place on the meter, the depth in metres is derived
 * from it, and MultiHookedVizes holds what hangs on the hook until FourthReelerFinishCleanup
 * clears it.
 */
#include "cast/launch/FourthReeler.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/CastRules.h"
#include "cast/launch/CatchAttempt.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/ComeHome.h"
#include "cast/launch/LauncherRig.h"
#include "cast/launch/UnfinishedCasts.h"
#include "cast/records/ClinkAccuracy.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/WaiterController.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "session/input/InputManager.h"
#include "session/start/GameCoordinator.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/saves/CloudSaveManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

bool AreLessonsOn() {
  return !LessonGates::KillTutorials();
}

// The part of the meter that lies before a place on it.
float ShareOfMeter(float y) {
  return y / float(ColumnObserver::ObserverMaxY);
}

}  // namespace

// May be called from inside the running routine, as OutKast does through Retract. Stopping the old
// one keeps two phases from moving the line at once, and dropping lessonTime_ lets go of time that
// a lesson has slowed.
void FourthReeler::StartPhase(GameState phase, Routine routine) {
  currentPhaseRoutine_.Stop();
  lessonTime_ = nullptr;
  PlayerActivity::TransitionTo(phase);
  currentPhaseRoutine_ = Start(std::move(routine));
}

void FourthReeler::MoveLineTo(float y) {
  // Held at 0, which is also how both return phases see that the hook has arrived.
  CurrentYValue = std::max(y, 0.f);
  LineParent->SetAnchoredPosition({0, CurrentYValue});
  constexpr float BelowMeter = 30;  // into the counter of metres
  HookRope->Frame().SetSize({HookRope->Frame().Size().X, CurrentYValue + BelowMeter});
}

void FourthReeler::Fade(CanvasGroup& group, float alpha) {
  tween::Kill(&group);
  tween::FadeTo(&group, alpha, 0.1f);
}

void FourthReeler::OnCreated() {
  if (const auto& camera = CameraController::Get())
    camera->TakenFromCast.Add({this, &FourthReeler::MaybeKillTweens});
}

void FourthReeler::OnStep() {
  // Runs apart from the phase routines, so boosts and lockout keep sinking whichever phase is on.
  flight_.Pass(Time::Delta());
  if (DeveloperKeys::Pressed(Key{'h'})) HookYTarget += 100;
  if (DeveloperKeys::Pressed(Key{'j'})) flight_.BoosterSpeedMultiplier = 16;
}

void FourthReeler::RequestPrestetch() {
  Log::Info("rps");
  ClinkNotification::Clear();
  PlayerActivity::TransitionTo(GameState::FourthReelerPrestretch);
  Aim->DoPrestrechPrep();
  // Comes after the preparation, which both ways need, but skips the stretch routine;
  // RequestExpandOut then takes the aim as Great without looking at the marker.
  if (DoInstaCast) {
    RequestExpandOut();
    return;
  }
  const Prestretch stretch = Prestretch::Roll(DoSillyFastCast);
  camera_.ApproachLauncher(stretch.IsFast);
  StartPhase(GameState::FourthReelerPrestretch, Aim->ReallyDoPrestretch(stretch));
}

void FourthReeler::TeachTo(SceneObject& place, std::string number, float timeScale, std::string_view until) {
  // TeachToCatch comes here again in each frame while its lesson waits, so time is held just once.
  if (!lessonTime_) lessonTime_ = Time::Hold(timeScale);
  if (Pointing::AtStep(place, std::move(number), until)) CancelMissLockout();
}

void FourthReeler::PrestretchAbort(bool wasPastCritical) {
  EndPrestretch();
  if (wasPastCritical && AreLessonsOn()) ThirdTutorialScheduler::Get()->MaybeShowDontMiss();
  if (AreLessonsOn() && ThePlayer::Get()->data.LifetimeCasts <= 1)
    GameCoordinator::Get()->LeadPlayerToFirstCast();
  Log::Info("prestrecth aborted");
  camera_.ReturnHome();
}

void FourthReeler::ShowMiss(float secondsMore) const {
  ClinkNotification::Show(ClinkAccuracy::Miss, false, HookRendererOuter->Object().Position(),
                          ClinkNotification::UsualSeconds + secondsMore);
}

// Takes back the stretch alone. The map, the charge and the cast count need no refund, as this
// class does not touch them before BeginFlight.
void FourthReeler::EndPrestretch() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchAborted);
  WaiterController::Get()->CastAborted();
  currentPhaseRoutine_.Stop();
  lessonTime_ = nullptr;
  PlayerActivity::TransitionTo(GameState::ViewingHome);

  LauncherRig::Get()->LetDown();
  Aim->InitialBooster->FadeAway(0, 0.1f);
  ColumnObserver::Get()->FadeAway();
  ColumnObserver::Get()->EndObservation();
  Fade(*DistanceDI->FadeGroup, 0);
  Fade(*LineDisplayParent, 0);
}

// Returns true only if the hook was fired. A trip to the underworld goes before any rating, and a
// miss ends the stretch before a flight begins.
bool FourthReeler::RequestExpandOut(std::optional<RoboCastOptions> robo) {
  if (BattlefieldFilter::Get()->NextCastIsUnderworld()) {
    DescendToUnderworld();
    return false;
  }
  GameCoordinator::Get()->MaybeSaveAtomicTutorial();
  // An instant cast outranks the options of a robo cast, and those outrank the marker.
  const ClinkAccuracy aim = DoInstaCast ? ClinkAccuracy::Great
                            : robo      ? robo->AccuracyToClink
                                        : Aim->RateAim();
  if (aim == ClinkAccuracy::Miss) {
    ShowMiss();
    PrestretchAbort(Aim->MarkerY() < CurrentYValue);
    return false;
  }
  CatchController::Get()->FinishBuffExpiry();
  // The launch feels like the aim as it was released, while the flight below gets the accuracy
  // that RateCast may have upgraded.
  FireHook(aim);
  Aim->LockMarker();
  const auto [accuracy, isSuperUpgraded] = CastRules::RateCast(aim);
  ClinkNotification::Show(accuracy, isSuperUpgraded, HookRendererOuter->Object().Position());
  StartPhase(GameState::FourthReelerExpanding, OutKast(accuracy));
  return true;
}

void FourthReeler::FireHook(ClinkAccuracy aim) {
  LauncherRig& launcher = *LauncherRig::Get();
  const Vec3 way = launcher.Ahead(1) - launcher.Ahead(0);
  camera_.FollowHookTo(launcher.Ahead(13));
  launcher.Fire();

  constexpr int Vibrato = 5;
  Shaker& shaker = *Shaker::Get();
  tween::PunchPosition(shaker.MasterShakeParent.Get(), way * -2, 0.1f, Vibrato);
  // The kick grows with the numeric value of the enum, so the order of ClinkAccuracy matters here.
  tween::PunchPosition(shaker.UIShakeParent.Get(), {0, -10 * float(aim)}, 0.2f, Vibrato);
}

Routine FourthReeler::OutKast(ClinkAccuracy accuracy) {
  BeginFlight(accuracy);
  for (FlyOn(); CurrentYValue <= float(HookYTarget); FlyOn()) {
    // False means that EndBelowScreen has already finished the cast. After Retract it is true, but
    // this routine has been stopped and does not go on past the wait.
    if (!ProcessCatchAttempt()) co_return;
    co_await NextFrame{};
  }
  ReachTarget();
  constexpr float SecondsAtTurn = 0.3f;
  // The hook stands still for this time, yet presses count, including one left over from the last
  // frame of the flight.
  for (float waited = 0; waited < SecondsAtTurn;) {
    MoveMilestones();
    waited += Time::Delta();
    if (!ProcessCatchAttempt()) co_return;
    co_await NextFrame{};
  }
  WaiterController::Get()->CastFinished();
  UnfinishedCasts::Turn();
  Jukebox::Get()->StartReel();
  Log::Info("eph");
  StartPhase(GameState::FourthReelerRetracting, DoReturnEmptyHandedPhase());
}

void FourthReeler::BeginFlight(ClinkAccuracy accuracy) {
  CloudSaveManager::Get()->MaybeProcAutosave();
  HookPositionWithinMeterBeforeShenanigans = 0;
  Jukebox::Get()->PlayLaunch();

  // Taken before rewards, map and cast count change anything, and handed to Remember once the map
  // is known.
  UnfinishedCast cast = UnfinishedCasts::BeforeThrow();
  // Perfect, Perfect, Good, Perfect counts 1, 2, 0, 1. An upgraded cast counts by its upgraded
  // accuracy.
  perfectInARow_ = accuracy == ClinkAccuracy::Perfect ? perfectInARow_ + 1 : 0;
  if (perfectInARow_ > 0) CastRules::RewardPerfect(perfectInARow_);
  // Has to come before the distance is read below, because the map's bonuses act for this cast. A
  // charge is used up only if there was no map.
  ConsumedMap = CastRules::MaybeConsumeMap();
  WaiterController::Get()->CastBegan();
  if (ConsumedMap)
    OverchargeController::Get()->SyncUp(true);
  else if (OverchargeController::Get()->ConsumeCharge())
    CastButton::Get()->ProcRC("Tutorial\nRecharge!");
  CastButton::Get()->CheckYourself();

  MeterDistanceTarget = int(LauncherDistance() * GradeOf(accuracy).DistanceModifier);
  Log::Info("Launchign with a target distance of " + PlainText(MeterDistanceTarget));
  PrepareColumn();

  EventPublisher::Get()->FireStringEvent(StringEvents::FullExtensionBegin);
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementLifetimeCasts(1);
  if (player.data.LifetimeCasts > 13)
    player.RegisterSimpleMaximumStat("LIFETIME-SpecialTutorialCompleted", 1);
  UnfinishedCasts::Remember(std::move(cast), ConsumedMap);

  // Replaces the whole Flight, which also clears lockout, frames and catch flags of the last cast.
  // The two fields below must therefore be set after it.
  flight_ = Flight::For(accuracy, LauncherDistance());
  flight_.DistanceBefore = player.GetDoubleStat(Counters::TotalDistanceTravelled);
  // Metres the meter has to advance for the target to lie at HookYTarget, for each unit on the way
  // there: 600 metres over 300 units give 2. HookYTarget must not be 0.
  flight_.YToMeterRatio =
      ColumnObserver::Get()->NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(
          float(MeterDistanceTarget), ShareOfMeter(float(HookYTarget))) /
      float(HookYTarget);
}

void FourthReeler::PrepareColumn() {
  ColumnObserver& meter = *ColumnObserver::Get();
  WreckColumn& column = WreckColumnProvider::Get()->GetActiveWreckColumn();
  const auto target = float(MeterDistanceTarget);
  // Fills a window around the target: with a range of 100, a target of 500 gives 438 to 570, and a
  // target of 40 gives 0 to 110.
  column.DoCastGenerations(MeterDistanceTarget, std::max(0.f, target - 0.62f * meter.CurrentDepthRange),
                           target + 0.7f * meter.CurrentDepthRange);
  column.UpdateMilestones();
  column.UpdateStattacos();
  meter.BeginExhibition();

  const int identifyPercent = Stat(FilterRequest::TroveIdentifyChance);
  if (Helpers::Happens(identifyPercent)) {
    GenericCentralNotification::SelfInstantiateAndGoWithText("Crystal Ball!");
    column.IdentifyAll();
  }
  if (WreckColumnProvider::Get()->IsMain()) CastRules::RaiseMilestone(column, MeterDistanceTarget);
}

void FourthReeler::FlyOn() {
  ColumnObserver& meter = *ColumnObserver::Get();
  // Keeps the depth from before this step, which is also what the readout shows, so a press in
  // this frame is judged by it.
  const float depthBefore = HookPositionWithinMeterBeforeShenanigans =
      meter.GetDynamicDepthForLinearPercentProgress(ShareOfMeter(CurrentYValue));
  const float step = flight_.StepIn(Time::Delta());
  RattleRope(step);
  MoveLineTo(CurrentYValue + step);
  meter.SetProgression(CurrentYValue * flight_.YToMeterRatio);

  // Asked again after SetProgression, because the same place on the meter now stands for another
  // depth. The difference is what the hook has travelled in this frame.
  const float depth = meter.GetDynamicDepthForLinearPercentProgress(ShareOfMeter(CurrentYValue));
  flight_.LastDistanceDelta = depth - depthBefore;
  WaiterController::Get()->NotifyHookMovement(flight_.LastDistanceDelta);
  meter.NotifyMoversOfDistanceChange(flight_.LastDistanceDelta, depth, MultiHookedVizes);
  DistanceDI->SetDistance(depthBefore);
  meter.CheckStattacos(CurrentYValue);
  meter.UpdateOutOfRangeHinter(MeterDistanceTarget);

  if (++flight_.Frames % 30 == 0) CountDistance();
  if (AreLessonsOn() && ThePlayer::Get()->data.LifetimeCasts <= 2) TeachToCatch();
}

void FourthReeler::RattleRope(float step) {
  if (untilRattle_ >= 0) {
    // The fourth power makes the clicks crowd together at speed. With both multipliers at 1 it is
    // 16 * 6 = 96 a second, so 50 lasts about half a second.
    untilRattle_ -=
        std::pow(flight_.InitialSpeedMultiplier + flight_.BoosterSpeedMultiplier, 4.f) * Time::Delta() * 6;
    return;
  }
  untilRattle_ = 50 - untilRattle_;
  Jukebox::Get()->Play("bwv_ratchet_05", step * 0.125f);
}

void FourthReeler::MoveMilestones() {
  // Passes on the distance of the last flown frame again, so the movers keep that pace while the
  // hook stands or returns.
  ColumnObserver::Get()->NotifyMoversOfDistanceChange(
      flight_.LastDistanceDelta, HookPositionWithinMeterBeforeShenanigans, MultiHookedVizes);
}

// It stands there now, though no frame may have shown it so deep.
void FourthReeler::ReachTarget() {
  float& depth = HookPositionWithinMeterBeforeShenanigans;
  // FlyOn stores the depth from before its step, so the last frame can fall short of the target.
  // The reference writes the corrected depth back to the member.
  depth = std::max(depth, float(MeterDistanceTarget));
  DistanceDI->SetDistance(depth);
  CountDistance();
}

void FourthReeler::CountDistance() {
  ThePlayer& player = *ThePlayer::Get();
  const float depth = HookPositionWithinMeterBeforeShenanigans;
  // Sets the total instead of adding to it, so it can be called as often as needed: with 1000
  // before the cast, depths of 40 and then 90 give 1040 and 1090.
  player.SetDoubleStat(Counters::TotalDistanceTravelled, flight_.DistanceBefore + depth);
  for (const char* deepest : {Counters::CatapultDistanceReached, Counters::LifetimeCatapultDistanceReached})
    player.RegisterSimpleMaximumStat(deepest, RoundToInt(depth));  // as the readout says
}

void FourthReeler::TeachToCatch() {
  const auto& nodes = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  if (nodes.empty()) return;
  const Nodes& seen = ColumnObserver::Get()->GoodOccupants;
  const auto node = std::ranges::find(seen, nodes.front(), [](const auto& each) { return each->Target; });
  // Waits until the hook is less than 24 units before the first occupant: for one at 200, from
  // just beyond 176. Time then nearly stands still until the press.
  if (node == seen.end() || CurrentYValue <= (*node)->Object().LocalPosition().Y - 24) return;
  TeachTo(InputManager::Get()->TheCastButton->Object(), "3.", 0.001f, StringEvents::RetractionBegin);
}

bool FourthReeler::ProcessCatchAttempt() {
  // Clears the flag as it reads it, so a press counts once. Without a press the phase simply goes
  // on.
  return !std::exchange(flight_.CatchAttempted, false) || ActuallyDoCatchCatchAttempt();
}

bool FourthReeler::ActuallyDoCatchCatchAttempt() {
  // The press is swallowed, not kept for later.
  if (flight_.Lockout > 0) return true;
  CountDistance();  // before anything opens that asks for it
  switch (CatchAttempt(*this).Do()) {
    case CatchAttempt::Result::Missed:
      flight_.Lockout = 1;
      break;
    case CatchAttempt::Result::FliesOn:
      // Holds for a sonar or a recharge as well, so that coming home without a wreck is not called
      // a miss.
      flight_.HasCaught = true;
      break;
    case CatchAttempt::Result::ComesHome:
      Retract();
      break;
    case CatchAttempt::Result::OpensScreen:
      EndBelowScreen();
      return false;
  }
  return true;
}

void FourthReeler::CancelMissLockout() {
  SceneObject& indicator = ClinkFailParent->Object();
  tween::Kill(&indicator);
  // The shake from MissCatch may be stopped halfway, which would leave the indicator off its
  // place.
  SetLocalX(indicator, 0);
  flight_.Lockout = 0;
}

void FourthReeler::Retract() {
  tween::FadeTo(CatchExacterArrows.Get(), 0, 0.5f).Delay(1.5f);
  WaiterController::Get()->CastFinished();
  Fade(*DistanceDI->FadeGroup, 0);
  HookRendererInner->SetPicture("RopeTopperInnerClosed");
  HookRendererOuter->SetPicture("RopeTopperOuterClosed");

  // One that is on its way home already just brings the catch along.
  if (PlayerActivity::CurrentState() == GameState::FourthReelerRetracting) return;
  // A brisk start for the way home: five times the speed, sinking back to 1 through Flight::Pass.
  flight_.InitialSpeedMultiplier = 5;
  Jukebox::Get()->StartReel();
  StartPhase(GameState::FourthReelerRetracting, DoReturnFullHandedPhase());
}

// Closing the screen leads home, or to what hung on the hook already.
void FourthReeler::EndBelowScreen() {
  currentPhaseRoutine_.Stop();
  WaiterController::Get()->CastFinished();
  // With wrecks on the hook the rest of the way home is skipped and they are delivered at once.
  // This must be asked before the cleanup, which empties the list.
  if (!MultiHookedVizes.empty()) {
    PlayerActivity::TransitionTo(GameState::FourthReelerRetracting);
    return DoFullHandedRetractionComplete();
  }
  PlayerActivity::TransitionTo(GameState::HandlingSingleGuiPull);
  CatchController::CloseCast();
  FourthReelerFinishCleanup();
}

Routine FourthReeler::DoReturnEmptyHandedPhase() {
  constexpr float UnitsPerSecond = 400;
  while (true) {
    MoveLineTo(CurrentYValue - UnitsPerSecond * Time::Delta());
    MoveMilestones();
    if (CurrentYValue <= 0) break;
    // Presses still count on this way. A wreck caught now rides along at the same speed, since
    // Retract leaves a return that is already running alone.
    if (!ProcessCatchAttempt()) co_return;
    co_await NextFrame{};
  }
  if (MultiHookedVizes.empty())
    ComeHomeWithNothing();
  else
    DoFullHandedRetractionComplete();
}

void FourthReeler::ComeHomeWithNothing() {
  constexpr float SecondsMoreToRead = 1;
  if (!flight_.HasCaught) ShowMiss(SecondsMoreToRead);
  // Must come before ComeHome, which looks at the count to decide whether to offer the next cast.
  if (LessonGates::ShouldResetLifetimeCasts()) --ThePlayer::Get()->data.LifetimeCasts;
  const bool hasAnotherTry = UnfinishedCasts::MaybeGiveGoldenMapAgain();
  FourthReelerFinishCleanup();
  CatchController::Get()->SlightlyDelayedBuffExpiry(!hasAnotherTry);
  ComeHome(true);
}

Routine FourthReeler::DoReturnFullHandedPhase() {
  EventPublisher::Get()->FireStringEvent(StringEvents::RetractionBegin);
  CastRules::EarnLaunchTickets();
  // At least 1, because the speed below is divided by it.
  const float depth = std::max(HookPositionWithinMeterBeforeShenanigans, 1.f);
  // Nobody waits longer than a quarter of a minute, however heavy the catch is.
  constexpr float LeastUnitsPerSecond = 40;
  // At a depth of 100 a RetractSpeed of 60 gives 90 units a second; at 1000 it would give 9 and is
  // raised to 40. Presses are not looked at in the loop that follows.
  const float unitsPerSecond = std::max(150 / depth * CastRules::RetractSpeed(depth), LeastUnitsPerSecond);
  while (true) {
    MoveLineTo(CurrentYValue - unitsPerSecond * Time::Delta() * flight_.InitialSpeedMultiplier);
    MoveMilestones();
    if (CurrentYValue <= 0) break;
    co_await NextFrame{};
  }
  DoFullHandedRetractionComplete();
}

void FourthReeler::DoFullHandedRetractionComplete() {
  ShakeCamera(0.2f, 0.2f);
  std::vector<std::shared_ptr<ColumnOccupant>> nodes;
  // Collects the occupants themselves, because the cleanup below clears the list of their visuals.
  for (const auto& viz : MultiHookedVizes) nodes.push_back(viz->Target);
  CatchController::Get()->BringHome(nodes);
  FourthReelerFinishCleanup();
}

// The common end of casts that have flown, with or without a catch. It leaves the game state to
// its callers, and they must be done with MultiHookedVizes by now.
void FourthReeler::FourthReelerFinishCleanup() {
  Jukebox::Get()->StopReel();
  LauncherRig::Get()->TakeHookBack();
  Fade(*DistanceDI->FadeGroup, 0);
  InputManager::Get()->TheCastButton->Object().SetLocalRotation(0);
  ColumnObserver::Get()->FadeAway();
  ColumnObserver::Get()->EndObservation();
  MultiHookedVizes.clear();
  DisplayParent->Object().SetActive(false);
  lessonTime_ = nullptr;
}

}  // namespace omnira
