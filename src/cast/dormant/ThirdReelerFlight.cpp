/*
 * Flies the hook out and reels it home. FireMrSmee counts the cast and starts the flight, in which
 * hook and ghost follow curves of their own. NotifyCatchAttempt ends it on a catch; otherwise it
 * ends by itself with a slower reel. Either way DoRetractPhase brings the hook up, rolls the catch
 * and waits until WriggleSpinLock is cleared before ComeHome runs. Flight and retraction both move
 * the hook, so a catch stops the one before it starts the other.
 */
#include <algorithm>
#include <cmath>

#include "cast/dormant/GhostMeter.h"
#include "cast/dormant/ThirdReeler.h"
#include "cast/dormant/ThirdReelerInfo.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/ComeHome.h"
#include "cast/launch/LauncherRig.h"
#include "columns/meter/SonarEffect.h"
#include "columns/meter/WaiterController.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "focus/records/TreasureMap.h"
#include "missions/dormant/MasterQuestTracker.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// One more than the widest rating, 21, so the flight goes on for as long as a press could still
// hit the ghost.
constexpr int OutOfReach = 22;  // on the meter

struct Pull {
  ClinkAccuracy Accuracy;
  float StartSpeed;
};
// There is no row for a Miss, and NotifyCatchAttempt uses the row it looks up unchecked, so it
// must turn a Miss away first.
constexpr Pull Pulls[] = {{ClinkAccuracy::Bad, 10},       {ClinkAccuracy::OK, 12},
                          {ClinkAccuracy::Good, 14},      {ClinkAccuracy::Great, 16},
                          {ClinkAccuracy::Excellent, 18}, {ClinkAccuracy::Perfect, 20}};

int LifetimeCasts() {
  return ThePlayer::Get()->data.LifetimeCasts;
}

void CountDistance(float depth) {
  ThePlayer::Get()->RegisterSimpleMaximumStat(Counters::CatapultDistanceReached, int(depth));
}

void Shake(float seconds) {
  ShakeCamera(0.2f, seconds);
}

SceneObject& TheButton() {
  return InputManager::Get()->TheCastButton->Object();
}

// The cast button is the reel meanwhile.
void SpinButton(float degreesASecond) {
  // Flight and reel each start an endless spin, so the earlier one has to go. At 80 degrees a
  // second a turn takes 4.5 s.
  tween::Kill(&TheButton());
  InputManager::Get()->CastButtonIcon->Object().SetActive(false);
  TheButton().Get<Image>().SetPicture("CastButtonSpinner");
  tween::TurnBy(&TheButton(), 360, 360 / degreesASecond).With(Ease::Linear).Loop(ForEver);
}

void RestoreButton() {
  TheButton().SetLocalRotation(0);
  TheButton().Get<Image>().SetPicture("CastDisc");
  InputManager::Get()->CastButtonIcon->Object().SetActive(true);
}

}  // namespace

void ThirdReeler::FireMrSmee(float computedSinkDistance, ClinkAccuracy BoostAccuracy) {
  constexpr float FirstDistance = 90;
  EventPublisher::Get()->FireStringEvent(StringEvents::FullExtensionBegin);
  ThePlayer::Get()->IncrementLifetimeCasts(1);
  MaybeConsumeMap();
  const BattlefieldFilter& filter = *BattlefieldFilter::Get();
  const float least = Lerp(filter.FilterDistanceMeterMinimum(), filter.FilterDistanceMeterMaximum(), 0.1f);
  // The count already includes this cast, so 1 is the first, which gets a fixed distance. Later
  // ones go at least a tenth of the way along the filter's range: with 100 and 600 m that is 150.
  const float distance = LifetimeCasts() == 1 ? FirstDistance : std::max(computedSinkDistance, least);
  extender_ = Start(DoAlternateExtendPhase(distance, BoostAccuracy));
}

void ThirdReeler::MaybeConsumeMap() {
  auto& maps = ThePlayer::Get()->data.MapStack;
  if (maps.empty()) return;
  // The front map pays for the cast: 3 charges become 2, while the last charge takes the map off
  // the stack.
  if (maps.front()->ChargesRemaining < 2) {
    maps.erase(maps.begin());
    return;
  }
  --maps.front()->ChargesRemaining;
  ThePlayer::Get()->Flush();
}

Routine ThirdReeler::DoAlternateExtendPhase(float forDistance, ClinkAccuracy InitialBoostAccuracy) {
  PlayerActivity::TransitionTo(GameState::HeadingOut);
  Meter().ShowFlight();
  SpinButton(1000.2f);
  tween::ScaleTo(&TheButton(), 1, 0.3f).With(Ease::OutBack).Delay(0.2f);
  tween::FadeTo(&TheButton().Get<Image>(), 1, 0.5f).Delay(0.3f);
  // From here on the loop below sets the ghost's depth, and the mover would write over it.
  ghostMover_.Stop();

  const AccuracyInfo& flight = ThirdReelerInfo::Of(InitialBoostAccuracy);
  const float seconds =
      forDistance / BattlefieldFilter::Get()->AdvancedFilterFlightSpeed() * flight.TimeModifier;
  const float hookStart = CurrentHookDepth, ghostStart = CurrentGhostDepth;
  TargetDistance = forDistance * flight.DistanceModifier;
  timeExtending_ = 0;
  for (int frame = 1;; ++frame) {
    timeExtending_ += Time::Delta();
    const float progress = timeExtending_ / seconds, lastDepth = CurrentHookDepth;
    CurrentGhostDepth = Lerp(ghostStart, TargetDistance, flight.GhostCurve.At(progress));
    // Aims 5% beyond the ghost's end, so that a flight run to its end has the hook past the ghost:
    // 315 m for a target of 300.
    CurrentHookDepth = Lerp(hookStart, 1.05f * TargetDistance, flight.HookCurve.At(progress));
    WaiterController::Get()->NotifyHookMovement(CurrentHookDepth - lastDepth);
    // Ghost before hook: UpdateMainHook measures the gap and would otherwise use the ghost's place
    // from the frame before.
    UpdateGhost(CurrentGhostDepth);
    UpdateMainHook(CurrentHookDepth);
    if (frame % 30 == 0) CountDistance(CurrentHookDepth);
    ShowProximity();
    MaybeTeachSonar();
    // A flight that is short for its meter ends before the hook is out of the ghost's reach.
    if (ScreenSpaceDiff >= OutOfReach || progress >= 1) break;
    // On the first two casts time nearly stops from 2 units short of the ghost, where a press
    // already rates Excellent. DoRetractPhase lets time go again.
    if (LifetimeCasts() < 3 && ScreenSpaceDiff >= -2) {
      slowedTime_ = Time::Hold(0.001f);
      Pointing::AtStep(*Meter().HookTarget, "3.", StringEvents::RetractionBegin);
    }
    co_await NextFrame{};
  }
  // Uncaught, the hook starts home at 8, below the 10 of a Bad catch.
  retraction_ = Start(DoRetractPhase(8, Meter().TargetBooster, TargetDistance));
}

void ThirdReeler::ShowProximity() {
  // A gap of 11 is half of 22 and shows as 0.5; from 22 on it shows as 0.
  const float apart = std::min(float(std::abs(ScreenSpaceDiff)) / OutOfReach, 1.f);
  Meter().TargetBooster->UpdateBoostersForCurvedProgress(1 - apart);
  for (const auto& booster : SupplementalBoosters) booster->UpdateProximityIndicationForCurrentHSSP(LineY());
}

void ThirdReeler::MaybeTeachSonar() {
  if (LineY() <= 600 || showedSonarTutorial_ || !LessonGates::ShouldShowSonarTutorial()) return;
  showedSonarTutorial_ = true;
  const TutorialMessage page{.MessageText = "Hit the Scanner to reveal high value treasures",
                             .HelperSpriteName = "SonarTutorialHelper"};
  TutorialUI::Get()->ShowFreshMessage({"SonarTutorial", {page}}, true);
}

void ThirdReeler::NotifyCatchAttempt() {
  // The first quarter second takes no press. After a catch the extender is stopped, so a second
  // press does nothing.
  if (!extender_.Running() || timeExtending_ < 0.25f) return;
  ClinkAccuracy accuracy = GetClinkAccuractyForCatchScreenSpaceDiff(ScreenSpaceDiff);
  Ref<ArrowBooster> caught = Meter().TargetBooster;
  float startDepth = TargetDistance;

  const auto nearest = std::ranges::min_element(SupplementalBoosters, {}, [this](const auto& booster) {
    return std::abs(booster->MyAnchoredY - LineY());
  });
  // An extra booster within reach goes before the ghost. One that can't be caught uses up the
  // press and the flight goes on, even if the ghost was in reach too.
  if (nearest != SupplementalBoosters.end() && GetClinkAccuracyForBooster(**nearest) != ClinkAccuracy::Miss) {
    if (!ProcessBoosterHit(**nearest)) return;
    caught = *nearest;
    accuracy = GetClinkAccuracyForBooster(*caught);
    // This catch is reeled in from where the hook is, not from the ghost's target.
    startDepth = CurrentGhostDepth = CurrentHookDepth;
  }
  if (accuracy == ClinkAccuracy::Miss) return;
  if (accuracy == ClinkAccuracy::Perfect) Shake(0.1f);
  ClinkNotification::Show(accuracy, false, Meter().LineSprite->Object().Position());
  extender_.Stop();
  retraction_ = Start(
      DoRetractPhase(std::ranges::find(Pulls, accuracy, &Pull::Accuracy)->StartSpeed, caught, startDepth));
}

bool ThirdReeler::ProcessBoosterHit(ArrowBooster& booster) {
  if (booster.MyIdentity == ArrowBoosterIdentity::Sonar) {
    booster.DoSonarFadeout();
    SonarEffect::DoScan(booster.ImageParent->Object());
    booster.MyIdentity = ArrowBoosterIdentity::None;  // it scans once
  }
  return booster.MyIdentity == ArrowBoosterIdentity::Waiter;
}

Routine ThirdReeler::DoRetractPhase(float startVelocity, Ref<ArrowBooster> clinkedBooster,
                                    float startRetractionDepth) {
  constexpr float Decceleration = 2.16f, LeastSpeed = 2.01f;
  slowedTime_ = nullptr;
  ClinkedHookDepth = int(CurrentHookDepth);
  CountDistance(CurrentHookDepth);
  EventPublisher::Get()->FireStringEvent(StringEvents::RetractionBegin);
  ReturnBoostersBut(clinkedBooster.Get());
  supplementalMover_.Stop();
  Meter().ShowCatch(*clinkedBooster);
  Shake(0.2f);
  PlayerActivity::TransitionTo(GameState::Pulling);
  SpinButton(80);

  ReelVelocityMultiplier = startVelocity;
  for (float depth = startRetractionDepth;;) {
    // At 60 frames a second, 20 drops to 20 * (1 - 0.036) = 19.28 in one frame. The least speed
    // keeps the hook moving so that the loop ends, and also covers a long frame that would turn
    // the factor negative.
    ReelVelocityMultiplier =
        std::max(ReelVelocityMultiplier * (1 - Decceleration * Time::Delta()), LeastSpeed);
    depth = std::max(depth - ReelVelocityMultiplier * Time::Delta(), 0.f);
    UpdateMainHook(depth);
    if (depth <= minMeterInfo_) break;
    co_await NextFrame{};
  }

  Meter().FadeAway();
  // ReturnBoostersBut has already dropped it from the list, so it goes back here. The meter's own
  // TargetBooster was never taken from the store.
  if (clinkedBooster != Meter().TargetBooster) Meter().ReturnBooster(*clinkedBooster);
  CastButton::Get()->HideCast();
  tween::Kill(&TheButton());
  GenerateCatch();
  WaiterController::Get()->CastFinished();
  co_await WaitForWriggleProcessing();
  ComeHome();
}

// The boxes are rolled, but none is made.
void ThirdReeler::GenerateCatch() {
  for (const auto& [wreck, count] : BattlefieldFilter::Get()->AdvancedFilterBonusSpecificBoxesPerOccupant())
    wreck->RollPrimaryPullable(LauncherDistance(), false);
}

Routine ThirdReeler::WaitForWriggleProcessing() {
  // Set before the wait, which would otherwise pass at once. The retraction counts as running
  // meanwhile, so DoPreStretch refuses a new cast.
  WriggleSpinLock = true;
  co_await Until{[this] { return !WriggleSpinLock; }};
}

void ThirdReeler::ComeHome() {
  if (const auto& tracker = MasterQuestTracker::Get()) tracker->DoReset();
  RestoreButton();
  LauncherRig::Get()->TakeHookBack();
  // Qualified, since the bare name would find this method instead of the free function.
  omnira::ComeHome(false);

  SceneObject& shopButton = InputManager::Get()->ShopButton->Object();
  if (LifetimeCasts() == 1) {
    shopButton.SetActive(true);
    PopUp(*shopButton.Parent(), 0.3f);
  }
  if (LifetimeCasts() != 7 || ThePlayer::Get()->HasViewedTutorial("HatchReady1")) return;
  // `shopButton` refers to the button itself, so the action can still use it after this method has
  // returned.
  const auto pointAtShop = [&shopButton] {
    TutorialAreaHighligher::Get()->Object().SetPosition(shopButton.Position());
    TutorialAreaHighligher::Get()->HighlightTap();
  };
  const TutorialMessage page{.MessageText = "Thats all the pieces to hatch your Egg!",
                             .OnDisappearAction = {&shopButton, pointAtShop}};
  TutorialUI::Get()->ShowFreshMessage({"HatchReady1", {page}}, true);
}

}  // namespace omnira
