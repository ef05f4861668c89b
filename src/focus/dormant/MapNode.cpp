/*
 * Gives a map node its printable ID, finds its link to a neighbour and rolls its wreck.
 */
#include "focus/dormant/MapNode.h"

#include "columns/records/WreckController.h"
#include "foundation/Texts.h"

namespace omnira {

std::string MapNode::GetID() const {
  // Node 7 in column -1, row 3 reads "mn7{-1,3}".
  return "mn" + PlainText(id) + "{" + PlainText(Xpos) + "," + PlainText(YPos) + "}";
}

// Compares addresses, so a copy of a neighbour gives null.
std::shared_ptr<NeighbourConnection> MapNode::GetConnection(const MapNode& other) const {
  for (const auto& [neighbour, connection] : Neighbours)
    if (neighbour == &other) return connection;
  return nullptr;
}

void MapNode::RollNodeIdentity(int depth) {
  NodeID = WreckController::Get()->RollNodeIdentity(depth, false, false);
}

}  // namespace omnira
