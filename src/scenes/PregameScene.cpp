#include "scenes/PregameScene.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "events/AdManager.h"
#include "foundation/Constants.h"
#include "scenes/IslandBackdrop.h"
#include "shell/DeviceDialogs.h"
#include "shell/PregameController.h"

namespace omnira {

void BuildPregameScene() {
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  SceneObject::Create("AdManager").Add<AdManager>();
  BuildIslandBackdrop();
  Layouts::Make<PregameController>(&Canvas::Create("Pregame", Constants::ScreenSize).Object());
  DeviceDialogs::Create();
}

}  // namespace omnira
