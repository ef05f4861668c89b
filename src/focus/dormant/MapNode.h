#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

namespace omnira {

struct AugmentedWreckTemplate;
struct MapNode;

// How far the fog has lifted.
enum class NodeVisibilityClass : int {
  Invalid = -1,
  Hidden = 10,
  NeighbourHinted = 25,
  Smoked = 50,
  FullRevealed = 100
};

enum class ConnectionDirection : int { TopRight, Right, BottomRight, BottomLeft, Left, TopLeft };

// A way between two nodes, from the one that looked for its neighbours.
struct NeighbourConnection {
  MapNode *AlphaNode, *OmegaNode;
};

// A wreck on the `WorldMap`, which owns all nodes.
struct MapNode {
  int id = 0;
  int Xpos = 0, YPos = 0;  // rows count downwards
  NodeVisibilityClass VisibilityClass{};
  bool GeneratedNeighbours = false;
  const AugmentedWreckTemplate* NodeID = nullptr;
  // Both ends share their connection.
  std::vector<std::pair<MapNode*, std::shared_ptr<NeighbourConnection>>> Neighbours;

  std::string GetID() const;
  std::shared_ptr<NeighbourConnection> GetConnection(const MapNode& other) const;
  void BecomeAtLeast(NodeVisibilityClass visibility) {
    VisibilityClass = std::max(VisibilityClass, visibility);
  }
  void RollNodeIdentity(int depth);
};

}  // namespace omnira
