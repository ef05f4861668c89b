/*
 * Assembles the testers' scene: a camera at the home position, the save manager, the island
 * backdrop, and last the BetaManager layout on a canvas of its own.
 */
#include "scenes/BetaScene.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "scenes/IslandBackdrop.h"
#include "state/saves/BetaManager.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

void BuildBetaScene() {
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition(Constants::HomePosition);
  SceneObject::Create("SaveGameManager").Add<SaveGameManager>();
  BuildIslandBackdrop();
  Layouts::Make<BetaManager>(&Canvas::Create("Beta", Constants::ScreenSize).Object());
}

}  // namespace omnira
