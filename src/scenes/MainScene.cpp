#include "scenes/MainScene.h"

#include "cast/CastButton.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/LayoutClass.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "missions/MessageController.h"
#include "prestige/PrestigeButton.h"
#include "scenes/IslandBackdrop.h"
#include "shell/DeviceDialogs.h"
#include "shell/InputManager.h"
#include "upgrades/ShopController.h"

namespace omnira {

namespace {

// The managers that live on their own widgets.
void KnowClassesOfLayouts() {
  LayoutClass::Know<CastButton>();
  LayoutClass::Know<InputManager>();
  LayoutClass::Know<MessageController>();
  LayoutClass::Know<PrestigeButton>();
  LayoutClass::Know<ShopController>();
}

}  // namespace

void BuildMainScene() {
  KnowClassesOfLayouts();
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  BuildIslandBackdrop();
  DeviceDialogs::Create();
}

}  // namespace omnira
