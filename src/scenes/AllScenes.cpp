/*
 * Hands the engine the order of the drawing layers, then a builder for each scene under the name
 * it is known by. The main scene alone also brings a function, which calls StartUp on the
 * Initialiser.
 */
#include "scenes/AllScenes.h"

#include "engine/scene/Scenes.h"
#include "engine/world/Sorting.h"
#include "foundation/Prelude.h"
#include "foundation/WorldOrder.h"
#include "scenes/BetaScene.h"
#include "scenes/MainScene.h"
#include "scenes/PregameScene.h"
#include "scenes/TakeoffScene.h"
#include "scenes/WidgetSheet.h"
#include "session/start/Initialiser.h"

namespace omnira {

void RegisterAllScenes() {
  Sorting::ArrangeLayers({std::begin(Layers::All), std::end(Layers::All)});
  Scenes::Register("PregameScene", BuildPregameScene);
  Scenes::Register("TakeoffScene", BuildTakeoffScene);
  Scenes::Register("BetaScene", BuildBetaScene);
  Scenes::Register("MainScene", BuildMainScene, [] { Initialiser::Get()->StartUp(); });
  Scenes::Register("WidgetSheet", BuildWidgetSheet);
}

}  // namespace omnira
