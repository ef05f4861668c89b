#pragma once

#include <map>
#include <memory>

#include "engine/scene/Manager.h"
#include "focus/dormant/MapNodeViz.h"
#include "foundation/dormant/IntVector2.h"

namespace omnira {

// A lattice of wrecks, five columns wide, that grows downwards from its root while the fog lifts. Nothing of
// it is saved.
class WorldMap final : public Manager<WorldMap> {
 public:
  static constexpr float CellWidth = 120, CellHeight = 220;

  // By column, then by row.
  std::map<int, std::map<int, std::shared_ptr<MapNode>>> Nodes;
  std::map<const MapNode*, Ref<MapNodeViz>> LiveVisualisations;
  Widget<SceneObject> NodeParent{this, "NodeParent"};

  void DoInitialInitIfRequired();
  std::shared_ptr<MapNode> PerhapsGenerateCell(int x, int depth);
  // Lifts the fog three links far, making the nodes that it needs.
  void GenerateNeighbourTree(MapNode& center);
  // For the nodes that have no view yet.
  void CreateVirtualizedVisualization();
  // The player has come this far.
  void TeeTee(MapNode& observing);

  static IntVector2 GetLocation(const MapNode& home, ConnectionDirection direction);
  std::shared_ptr<MapNode> TryGetNode(int x, int y) const;
  std::shared_ptr<MapNode> TryGetNode(const MapNode& home, ConnectionDirection direction) const;
  std::shared_ptr<MapNode> GetRootNode() const { return TryGetNode(0, 0); }

  void SetYWindowPosition(int depth);
  void ScrollWindowTo(int depth);

 private:
  void LiftFog(MapNode& node, std::size_t ring);
  void CreateNeighboursOrFindExistingOnes(MapNode& home);
  void CreateVisObserving(const std::shared_ptr<MapNode>& node);
  void DrawLink(const MapNode& from, const MapNode& to);

  Widget<SceneObject> Links{this, "Links"}, Views{this, "Views"};
};

}  // namespace omnira
