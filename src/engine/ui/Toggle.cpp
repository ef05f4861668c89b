/*
 * Keeps the state apart from the share that is shown. SetOn jumps to the new look without raising
 * Changed; a press flips the state at once and lets the look follow.
 */
#include "engine/ui/Toggle.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace engine {

void Toggle::OnCreated() {
  Button::OnCreated();
  Show(shown_);
}

void Toggle::SetOn(bool on) {
  isOn_ = on;
  turning_.Kill();
  Show(on ? 1 : 0);
}

void Toggle::OnPointerClick(PointerEvent& event) {
  if (!CanBePressed()) return;
  constexpr float TurnSeconds = 0.15f;
  isOn_ = !isOn_;
  // Two turns at once would both write shown_.
  turning_.Kill();
  turning_ = tween::ValueTo(
      this, [this] { return shown_; }, [this](float share) { Show(share); }, isOn_ ? 1 : 0, TurnSeconds);
  turning_.RealTime();
  Button::OnPointerClick(event);
  Changed(isOn_);
}

void Toggle::Show(float share) {
  shown_ = share;
  if (Knob) {
    const Vec2 room = Object().Get<Rectangle>().Size();
    // Half the height in parts of the width: 100 by 40 gives 0.2, so the knob moves between 0.2
    // and 0.8.
    const float inset = room.Y / room.X / 2;
    Knob->SetAnchors({Lerp(inset, 1 - inset, share), 0.5f});
  }
  if (auto* back = Object().Find<Graphic>()) back->SetColor(Lerp(OffColor, OnColor, share));
}

}  // namespace engine
