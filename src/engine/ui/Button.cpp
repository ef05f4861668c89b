/*
 * Turns pointer events into a button's own events and into a depth that Shape draws as shrinking.
 * A press counts while the button itself and the groups around it allow it; held_ then lasts until
 * the finger lifts or the button is deactivated, and both ways end in LetGo.
 */
#include "engine/ui/Button.h"

#include <utility>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr float SunkScale = 0.94f, OffAlpha = 0.5f;
constexpr float SinkSeconds = 0.05f, RiseSeconds = 0.2f;

}  // namespace

void Button::SetInteractable(bool interactable) {
  interactable_ = interactable;
  ShowWhetherOff();
}

void Button::OnCreated() {
  for (const auto& component : Object().Components()) {
    if (auto* graphic = dynamic_cast<Graphic*>(component.get())) graphic->CatchesRays = true;
  }
  ShowWhetherOff();
}

void Button::OnDeactivated() {
  LetGo();
  // LetGo may just have begun to rise, so the tween is killed after it and the depth is set by
  // hand.
  sinking_.Kill();
  depth_ = 0;
}

void Button::OnPointerDown(PointerEvent&) {
  if (!CanBePressed()) return;
  held_ = true;
  SinkTo(1);
  Pressed();
}

void Button::OnPointerUp(PointerEvent&) {
  LetGo();
}

void Button::OnPointerEnter(PointerEvent&) {
  if (held_) SinkTo(1);
  Entered();
}

void Button::OnPointerExit(PointerEvent&) {
  if (held_) SinkTo(0);
  Exited();
}

void Button::OnPointerClick(PointerEvent&) {
  if (CanBePressed()) Clicked();
}

void Button::Shape(DrawScope& scope) {
  if (!interactable_ && !OffPicture) scope.Alpha *= OffAlpha;
  if (depth_ == 0 || scope.ForFinger) return;
  const float scale = Lerp(1, SunkScale, depth_);
  const Vec2 pivot = Object().Position().Flat();
  // Scales about the button's own position: at half depth the scale is 0.97, and the pivot p lands
  // on 0.97p + 0.03p, where it was.
  scope.ToWindow = scope.ToWindow * Affine::At(pivot * (1 - scale), 0, {scale, scale});
}

bool Button::CanBePressed() const {
  return Interactable() && CanvasGroup::LetPress(Object());
}

void Button::ShowWhetherOff() {
  if (auto* image = Object().Find<Image>()) image->Instead = interactable_ ? nullptr : OffPicture;
}

void Button::SinkTo(float depth) {
  if (!Sinks) return;
  sinking_.Kill();
  sinking_ = tween::ValueTo(
      this, [this] { return depth_; }, [this](float value) { depth_ = value; }, depth,
      depth > depth_ ? SinkSeconds : RiseSeconds);
  sinking_.RealTime().With(depth > depth_ ? Ease::OutQuad : Ease::OutBack);
}

void Button::LetGo() {
  if (!std::exchange(held_, false)) return;
  SinkTo(0);
  Released();
}

}  // namespace engine
