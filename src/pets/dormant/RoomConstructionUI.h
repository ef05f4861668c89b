#pragma once

#include "foundation/Prelude.h"
#include "pets/dormant/RoomSelectSuperscrollController.h"
#include "pets/treehouse/BuildingObserver.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Lists the blueprints of rooms and builds the chosen one. Only who came from a room's slot may build.
class RoomConstructionUI final : public Screen<RoomConstructionUI> {
 public:
  Widget<RoomSelectSuperscrollController> controller{this, "RoomList"};

  // With the slot that it was opened from, if any.
  void ShowYourselfYouCoward(SceneObject* caller);
  void SetCardStatuses() { controller->CompileData(); }
  void PlayerIsInspecting(const BuildingTemplate& blueprint);

 private:
  Widget<BuildingObserver> TheObserver{this, "BuildingObserver"};
  Ref<SceneObject> SourceViz;
};

}  // namespace omnira
