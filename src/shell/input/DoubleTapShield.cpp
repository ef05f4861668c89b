/*
 * Follows the last tap that didn't land on the shield, and catches presses near its end for a
 * short time. A click or a change of screens raises the shield by noting the frame, and Catches
 * compares that frame with the one in which the tap began. A new tap therefore lowers the shield
 * without any reset.
 */
#include "shell/input/DoubleTapShield.h"

#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutClass.h"
#include "engine/ui/Pointer.h"

namespace omnira {
namespace {

// How far a finger strays between the two halves.
constexpr float ReachUnits = 44;

}  // namespace

void DoubleTapShield::NotifyClick(SceneObject& button) {
  // A button tapped in series is remembered, and the shield stays down as long as that button is
  // active.
  if (current_) current_->Raise(button.Find<TappedInSeries>() ? &button : nullptr);
}

void DoubleTapShield::NotifyScreensChanged() {
  if (current_) current_->Raise(nullptr);
}

void DoubleTapShield::Raise(SceneObject* unlessStillShown) {
  raisedInFrame_ = Time::Frame();
  series_ = unlessStillShown;
}

void DoubleTapShield::OnCreated() {
  LayoutClass::Know<TappedInSeries>();
  current_ = this;
}

void DoubleTapShield::OnStep() {
  // A press on the shield starts no new tap, and its release is ignored because the old tap is
  // over. Catching a press thus doesn't prolong the wait.
  if (Input::Pressed() && !Pointer::IsOver(Object())) tap_ = {.FirstFrame = Time::Frame()};
  if (!Input::Released() || tap_.IsOver) return;
  tap_.IsOver = true;
  tap_.EndTime = Time::Real();
  // Kept in the shield's own space, the one that Catches measures in.
  tap_.Place =
      Object().ToWorld().Inverse().Apply(Canvas::Above(Object())->FromWindow(Input::Pointer()).Flat());
}

bool DoubleTapShield::Catches(Vec2 place) const {
  // A tap begun in frame 100 and a click in frame 106 raise it. The next tap, begun in frame 120,
  // is later than 106, so the shield is down until something raises it again.
  const bool isRaised = raisedInFrame_ >= tap_.FirstFrame && !(series_ && series_->Active());
  const bool isFresh = tap_.IsOver && Time::Real() < tap_.EndTime + Seconds;
  return isRaised && isFresh && (place - tap_.Place).Length() <= ReachUnits;
}

}  // namespace omnira
