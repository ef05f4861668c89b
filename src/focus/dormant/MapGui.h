#pragma once

#include <memory>

#include "engine/routine/Routine.h"
#include "focus/dormant/WorldMap.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Shows the map of nodes and lets the player select one. No cast goes by it yet.
class MapGui final : public Screen<MapGui> {
 public:
  Widget<WorldMap> TheMap{this, "WorldMap"};
  std::shared_ptr<MapNode> CurrentlySelectedNode;

  void Open();
  void NodeSelected(std::shared_ptr<MapNode> node);
  std::shared_ptr<MapNode> GenerateFakeMapNode() const { return TheMap->GetRootNode(); }

 private:
  Routine OpenWithEffects();

  Widget<SceneObject> NodeSelector{this, "NodeSelector"};
};

}  // namespace omnira
