/*
 * Takes a cast from the press to the throw. DoPreStretch starts a routine in which the hook sinks
 * and a marker rises along the meter. Prefire rates the gap between them, throws the hook and
 * passes the rating to FireMrSmee, while a stretch that nobody ends runs into PrestretchAbort.
 * Depths are in metres but gaps are rated in meter units, so the meter's two ends must be set
 * before anything is placed on it. The movers for the ghost and the extra boosters run beside the
 * stretch and outlive the throw.
 */
#include "cast/dormant/ThirdReeler.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/dormant/GhostMeter.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/LauncherRig.h"
#include "columns/meter/WaiterController.h"
#include "columns/meter/WaiterDisplay.h"
#include "engine/scene/CopyLooks.h"
#include "engine/scene/Random.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/Bossman.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

struct Rating {
  int Within;
  ClinkAccuracy Accuracy;
};
// Sorted from tight to loose, since the first row that fits wins: a gap of 5 passes over 1 and 3
// and is Great, while 22 fits none and is a Miss.
constexpr Rating Ratings[] = {{1, ClinkAccuracy::Perfect}, {3, ClinkAccuracy::Excellent},
                              {7, ClinkAccuracy::Great},   {15, ClinkAccuracy::Good},
                              {19, ClinkAccuracy::OK},     {21, ClinkAccuracy::Bad}};

constexpr float MetresPastMarker = 5;  // then the cast is given up

// The hook sinks, the marker rises, and some time after the half they meet.
struct Stretch {
  float Seconds, MeetingSeconds;
  float HookEnd, MarkerStart;
};

Stretch RollStretch(float shallowest, float deepest) {
  const float end = Lerp(shallowest, deepest, Random::Rules().Range(0.08f, 0.12f));
  const float seconds = Random::Rules().Range(1.3f, 1.5f), meeting = Random::Rules().Range(0.6f, 0.7f);
  return {seconds, meeting * seconds, end, shallowest + (end - shallowest) * meeting / (1 - meeting)};
}

Tween MoveCamera(Vec3 place, float seconds) {
  return tween::MoveLocalTo(&Camera::Get()->Object(), place, seconds);
}

Tween Zoom(float size, float seconds) {
  return tween::SizeTo(Camera::Get().Get(), size, seconds);
}

}  // namespace

GhostMeter& ThirdReeler::Meter() {
  if (!meter_) meter_ = &Layouts::Make<GhostMeter>(Bossman::Get()->Screens->EphemeralOverlayParent.Get());
  return *meter_;
}

float ThirdReeler::GetEasedScreenspaceProgressForDepth(float depth) const {
  static const Curve ScreenspaceCurve = Curve::Straight();
  // With ends of 70 and 570, a depth of 320 is halfway and lands at 600. The ends must differ, or
  // this divides by zero.
  return ScreenspaceCurve.At((depth - minMeterInfo_) / (maxMeterInfo_ - minMeterInfo_)) * LineMaximumScreenY;
}

float ThirdReeler::LineY() {
  return Meter().LineSprite->AnchoredPosition().Y;
}

void ThirdReeler::UpdateMainHook(float depth) {
  Meter().LineSprite->SetAnchoredPosition({0, GetEasedScreenspaceProgressForDepth(depth)});
  UpdateScreenSpaceDiff();
  if (Meter().UniversalDI->Object().Active()) Meter().UniversalDI->SetDistance(std::floor(depth));
}

void ThirdReeler::UpdateGhost(float depth) {
  Meter().GhostLineSprite->SetAnchoredPosition({0, GetEasedScreenspaceProgressForDepth(depth)});
}

void ThirdReeler::UpdateBoosterTarget(ArrowBooster& booster, float depth) const {
  booster.UpdateToAnchoredY(GetEasedScreenspaceProgressForDepth(depth));
}

void ThirdReeler::UpdateScreenSpaceDiff() {
  // Floor, unlike a bare cast, also rounds negative gaps down: 21.5 past the ghost becomes 21 and
  // is still Bad, 21.5 short of it becomes -22 and is a Miss.
  ScreenSpaceDiff = int(std::floor(LineY() - Meter().GhostLineSprite->AnchoredPosition().Y));
}

ClinkAccuracy ThirdReeler::GetClinkAccuracyForBooster(const ArrowBooster& booster) {
  return GetClinkAccuractyForCatchScreenSpaceDiff(int(std::floor(LineY() - booster.MyAnchoredY)));
}

ClinkAccuracy ThirdReeler::GetClinkAccuractyForCatchScreenSpaceDiff(int diff) {
  for (const auto& [within, accuracy] : Ratings)
    if (std::abs(diff) <= within) return accuracy;
  return ClinkAccuracy::Miss;
}

void ThirdReeler::KillTweens() {
  castMove_.Kill();
  castZoom_.Kill();
}

void ThirdReeler::DoPreStretch() {
  // The retraction runs until its catch is handled, so no new cast starts before that. A press
  // during a stretch starts it afresh.
  if (extender_.Running() || retraction_.Running()) return;
  prestretch_.Stop();
  prestretch_ = Start(ReallyDoPrestretch());
}

Routine ThirdReeler::ReallyDoPrestretch() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchBegin);
  WaiterController::Get()->CastBegan();
  maxMeterInfo_ = BattlefieldFilter::Get()->FilterDistanceMeterMaximum();
  // The meter begins at 70% of the filter's minimum, with the hook at that end: a minimum of 100 m
  // gives 70.
  CurrentHookDepth = minMeterInfo_ = 0.7f * BattlefieldFilter::Get()->FilterDistanceMeterMinimum();
  Meter().ShowPrestretch();
  tween::FadeTo(LauncherRig::Get()->HookActualSprite.Get(), 1, 0.1f);
  ghostMover_.Stop();
  ghostMover_ = Start(GhostMover());
  PlayerActivity::TransitionTo(GameState::Prestretch);

  ReturnBoostersBut(nullptr);
  AddMilestoneBooster();
  if (WaiterDisplay* waiter = WaiterController::Get()->GetReadyWaiter()) co_await AddWaiterBooster(waiter);
  if (WaiterController::Get()->ShouldSpawnSonar()) AddSonarBooster();
  supplementalMover_.Stop();
  supplementalMover_ = Start(SupplementalMover());

  const Stretch stretch = RollStretch(minMeterInfo_, maxMeterInfo_);
  castMove_ = MoveCamera(Constants::FirePosition, 2);
  castZoom_ = Zoom(0.7f * Camera::Get()->Size(), 4);
  for (float elapsed = 0; elapsed < stretch.Seconds; elapsed += Time::Delta()) {
    // Reaches 45 just as hook and marker meet; with a meeting at 0.6 of the time it goes on to 75.
    LauncherRig::Get()->DrawUpTo(90 * elapsed / (2 * stretch.MeetingSeconds));
    CurrentHookDepth = Lerp(minMeterInfo_, stretch.HookEnd, elapsed / stretch.Seconds);
    const float markerDepth = Lerp(stretch.MarkerStart, minMeterInfo_, elapsed / stretch.Seconds);
    UpdateMainHook(CurrentHookDepth);
    UpdateBoosterTarget(*Meter().InitialBooster, markerDepth);
    // Negative until they meet, so only a hook beyond the marker ends the stretch before its time
    // is up.
    if (CurrentHookDepth - markerDepth > MetresPastMarker) break;
    ShowNearness(CurrentHookDepth - markerDepth);
    co_await NextFrame{};
  }
  PrestretchAbort();
}

// Time nearly stands still where hook and marker meet.
void ThirdReeler::ShowNearness(float hookPastMarker) {
  static const Curve ProximityCurve = Curve::Straight(1, 0);
  // 0 at the meeting, 1 from 15 m before it or 5 m after it. Both 3 m before and 1 m after give
  // 0.2, and time then runs at 0.03 + 0.97 * 0.2 = 0.224.
  const float apart =
      std::min(hookPastMarker < 0 ? -hookPastMarker / 15 : hookPastMarker / MetresPastMarker, 1.f);
  ArrowBooster& marker = *Meter().InitialBooster;
  marker.UpdateBoostersForCurvedProgress(ProximityCurve.At(apart));
  slowedTime_ = Time::Hold(Lerp(0.03f, 1, apart));
  // The lesson comes while at most one cast is counted, from 0.4 m before the marker on. Prefire
  // and PrestretchAbort let go of the held time.
  if (hookPastMarker <= -0.4f || ThePlayer::Get()->data.LifetimeCasts > 1) return;
  if (!TutorialAreaHighligher::Get()->demo) marker.DoTutorialBouncer();
  *slowedTime_ = 0.0001f;
  Pointing::AtStep(marker.HelperLine->Object(), "2.", StringEvents::FullExtensionBegin);
}

ArrowBooster& ThirdReeler::GetBoosterFromStore() {
  return *SupplementalBoosters.emplace_back(&Meter().TakeBooster());
}

void ThirdReeler::ReturnBoostersBut(const ArrowBooster* kept) {
  // The list is emptied first, so the kept booster is no longer in it and whoever keeps it must
  // return it, as DoRetractPhase does.
  for (const auto& booster : std::exchange(SupplementalBoosters, {}))
    if (booster != kept) Meter().ReturnBooster(*booster);
}

void ThirdReeler::AddMilestoneBooster() {
  constexpr float Depth = 580;
  if (Depth <= minMeterInfo_ || Depth >= maxMeterInfo_) return;
  ArrowBooster& booster = GetBoosterFromStore();
  booster.SetToMilestone();
  booster.DoFadeIn(0.5f);
  UpdateBoosterTarget(booster, Depth);
}

// A likeness of its icon flies over: the row of waiters keeps its own.
Routine ThirdReeler::AddWaiterBooster(Ref<WaiterDisplay> waiter) {
  const Ref<ArrowBooster> booster = &GetBoosterFromStore();
  booster->SetToWaiter(waiter->SyncedDef);
  booster->DoFadeIn(0.5f);
  booster->SetSpeedBasedMovementMode(maxMeterInfo_, 0.25f * maxMeterInfo_);
  UpdateBoosterTarget(*booster, maxMeterInfo_);
  co_await NextFrame{};

  SceneObject& icon = CopyLooks(waiter->Object(), waiter->Object().Parent());
  // Keeping its place, the copy sets out from the row; the move to local zero then carries it onto
  // the booster.
  icon.SetParentKeepingPlace(&booster->NodeImage->Object());
  for (Label* metres : icon.AllBelow<Label>()) metres->SetAlpha(0);
  tween::MoveLocalTo(&icon, {}, 1);
  tween::ScaleTo(&icon, 6, 0.5f).With(Ease::OutSine);
  tween::ScaleTo(&icon, 2, 0.5f).With(Ease::InSine);
}

void ThirdReeler::AddSonarBooster() {
  const float depth = 0.85f * LauncherDistance();
  ArrowBooster& booster = GetBoosterFromStore();
  booster.SetToSonar();
  booster.DoFadeIn(0.5f);
  booster.SetSpeedBasedMovementMode(depth, 0.05f * depth);
  UpdateBoosterTarget(booster, depth);
}

Routine ThirdReeler::GhostMover() {
  const float reach = 1.2f * LauncherDistance(),
              flightSpeed = BattlefieldFilter::Get()->AdvancedFilterFlightSpeed();
  // The ghost covers the last fifth of its reach in the time a flight over the whole reach takes,
  // less 0.2 s. With 120 m and 60 m/s that is 24 m in 1.8 s, about 13.3 m/s. The reach must be
  // longer than 0.2 s of flight, or the divisor is zero or negative.
  const float speed = 0.2f * reach / ((reach - 0.2f * flightSpeed) / flightSpeed);
  CurrentGhostDepth = 0.8f * reach;
  while (true) {
    CurrentGhostDepth += speed * Time::Delta();
    UpdateGhost(CurrentGhostDepth);
    co_await NextFrame{};
  }
}

Routine ThirdReeler::SupplementalMover() {
  while (true) {
    // Nothing waits inside this loop, so the list may change between frames without upsetting it.
    for (const auto& booster : SupplementalBoosters) {
      if (!booster->SpeedBased) continue;
      booster->CurrentDepth -= booster->SpeedBasedSpeed * Time::Delta();
      UpdateBoosterTarget(*booster, booster->CurrentDepth);
    }
    co_await NextFrame{};
  }
}

void ThirdReeler::PrestretchAbort() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchAborted);
  for (RoutineHandle* routine : {&prestretch_, &ghostMover_, &supplementalMover_}) routine->Stop();
  slowedTime_ = nullptr;
  // The old moves end before the new ones start, or both would pull at the camera.
  KillTweens();
  WaiterController::Get()->CastAborted();
  castMove_ = MoveCamera(Constants::HomePosition, 0.5f);
  castZoom_ = Zoom(Helpers::HomeOrthoSize, 0.5f);
  ReturnBoostersBut(nullptr);
  LauncherRig::Get()->LetDown();
  Meter().FadeAway();
  PlayerActivity::TransitionTo(GameState::ViewingHome);
}

void ThirdReeler::Prefire() {
  if (!prestretch_.Running()) return;
  prestretch_.Stop();
  PlayerActivity::TransitionTo(GameState::InFireSequence);
  KillTweens();
  slowedTime_ = nullptr;
  ThrowHook();

  Meter().InitialBooster->FadeAway(0, 0.1f);
  // ThirdReelerInfo has no entry for a Miss and its lookup would throw, so a Miss is raised to
  // Bad. This leans on Miss being ordered below Bad.
  const ClinkAccuracy aim = std::max(GetClinkAccuracyForBooster(*Meter().InitialBooster), ClinkAccuracy::Bad);
  // FireMrSmee hasn't counted this cast yet, so 1 means the second cast, which is Good however it
  // was aimed.
  const ClinkAccuracy accuracy = ThePlayer::Get()->data.LifetimeCasts == 1 ? ClinkAccuracy::Good : aim;
  ClinkNotification::Show(accuracy, false, Meter().LineSprite->Object().Position());
  FireMrSmee(LauncherDistance(), accuracy);
}

void ThirdReeler::ThrowHook() {
  LauncherRig& launcher = *LauncherRig::Get();
  const Vec3 view(launcher.Ahead(8).Flat(), Constants::CameraZ),
      recoil = launcher.Ahead(0) - launcher.Ahead(2);
  launcher.Fire();
  castZoom_ = Zoom(2.5f * Helpers::HomeOrthoSize, 0.6f).With(Ease::OutCirc);
  tween::PunchPosition(Shaker::Get()->PunchParent.Get(), recoil, 0.1f, 5);
  castMove_ = MoveCamera(view, 3.25f).With(Ease::OutExpo);
  // The moves home aren't kept in castMove_ and castZoom_, so the KillTweens at their start ends
  // just the outward ones. The 3.25 s move thus gets about 0.41 s, and the camera is home after
  // about 0.9 s.
  MoveCamera(Constants::HomePosition, 0.5f)
      .With(Ease::InExpo)
      .Delay(0.41f)
      .OnStart({this, &ThirdReeler::KillTweens});
  Zoom(Helpers::HomeOrthoSize, 0.5f).With(Ease::InCirc).Delay(0.42f);
}

}  // namespace omnira
