#include "scenes/MainScene.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "scenes/IslandBackdrop.h"
#include "shell/DeviceDialogs.h"

namespace omnira {

void BuildMainScene() {
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  BuildIslandBackdrop();
  DeviceDialogs::Create();
}

}  // namespace omnira
