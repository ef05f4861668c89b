/*
 * Shows a ring, or an arrow with words, at the place of its own object, and looks again in every
 * late step whether it is still wanted. The methods that show something first drop the old target
 * and flags, so a target is set only after them. A hint lives from one request to the next, while
 * a locked target stays until it is tapped or gone. GracefulStop fades whatever is shown, and
 * GiveUp also lifts the input lock.
 */
#include "missions/lessons/TutorialAreaHighligher.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>

#include "cast/launch/CastButton.h"
#include "cast/launch/FourthReeler.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Transforms.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Pulse.h"
#include "shell/screens/ScreenPlaces.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

// The second step of a cast points at the meter, but it is done with the button.
constexpr std::pair<std::string_view, const char*> Captions[] = {
    {"1.", "Hold the button"}, {"2.", "Let go"}, {"3.", "Press the button"}};

// A step without an entry gets an empty caption, never null. The result points at a literal and
// stays valid.
const char* CaptionOf(std::string_view step) {
  for (const auto& [number, caption] : Captions)
    if (number == step) return caption;
  return "";
}

}  // namespace

void TutorialAreaHighligher::OnLateStep() {
  Object().Get<CanvasGroup>().SetAlpha(PointsBehindScreen() ? 0 : 1);
  // The request is used up here, so a hint that isn't asked for again before the next late step
  // ends. Stopping clears demo, which keeps the next line from giving up a lock that a hint never
  // took.
  if (isHint_ && (!std::exchange(isHintAskedFor_, false) || !TrackedTransform)) GracefulStop();
  // The exchange yields whether there was a target in the last step; had one, has none now and
  // still showing means that it vanished.
  if (std::exchange(isTracking_, bool(TrackedTransform)) && !TrackedTransform && demo) GiveUp();
  if (TrackedTransform) PointAt(*TrackedTransform);
}

void TutorialAreaHighligher::PointAt(const SceneObject& target) {
  Object().SetPosition(ScreenPlaces::On(*Canvas::Above(Object()), target));
}

// The shop can be opened while the cast button is asked for.
bool TutorialAreaHighligher::PointsBehindScreen() const {
  // Nearness to the button is what counts, not the target, so this also covers an arrow that was
  // merely placed there.
  constexpr float Near = 0.05f;
  if (!qzCanvasManager::Get()->IsLive()) return false;
  const Vec3 button = CastButton::Get()->Object().Position();
  return (Object().Position() - button).Flat().Length() < Near;
}

// What should have been tapped is gone.
void TutorialAreaHighligher::GiveUp() {
  GracefulStop();
  qzInputModule::Get()->EndLessonLock();
  if (PlayerActivity::CurrentState() == GameState::ViewingHome) CastButton::Get()->ShowCast();
}

void TutorialAreaHighligher::Appear(Graphic& part, float alpha) {
  tween::Kill(&part.Object());
  FadeIn(part, 0.2f, alpha).RealTime();
}

void TutorialAreaHighligher::HighlightTap() {
  TrackedTransform = nullptr;
  isTracking_ = isHint_ = false;
  demo = true;
  Appear(*HighlighterImage, 0.7f);
  // The scale is set to Rest first because HighlightButtonHold or ManualOverride may have left the
  // ring at another size.
  constexpr Pulse Ring{.Rest = 100, .Peak = 40, .Seconds = 1};
  HighlighterImage->Object().SetLocalScale(Ring.Rest);
  Ring.Start(HighlighterImage->Object());
}

void TutorialAreaHighligher::ShowArrowAndText(std::string text) {
  // Looked up before the text is moved away in the next line.
  const char* caption = CaptionOf(text);
  ShowArrow(std::move(text), caption);
}

void TutorialAreaHighligher::ShowArrow(std::string text, const char* caption) {
  TrackedTransform = nullptr;
  isTracking_ = isHint_ = false;
  demo = true;
  // There is no room at the left edge, nor beside the meter.
  const bool isCasting = PlayerActivity::IsCasting();
  const float place = Object().LocalPosition().X;
  // A side of -1 mirrors the whole object, and the text is mirrored once more so that it reads the
  // right way round: -1 times -1 is 1. At X -250 the arrow is flipped, at -200 it isn't.
  const float side = isCasting || place < -200 ? -1 : 1;
  Object().SetLocalScale({side, 1, 1});
  ArrowText->Object().SetLocalScale({side, 1, 1});
  Appear(*ArrowImage, 1);
  Rectangle& arrow = ArrowImage->Frame();
  SetAnchoredX(arrow, -220);
  tween::MoveLocalXTo(&arrow.Object(), -140, 0.8f).With(Ease::OutBounce).RealTime();
  Rectangle& words = ArrowCaption->Frame();
  // With place 300, side 1 and the text at X -180 the sum is 120, so a caption at 90 goes to -90.
  // Only the sign changes, so repeated calls don't let it drift.
  const bool isOnTheRight = place + side * ArrowText->Frame().AnchoredPosition().X > 0;
  SetAnchoredX(words, std::copysign(words.AnchoredPosition().X, isOnTheRight ? -1.f : 1.f));
  ArrowCaption->SetText(caption);
  Appear(*ArrowCaption, 1);
  ArrowText->SetText(std::move(text));
  Appear(*ArrowText, 1);
}

// The request is noted even when the answer is no, for that is what keeps a running hint alive. A
// running hint restarts only for another target; otherwise one starts only while nothing is shown.
bool TutorialAreaHighligher::StartsHint(const SceneObject& target) {
  isHintAskedFor_ = true;
  return isHint_ ? TrackedTransform != &target : !demo;
}

void TutorialAreaHighligher::Hint(SceneObject& target, const char* text, const char* caption) {
  if (!StartsHint(target)) return;
  // Has to come before ShowArrow, which picks its side by where the object is.
  PointAt(target);
  ShowArrow(text, caption);
  TrackedTransform = &target;
  isHint_ = true;
}

void TutorialAreaHighligher::HintRing(SceneObject& target) {
  if (!StartsHint(target)) return;
  HighlightTap();
  TrackedTransform = &target;
  isHint_ = true;
}

// Call it after the ring is shown, since showing drops the target. It doesn't set demo itself, and
// without demo the loss of the target would not lift the lock.
void TutorialAreaHighligher::TrackTargetAndDisableUIClicks(SceneObject& target) {
  qzInputModule::Get()->LockForLesson(&target);
  TrackedTransform = &target;
  isTracking_ = true;
  Object().SetLocalScale(1);
  Appear(*TapCaption, 1);
}

void TutorialAreaHighligher::GracefulStop() {
  // Cleared at once, before the fade is over, so a new hint can start meanwhile. The input lock is
  // left as it is.
  demo = isHint_ = false;
  tween::Kill(&HighlighterImage->Object());
  for (Graphic* part : std::initializer_list<Graphic*>{
           HighlighterImage.Get(), ArrowImage.Get(), ArrowText.Get(), ArrowCaption.Get(), TapCaption.Get()}) {
    tween::Kill(part);
    tween::FadeTo(part, 0, 0.1f).OnEnd({part, [part] { part->Object().SetActive(false); }});
  }
}

void TutorialAreaHighligher::HighlightButtonHold() {
  // The ring closes quickly, then slowly: after 1.2 of the 2 seconds it has gone 0.9 of the way
  // from 150 to 40, which is 51.
  const Curve squeeze{{0, 0}, {0.6f, 0.9f}, {1, 1}};
  TrackedTransform = nullptr;
  Appear(*HighlighterImage, 0.7f);
  HighlighterImage->Object().SetLocalScale(150);
  tween::ScaleTo(&HighlighterImage->Object(), 40, 2).With(squeeze).Loop(ForEver);
}

// Half released gives scale 275 and alpha 0.35; anything above 1 stays at 500 and invisible.
void TutorialAreaHighligher::ForceProgressRelease(float progressRelease) {
  const float progress = std::clamp(progressRelease, 0.f, 1.f);
  ManualOverride(Lerp(50, 500, progress), Lerp(0.7f, 0, progress));
}

void TutorialAreaHighligher::ManualOverride(float newScale, float alpha) {
  // A fade still under way is brought to its end so that it can't overwrite the alpha set below.
  // The looping scale has no end to jump to and is killed instead.
  tween::Complete(HighlighterImage.Get());
  tween::Kill(&HighlighterImage->Object());
  HighlighterImage->Object().SetLocalScale(newScale);
  HighlighterImage->SetAlpha(alpha);
}

}  // namespace omnira
