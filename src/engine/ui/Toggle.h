#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"

namespace engine {

// A button that stays on or off. Its knob lies at the right when it is on.
class Toggle final : public Button {
 public:
  OptionalWidget<Rectangle> Knob{this, "Knob"};
  Color OnColor, OffColor;  // of its own image
  Event<bool> Changed;      // by a press

  bool IsOn() const { return isOn_; }
  void SetOn(bool on);

  void OnCreated() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  void Show(float share);

  bool isOn_ = false;
  float shown_ = 0;
  Tween turning_;
};

}  // namespace engine
