/*
 * Grows a staggered lattice of nodes downwards and keeps a view for each. TeeTee reveals a node,
 * LiftFog walks three links out from it, making missing nodes and raising their visibility, and
 * then views are made for nodes without one. Nodes owns the nodes by column and row, while
 * LiveVisualisations finds a view by the node's address.
 */
#include "focus/dormant/WorldMap.h"

#include <cmath>
#include <utility>

#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Rectangle.h"

namespace omnira {
namespace {

// From the nearest ring on.
constexpr NodeVisibilityClass Rings[] = {NodeVisibilityClass::Smoked, NodeVisibilityClass::NeighbourHinted,
                                         NodeVisibilityClass::Hidden};

Vec2 PlaceOf(const MapNode& node) {
  // Column 1, row 2 lies at (120, -340): a higher row is further down.
  return {WorldMap::CellWidth * float(node.Xpos), 100 - WorldMap::CellHeight * float(node.YPos)};
}

Vec3 WindowAt(int depth) {
  // Deeper rows move the parent up: row 3 puts it at 540, row -1 at -260.
  return {0, float(depth * 200 - 60)};
}

}  // namespace

void WorldMap::DoInitialInitIfRequired() {
  if (LiveVisualisations.empty()) TeeTee(*PerhapsGenerateCell(0, 0));
}

std::shared_ptr<MapNode> WorldMap::PerhapsGenerateCell(int x, int depth) {
  constexpr int MetresOfEveryRow = 50;
  // Indexing inserts an empty entry, and the reference lets the new node fill it. An existing node
  // comes back as it is, so its identity is rolled once.
  std::shared_ptr<MapNode>& node = Nodes[x][depth];
  if (node) return node;
  node =
      std::make_shared<MapNode>(MapNode{.id = Random::Looks().Range(0, 1'000'000), .Xpos = x, .YPos = depth});
  node->RollNodeIdentity(MetresOfEveryRow);
  return node;
}

void WorldMap::GenerateNeighbourTree(MapNode& center) {
  LiftFog(center, 0);
}

void WorldMap::CreateVirtualizedVisualization() {
  for (const auto& [x, column] : Nodes)
    for (const auto& [row, node] : column)
      if (!LiveVisualisations.contains(node.get())) CreateVisObserving(node);
}

void WorldMap::TeeTee(MapNode& observing) {
  // Fog comes before views, because a view can't colour a node whose visibility is still 0.
  observing.BecomeAtLeast(NodeVisibilityClass::FullRevealed);
  GenerateNeighbourTree(observing);
  CreateVirtualizedVisualization();
}

IntVector2 WorldMap::GetLocation(const MapNode& home, ConnectionDirection direction) {
  // Follows the order of ConnectionDirection. Neighbours in the same row are two columns apart,
  // since rows are staggered.
  constexpr std::pair<int, int> Ways[] = {{1, -1}, {2, 0}, {1, 1}, {-1, 1}, {-2, 0}, {-1, -1}};
  const auto [across, down] = Ways[int(direction)];
  return {home.Xpos + across, home.YPos + down};
}

std::shared_ptr<MapNode> WorldMap::TryGetNode(int x, int y) const {
  const auto column = Nodes.find(x);
  // Looks without `[]`, which would leave empty entries that CreateVirtualizedVisualization would
  // then walk over.
  return column != Nodes.end() && column->second.contains(y) ? column->second.at(y) : nullptr;
}

std::shared_ptr<MapNode> WorldMap::TryGetNode(const MapNode& home, ConnectionDirection direction) const {
  const auto [x, y] = GetLocation(home, direction);
  return TryGetNode(x, y);
}

void WorldMap::SetYWindowPosition(int depth) {
  // A scroll still running would pull the window away again.
  tween::Kill(NodeParent.Get());
  NodeParent->SetLocalPosition(WindowAt(depth));
}

void WorldMap::ScrollWindowTo(int depth) {
  tween::MoveLocalTo(NodeParent.Get(), WindowAt(depth), 1);
}

void WorldMap::LiftFog(MapNode& node, std::size_t ring) {
  if (ring == std::size(Rings)) return;
  CreateNeighboursOrFindExistingOnes(node);
  // Walks a copy, since deeper calls append to the lists of nodes they reach. Links also lead
  // back, but BecomeAtLeast never lowers a node: from the root, row 1 becomes Smoked, row 2
  // NeighbourHinted and row 3 Hidden.
  for (const auto neighbours = node.Neighbours; const auto& [neighbour, connection] : neighbours) {
    neighbour->BecomeAtLeast(Rings[ring]);
    LiftFog(*neighbour, ring + 1);
  }
}

void WorldMap::CreateNeighboursOrFindExistingOnes(MapNode& home) {
  constexpr int OutermostColumn = 2;
  // Once per node, or its links would be doubled.
  if (std::exchange(home.GeneratedNeighbours, true)) return;
  for (const auto direction : {ConnectionDirection::BottomLeft, ConnectionDirection::BottomRight}) {
    const auto [x, y] = GetLocation(home, direction);
    // A node in column 2 has just one child, in column 1.
    if (std::abs(x) > OutermostColumn) continue;
    // May already exist: (0, 2) is a child of both (-1, 1) and (1, 1).
    MapNode& child = *PerhapsGenerateCell(x, y);
    const auto connection = std::make_shared<NeighbourConnection>(NeighbourConnection{&home, &child});
    home.Neighbours.emplace_back(&child, connection);
    child.Neighbours.emplace_back(&home, connection);
    DrawLink(home, child);
  }
}

void WorldMap::CreateVisObserving(const std::shared_ptr<MapNode>& node) {
  auto& view = Layouts::Make<MapNodeViz>(Views.Get());
  view.Object().SetLocalPosition(PlaceOf(*node));
  view.Observing = node;
  LiveVisualisations[node.get()] = &view;
}

void WorldMap::DrawLink(const MapNode& from, const MapNode& to) {
  const Vec2 way = PlaceOf(to) - PlaceOf(from);
  SceneObject& link = Layouts::Make("MapLink", Links.Get());
  link.SetLocalPosition(PlaceOf(from) + way * 0.5f);
  // From (0, 0) to (1, 1) the way is (120, -220), about -61 degrees, with the middle at (60, -10).
  link.SetLocalRotation(std::atan2(way.Y, way.X) * DegreesPerRadian);
}

}  // namespace omnira
