/*
 * Holds what `FloatKeeper` decides about a float and applies it when that is drawn. Activation
 * resets the state, remembers the open screens and joins the shared list; the keeper then sets the
 * flags, the berth and the correction that `Shape` uses.
 */
#include "shell/screens/Floating.h"

#include <algorithm>

#include "engine/tween/Tween.h"
#include "engine/world/Pictures.h"
#include "shell/juice/Pulse.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

std::vector<Ref<Floating>>& Floating::All() {
  static std::vector<Ref<Floating>> all;
  return all;
}

bool Floating::IsPassingBy(const SceneObject& widget) {
  const bool isOnItsWay = !widget.Children().empty() && tween::Running(&widget) && !Pulse::IsOn(widget);
  return isOnItsWay && !widget.Find<Floating>() && !widget.FindBelow<qzCanvasManager>();
}

bool Floating::Covers(const Image& sheet, const DrawScope& scope) {
  constexpr float Shade = 0.6f;
  // Both alphas count: a sheet of 0.8 in a scope of 0.7 comes to 0.56 and doesn't cover.
  return sheet.Alpha() * scope.Alpha > Shade && (!sheet.Picture() || sheet.Picture()->HasBorder());
}

void Floating::OnActivated() {
  if (const auto& screens = qzCanvasManager::Get()) screensBefore_ = screens->CanvasStack;
  GoUnder();
  // Also clears out floats that are gone, and keeps a reactivated one from being listed twice.
  std::erase_if(All(), [this](const Ref<Floating>& other) { return !other || other == this; });
  All().push_back(this);
}

void Floating::GoUnder() {
  hasAppeared_ = isReplaced_ = hasBerth_ = false;
  correction_ = {};
}

void Floating::Shape(DrawScope& scope) {
  // Hidden by the scope alone, so its object stays active and its tweens can go on.
  if (!IsSeen()) scope.Alpha = 0;
  scope.ToWindow = correction_ * scope.ToWindow;
}

bool Floating::MakesWay() const {
  const auto& screens = qzCanvasManager::Get();
  if (!screens || !screens->IsLive()) return false;
  const Ref<qzCanvas>& front = screens->CanvasStack.back();
  // Only the front screen is asked, and one that was open at activation, or that holds the float,
  // doesn't hide it.
  return !Object().IsBelow(front->Object()) &&
         std::ranges::find(screensBefore_, front) == screensBefore_.end();
}

}  // namespace omnira
