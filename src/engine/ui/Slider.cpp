/*
 * Shows a value through the anchors of its bar and knob, and lets a finger set it. Both ways go
 * through SetValue, but only the finger's raises Moved.
 */
#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/input/PointerEvent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

void Slider::SetValue(float value) {
  value_ = std::clamp(value, 0.0f, 1.0f);
  if (Bar) Bar->SetAnchors({0, 0}, {value_, 1});
  if (Knob) Knob->SetAnchors({value_, 0.5f});
}

void Slider::Follow(const PointerEvent& event) {
  if (!Knob || !CanvasGroup::LetPress(Object())) return;
  const Vec3 place = Canvas::Above(Object())->FromWindow(event.Place);
  const Rect box = Object().Get<Rectangle>().Box();
  const float along = Object().ToWorld().Inverse().Apply(place.Flat()).X;
  // At 50 in a box from -100 to 100 this is 0.75.
  SetValue((along - box.Min.X) / box.Size().X);
  Moved(value_);
}

}  // namespace engine
