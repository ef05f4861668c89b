/*
 * Plays the draw of a cast frame by frame and judges the release. DoPrestrechPrep comes first and
 * resets the meter, the line and the marker; the routine then moves line and marker until the
 * stretch is over or the line is too far past. The line's height lives in FourthReeler and the
 * marker's in InitialBooster, and RateAim compares the two as they stand when it is called.
 */
#include "cast/launch/Aiming.h"

#include <algorithm>
#include <cmath>

#include "cast/launch/FourthReeler.h"
#include "cast/launch/LauncherRig.h"
#include "cast/records/ClinkAccuracy.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/WaiterController.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/CopyLooks.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

// Of how near the line is to the marker, to how near its arrows are.
const Curve ProximityCurve{{0, 1}, {0.25f, 0.55f}, {1, 0}};

}  // namespace

void Aiming::DoPrestrechPrep() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchBegin);
  Jukebox::Get()->PlayPrestretch();
  WorldPageManager::Get()->Repage({});  // it is watched from the island

  const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap();
  WaiterController& waiters = *WaiterController::Get();
  // With a map on top the cast is not eligible for a waiter, and this is set before the controller
  // hears that the cast begins.
  waiters.WaiterEligible = !map;
  waiters.PreCastBegan();

  FourthReeler& cast = *FourthReeler::Get();
  cast.DisplayParent->Object().SetActive(true);
  cast.Fade(*cast.LineDisplayParent, 1);
  cast.Fade(*cast.DistanceDI->FadeGroup, 1);
  cast.DistanceDI->SetDistance(0);
  cast.MoveLineTo(0);
  cast.HookRendererInner->SetPicture("RopeTopperInnerOpen");
  cast.HookRendererOuter->SetPicture("RopeTopperOuterOpen");
  ResetCatchWindow();

  ColumnObserver& meter = *ColumnObserver::Get();
  meter.PrepareForNewCastAndFadeInButDontOccupant(map);
  meter.SetProgression(0);
  meter.HideOutOfRangeHinter();
  meter.UpdateMeterHinters();
  const float distance = LauncherDistance();
  WreckColumnProvider::Get()->GetActiveWreckColumn().DoWreckpurge(0.9f * distance -
                                                                  0.62f * meter.CurrentDepthRange);
  InitialBooster->SetToInitial();
  InitialBooster->DoFadeIn(1);
}

// Tweens run on the object for its scale and on the image for its alpha, so both are killed; one
// left running would overwrite the values set here.
void Aiming::ResetCatchWindow() {
  Image& arrows = *FourthReeler::Get()->CatchExacterArrows;
  tween::Kill(&arrows.Object());
  tween::Kill(&arrows);
  arrows.Object().SetLocalScale(1);
  arrows.SetAlpha(1);
}

// The stretch is taken by value, so the routine keeps its own across frames, and the helpers
// change its wobble and pitch by reference.
Routine Aiming::ReallyDoPrestretch(Prestretch stretch) {
  FourthReeler& cast = *FourthReeler::Get();
  for (; !stretch.IsOver(); stretch.Elapsed += Time::Delta()) {
    ClickRatchet(stretch);
    LauncherRig::Get()->DrawUpTo(stretch.Tilt * stretch.Progress());
    cast.MoveLineTo(cast.CurrentYValue + stretch.LineSpeed() * Time::Delta());
    LowerMarker(stretch);
    // Up to 50 past the marker the draw goes on. From 3.4 below it, a beginner gets the lesson,
    // called again on each frame in that band.
    if (const float overshoot = cast.CurrentYValue - stretch.MarkerHeight(); overshoot > 50) {
      cast.ShowMiss();
      co_return cast.PrestretchAbort(true);
    } else if (overshoot > -3.4f && !LessonGates::KillTutorials() &&
               ThePlayer::Get()->data.LifetimeCasts <= 1) {
      TeachToRelease();
    }
    co_await NextFrame{};
  }
}

void Aiming::ClickRatchet(Prestretch& stretch) {
  if (untilClick_ >= 0) {
    // At progress 0 a count of 40 runs out in 40 / 78, about half a second; at progress 1 in 40 /
    // 54, about three quarters.
    untilClick_ -= Time::Delta() * 60 * Lerp(1.3f, 0.9f, stretch.Progress());
    return;
  }
  untilClick_ = 40 - untilClick_;
  Jukebox::Get()->PlayWithPitch("KeyTry", 0.1f, stretch.ClickPitch);
  stretch.ClickPitch += 0.03f;
}

void Aiming::LowerMarker(Prestretch& stretch) {
  // The factor applies anew on each frame, so the wobble dies away faster than the progress grows
  // and is gone at progress 1.
  stretch.Wobble *= 1 - stretch.Progress();
  const float height = stretch.MarkerHeight();
  const float noise = Random::Noise(float(Time::SinceSceneLoad()) * 0.5f, 0);
  SetLocalY(InitialBooster->Object(), height + noise * stretch.Wobble);

  // This is measured from the height without noise. 25 below the marker and 15 above it both give
  // 0.25, which the curve turns into 0.55.
  const float distance = FourthReeler::Get()->CurrentYValue - height, outOfReach = distance < 0 ? 100 : 60;
  InitialBooster->UpdateBoostersForCurvedProgress(
      ProximityCurve.At(std::min(std::abs(distance) / outOfReach, 1.f)));
}

void Aiming::TeachToRelease() {
  if (!TutorialAreaHighligher::Get()->demo) InitialBooster->DoTutorialBouncer();
  FourthReeler::Get()->TeachTo(InitialBooster->HelperLine->Object(), "2.", 0.0001f,
                               StringEvents::FullExtensionBegin);
}

float Aiming::MarkerY() const {
  return InitialBooster->Object().LocalPosition().Y;
}

// While the lesson asks for it, the extremes are drawn in: Perfect counts as Excellent, Bad and OK
// as Good.
ClinkAccuracy Aiming::RateAim() const {
  const ClinkAccuracy aim = GetClinkAccuracyForYDiff(MarkerY(), FourthReeler::Get()->CurrentYValue);
  if (!LessonGates::ShouldFakeClinkCompress()) return aim;
  if (aim == ClinkAccuracy::Perfect) return ClinkAccuracy::Excellent;
  return aim == ClinkAccuracy::Bad || aim == ClinkAccuracy::OK ? ClinkAccuracy::Good : aim;
}

void Aiming::LockMarker() {
  InitialBooster->FadeAway(1, 1);
  InitialBooster->ChunkyLock();

  // The tweens run on a copy under the marker, placed where the window is. Its fade waits one
  // second and lasts one, like the marker's, and then the copy destroys itself.
  const SceneObject& window = FourthReeler::Get()->CatchExacterArrows->Object();
  SceneObject& mark = CopyLooks(window, &InitialBooster->Object());
  mark.SetPosition(window.Position());
  tween::Sequence({tween::ScaleTo(&mark, 0.7f, 0.1f).With(Ease::OutCirc),
                   tween::ScaleTo(&mark, 1, 0.2f).With(Ease::OutBounce)});
  auto* image = &mark.Get<Image>();
  tween::FadeTo(image, 0, 1).Delay(1).OnEnd({image, [image] { image->Object().Destroy(); }});
}

}  // namespace omnira
