/*
 * Moves the content by its anchored position. Drag events place it, while OnStep only measures its
 * speed; once let go, that speed carries it on and fades. WayBack tells how far a place is beyond
 * the ends, for the drag, the return and the wheel alike, and Allowed blanks an axis that doesn't
 * move.
 */
#include "engine/ui/ScrollView.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/ui/Pointer.h"

namespace engine {
namespace {

constexpr float SpeedKeptPerSecond = 0.135f;
constexpr float ReturnPerSecond = 12;
constexpr float Softness = 0.55f;           // how easily it is pulled beyond its ends
constexpr float Slowest = 20, Near = 0.5f;  // from here on it rests
constexpr float Rounding = 0.01f;
constexpr float UnitsPerNotch = 120;

// The further it is pulled, the less it follows; never more than the window is long.
float Give(float way, float room) {
  // In a room of 400, a pull of 100 gives about 48.
  return std::copysign((1 - 1 / (std::abs(way) * Softness / room + 1)) * room, way);
}

}  // namespace

void ScrollView::OnDeactivated() {
  dragged_ = false;
  Stop();
}

void ScrollView::OnStep() {
  if (!Content) return;
  FollowWheel();
  const float passed = Time::RealDelta();
  const Vec2 place = Content->AnchoredPosition();
  if (dragged_) {
    // The lower bound keeps a frame without any time from dividing by zero.
    const Vec2 now = (place - lastPlace_) * (1 / std::max(passed, 0.001f));
    // Blended over about a tenth of a second, so that one uneven frame doesn't decide how fast it
    // runs on.
    speed_ = Lerp(speed_, now, std::min(1.0f, passed * 10));
    lastPlace_ = place;
    return;
  }
  if (Pointer::Held() == &Object()) return Stop();

  const Vec2 back = WayBack(place);
  // Coming back goes before running on and ends any speed. The share depends on the time passed,
  // not on the number of frames; as it alone would never quite arrive, the last half unit is done
  // at once.
  if (back.Length() > Rounding) {
    Stop();
    return Content->SetAnchoredPosition(
        back.Length() < Near ? place + back : place + back * (1 - std::exp(-ReturnPerSecond * passed)));
  }
  if (speed_ == Vec2()) return;
  // A speed of 1000 is 135 after one second at any frame rate.
  speed_ = speed_ * std::pow(SpeedKeptPerSecond, passed);
  if (speed_.Length() < Slowest) return Stop();
  Content->SetAnchoredPosition(place + speed_ * passed);
}

void ScrollView::OnBeginDrag(PointerEvent&) {
  if (!Content) return;
  dragged_ = true;
  pulledTo_ = lastPlace_ = Content->AnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!dragged_ || !Content) return;
  // Kept apart from the place shown, or each event would soften what was softened before.
  pulledTo_ = pulledTo_ + Allowed(event.Movement);
  const Vec2 back = WayBack(pulledTo_), room = Object().Get<Rectangle>().Size();
  Content->SetAnchoredPosition(pulledTo_ + back - Vec2{Give(back.X, room.X), Give(back.Y, room.Y)});
}

void ScrollView::OnEndDrag(PointerEvent&) {
  dragged_ = false;
}

Vec2 ScrollView::WayBack(Vec2 place) const {
  const Rect window = Object().Get<Rectangle>().Box();
  // The difference of the two positions is the anchor point, so a place can be tried without
  // moving the content there.
  const Vec2 shift = Content->Object().LocalPosition().Flat() + place - Content->AnchoredPosition();
  const Rect content{Content->Box().Min + shift, Content->Box().Max + shift};
  const Vec2 room = window.Size(), size = content.Size();
  Vec2 way;
  if (size.X <= room.X || content.Min.X > window.Min.X) {
    way.X = window.Min.X - content.Min.X;
  } else if (content.Max.X < window.Max.X) {
    way.X = window.Max.X - content.Max.X;
  }
  if (size.Y <= room.Y || content.Max.Y < window.Max.Y) {
    way.Y = window.Max.Y - content.Max.Y;
  } else if (content.Min.Y > window.Min.Y) {
    way.Y = window.Min.Y - content.Min.Y;
  }
  return Allowed(way);
}

void ScrollView::FollowWheel() {
  if (Input::Wheel() == 0 || !Pointer::IsOver(Object())) return;
  const Vec2 place = Content->AnchoredPosition() +
                     Allowed(Upright ? Vec2{0, -Input::Wheel()} : Vec2{Input::Wheel(), 0}) * UnitsPerNotch;
  Stop();
  // The wheel stops right at the ends, without the soft pull.
  Content->SetAnchoredPosition(place + WayBack(place));
}

}  // namespace engine
