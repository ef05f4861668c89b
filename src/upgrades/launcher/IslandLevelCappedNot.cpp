/*
 * Shows the notice by handing its CanvasGroup to Notices::LeapOut.
 */
#include "upgrades/launcher/IslandLevelCappedNot.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/dialogs/Notices.h"

namespace omnira {

void IslandLevelCappedNot::Popper() {
  Notices::LeapOut(Object().Get<CanvasGroup>());
}

}  // namespace omnira
