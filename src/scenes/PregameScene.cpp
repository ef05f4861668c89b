/*
 * Builds what is seen before the game proper: the main scene's home view of the island, with the
 * PregameController's layout on a canvas, an AdManager and the device dialogs.
 */
#include "scenes/PregameScene.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "scenes/IslandBackdrop.h"
#include "session/start/PregameController.h"
#include "shell/ads/AdManager.h"
#include "shell/dialogs/DeviceDialogs.h"

namespace omnira {

void BuildPregameScene() {
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  SceneObject::Create("AdManager").Add<AdManager>();
  BuildIslandBackdrop();
  Layouts::Make<PregameController>(&Canvas::Create("Pregame", Constants::ScreenSize).Object());
  DeviceDialogs::Create();
}

}  // namespace omnira
