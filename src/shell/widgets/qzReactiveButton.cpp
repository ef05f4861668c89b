#include "shell/widgets/qzReactiveButton.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace omnira {

void qzReactiveButton::SwallowNextClick(float withinSeconds) {
  swallowsUntil_ = Time::SinceSceneLoad() + withinSeconds;
}

void qzReactiveButton::OnDeactivated() {
  Button::OnDeactivated();
  ForceFinishTween();
  tween::Kill(&Object());
}

void qzReactiveButton::OnPointerClick(PointerEvent& event) {
  if (std::exchange(swallowsUntil_, 0) > Time::SinceSceneLoad()) return;
  if (Interactable()) return Button::OnPointerClick(event);
  constexpr float Distance = 40;
  WhenRefused.Play(Object(), Distance);
}

}  // namespace omnira
