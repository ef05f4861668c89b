#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"

namespace engine {

// Shows a value from 0 to 1 as the part of its widget that another one covers from the left. Where it has a
// knob, a finger moves it.
class Slider final : public Component {
 public:
  OptionalWidget<Rectangle> Bar{this, "Bar"}, Knob{this, "Knob"};
  Event<float> Moved;  // by a finger

  float Value() const { return value_; }
  void SetValue(float value);  // held within 0 and 1

  void OnCreated() override { SetValue(value_); }
  void OnPointerDown(PointerEvent& event) override { Follow(event); }
  void OnDrag(PointerEvent& event) override { Follow(event); }

 private:
  void Follow(const PointerEvent& event);

  float value_ = 0;
};

}  // namespace engine
