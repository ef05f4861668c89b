/*
 * Switches a screen's own presses on and off, finds places on it for hidden things, and passes on
 * the wish to close it. Both switches tell DoubleTapShield, so that it hears of a change whichever
 * way it goes.
 */
#include "shell/screens/qzCanvas.h"

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/input/DoubleTapShield.h"
#include "shell/screens/ICloseable.h"

namespace omnira {

void qzCanvas::TakePresses() const {
  auto& group = Object().Get<CanvasGroup>();
  group.CatchesRays = group.Interactable = true;
  DoubleTapShield::NotifyScreensChanged();
}

void qzCanvas::LetPressesThrough() const {
  auto& group = Object().Get<CanvasGroup>();
  group.CatchesRays = group.Interactable = false;
  DoubleTapShield::NotifyScreensChanged();
}

const Rectangle* qzCanvas::GetPositionForHidden(int requested) const {
  std::vector<const Rectangle*> spots;
  for (const auto& child : Object().Children()) {
    // Direct children alone are searched, and their order decides the turn.
    if (child->Name == "SecretPosition") spots.push_back(child->Find<Rectangle>());
  }
  // With three spots, request 4 gives the one at index 1. The check for none also keeps the
  // remainder from dividing by zero.
  return spots.empty() ? nullptr : spots[std::size_t(requested) % spots.size()];
}

void qzCanvas::MaybeEscapeClose() const {
  if (auto* closeable = Object().Find<ICloseable>()) closeable->CloseRequest();
}

}  // namespace omnira
