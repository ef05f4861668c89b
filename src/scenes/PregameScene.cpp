#include "scenes/PregameScene.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "events/ads/AdManager.h"
#include "foundation/Constants.h"
#include "scenes/IslandBackdrop.h"
#include "shell/dialogs/DeviceDialogs.h"
#include "shell/start/PregameController.h"

namespace omnira {

void BuildPregameScene() {
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  SceneObject::Create("AdManager").Add<AdManager>();
  BuildIslandBackdrop();
  Layouts::Make<PregameController>(&Canvas::Create("Pregame", Constants::ScreenSize).Object());
  DeviceDialogs::Create();
}

}  // namespace omnira
