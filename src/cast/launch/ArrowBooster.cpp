/*
 * Draws a marker as two arrows whose gap, size and brightness tell how near the line is. A SetTo
 * method gives it a role, each beginning with BaseReset, and distance then flows through
 * UpdateBoostersForCurvedProgress, either straight from the aiming or worked out by
 * UpdateProximityIndicationForCurrentHSSP. Fades run as tweens beside these updates, and
 * deltaFadeoutEngaged_ keeps the updates from touching the arrows' alpha.
 */
#include "cast/launch/ArrowBooster.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Time.h"
#include "foundation/Curves.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"

namespace omnira {

namespace {

// Distance of each arrow from the middle, so the left one takes the negative; halfway in progress
// it is 91.
constexpr float ArrowXWhenFar = 96, ArrowXWhenNear = 86;

// Takes null because the node image is optional. An earlier tween is completed first, so that it
// doesn't work against this fade.
void FadeOut(Graphic* image, float delay, float seconds) {
  if (!image) return;
  tween::Complete(image);
  tween::FadeTo(image, 0, seconds).Delay(delay);
}

}  // namespace

void ArrowBooster::BaseReset() {
  slowedTime_ = nullptr;
  // The engaged flag has to be cleared before the update at the end, which would otherwise leave
  // the arrows' alpha as the last fade left it.
  SpeedBased = deltaFadeout_ = deltaFadeoutEngaged_ = false;
  reach_ = {};
  ImageParent->Object().SetLocalScale(1);
  if (NodeImage) NodeImage->SetPicture("MysteryLineNode");
  if (NodeImageParticles) NodeImageParticles->Emits = false;
  UpdateBoostersForCurvedProgress(0);
}

// The object and its picture are switched apart: a waiter's node is active while its image is off.
void ArrowBooster::ShowNode(bool active, bool enabled) {
  if (!NodeImage) return;
  NodeImage->Object().SetActive(active);
  NodeImage->SetEnabled(enabled);
}

void ArrowBooster::SetToInitial() {
  BaseReset();
  Object().Name = "Initial Booster";
  ShowNode(false, true);
}

void ArrowBooster::SetToWaiter(std::shared_ptr<WaiterDefinition> waiter) {
  BaseReset();
  Object().Name = "WaiterBooster";
  MyIdentity = ArrowBoosterIdentity::Waiter;
  PotentialWD = std::move(waiter);
  // This and the flag below come after BaseReset, which would put back the default reach and
  // switch the fadeout off.
  reach_ = {.Below = 96, .Above = 128};
  deltaFadeout_ = true;
  ShowNode(true, false);
}

void ArrowBooster::SetToSonar() {
  BaseReset();
  MyIdentity = ArrowBoosterIdentity::Sonar;
  reach_ = {.Below = 96, .Above = 128};
  ShowNode(true, true);
  if (NodeImage) NodeImage->SetPicture("SonarIcon");
  if (!NodeImageParticles) return;
  NodeImageParticles->SetColors({{0.3f, 0.6f, 0.3f}, {0.3f, 1, 0.3f}});
  NodeImageParticles->Emits = true;
}

void ArrowBooster::SetToMilestone() {
  BaseReset();
  MyIdentity = ArrowBoosterIdentity::StaticMilestone;
  ShowNode(true, true);
}

void ArrowBooster::SetToBasicTarget() {
  BaseReset();
  Object().Name = "BasicTarget";
  ShowNode(true, true);
}

// Clears the identity, which BaseReset leaves alone. Looks and reach wait for the next SetTo
// method.
void ArrowBooster::PoolReset() {
  Object().Name = "PooledBooster";
  MyIdentity = ArrowBoosterIdentity::None;
  SpeedBased = false;
}

// Call it after a SetTo method, since BaseReset switches SpeedBased off.
void ArrowBooster::SetSpeedBasedMovementMode(float startDepth, float idealSpeed) {
  SpeedBased = true;
  SpeedBasedSpeed = idealSpeed;
  SpeedBasedStartDepth = CurrentDepth = startDepth;
}

void ArrowBooster::DoFadeIn(float fadeTo) {
  constexpr float Seconds = 0.2f;
  PlaceArrowsAt(ArrowXWhenNear);
  HelperLine->SetAlpha(0);
  for (Image* image : {LeftArrow.Get(), RightArrow.Get(), HelperLine.Get()})
    tween::FadeTo(image, fadeTo, Seconds);
}

void ArrowBooster::FadeAway(float withDelay, float fadeTime) {
  slowedTime_ = nullptr;
  for (Image* image : {LeftArrow.Get(), RightArrow.Get(), HelperLine.Get(), NodeImage.Get()})
    FadeOut(image, withDelay, fadeTime);
  if (NodeImageParticles) NodeImageParticles->Emits = false;
  if (ImageParent) Pulse::Stop(ImageParent->Object());
}

void ArrowBooster::FadeAwayArrowsOnly() {
  for (Image* image : {LeftArrow.Get(), RightArrow.Get(), HelperLine.Get()}) FadeOut(image, 0, 0.1f);
}

void ArrowBooster::DoSonarFadeout() {
  slowedTime_ = nullptr;
  // From here on distance updates no longer set the arrows' alpha, which would undo the fade.
  deltaFadeoutEngaged_ = true;
  FadeAwayArrowsOnly();
  if (NodeImage) {
    tween::ScaleTo(&NodeImage->Object(), 5, 0.4f);
    tween::FadeTo(NodeImage.Get(), 0, 0.25f);
  }
  if (NodeImageParticles) NodeImageParticles->Emits = false;
  ShakeCamera(0.1f, 0.1f);
}

// Each arrow moves 10 inward from where it is, for example from 86 to 76 on the right. Progress
// updates must have ended by then, since PlaceArrowsAt would overwrite the tween.
void ArrowBooster::ChunkyLock() {
  constexpr float Way = 10, Seconds = 0.6f;
  const auto snap = [](Image& arrow, float way) {
    Rectangle& frame = arrow.Frame();
    tween::MoveAnchoredTo(&frame, frame.AnchoredPosition() + Vec2{way, 0}, Seconds).With(Ease::OutBounce);
  };
  snap(*LeftArrow, Way);
  snap(*RightArrow, -Way);
}

void ArrowBooster::DoTutorialBouncer() {
  SceneObject& picture = ImageParent->Object();
  Pulse{.Rest = picture.LocalScale().X, .Peak = 1.25f, .Seconds = 0.4f, .Easing = Ease::OutQuad}.Start(
      picture);
}

void ArrowBooster::UpdateBoostersForCurvedProgress(float curvedProgress) {
  // The fifth power keeps size and alpha low until the line is close: at progress 0.5 it is about
  // 0.03, so the size is 0.72, while the arrows are already halfway in.
  const float late = Curves::easeInQuint(0, 1, curvedProgress);
  const float size = 0.7f + 0.5f * late;
  PlaceArrowsAt(Lerp(ArrowXWhenFar, ArrowXWhenNear, curvedProgress));
  RightArrow->Object().SetLocalScale({size, size, 1});
  LeftArrow->Object().SetLocalScale({-size, size, 1});
  if (deltaFadeoutEngaged_) return;
  for (Image* arrow : {LeftArrow.Get(), RightArrow.Get()}) arrow->SetAlpha(Lerp(0.8f, 1, late));
}

void ArrowBooster::UpdateProximityIndicationForCurrentHSSP(float lineY) {
  CurrentDelta = MyAnchoredY - lineY;
  const bool isPassed = CurrentDelta < 0;
  const float distance = std::min(std::abs(CurrentDelta) / (isPassed ? reach_.Above : reach_.Below), 1.f);
  if (deltaFadeout_ && !deltaFadeoutEngaged_ && CurrentDelta < -1.25f * reach_.Above) {
    deltaFadeoutEngaged_ = true;
    FadeAway(0, 0.1f);
  }
  UpdateBoostersForCurvedProgress(1 - distance);
  if (MyIdentity == ArrowBoosterIdentity::Sonar && LessonGates::ShouldShowSonarTutorial())
    SlowDownNearSonar();
}

// A lesson holds the time nearly still while the line comes to a sonar, until that scans.
void ArrowBooster::SlowDownNearSonar() {
  // The hold tightens in steps: 0.06 from below 24, 0.03 from below 12, and 0.0001 from 2.5 past
  // the marker. Returning early keeps an existing hold; FadeAway, DoSonarFadeout and BaseReset let
  // it go.
  if (CurrentDelta < -8000 || CurrentDelta >= 24) return;
  slowedTime_ = Time::Hold(CurrentDelta <= -2.5f ? 0.0001f : CurrentDelta < 12 ? 0.03f : 0.06f);
}

void ArrowBooster::UpdateToAnchoredY(float anchoredY) {
  // Kept beside the frame's own position because the proximity update measures from this field.
  MyAnchoredY = anchoredY;
  SetAnchoredY(*ImageParent, anchoredY);
}

void ArrowBooster::PlaceArrowsAt(float x) {
  LeftArrow->Frame().SetAnchoredPosition({-x, 0});
  RightArrow->Frame().SetAnchoredPosition({x, 0});
}

}  // namespace omnira
