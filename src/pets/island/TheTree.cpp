/*
 * Shows as many trunk segments as asked for and moves the crown to their top.
 */
#include "pets/island/TheTree.h"

#include <array>

#include "engine/scene/SceneObject.h"

namespace omnira {

void TheTree::SetHeight(int segments) {
  constexpr std::array<Vec2, 3> CrownPlaces{{{0.27f, 4.71f}, {-0.05f, 6.64f}, {-0.29f, 8.22f}}};
  for (int i = 0; const Ref<SceneObject>& segment : SegmentPool) segment->SetActive(i++ < segments);
  // Two segments put the crown at height 6.64; outside 1 to 3 it stays where it was.
  if (segments >= 1 && segments <= int(CrownPlaces.size()))
    Crown->SetLocalPosition(CrownPlaces[std::size_t(segments - 1)]);
}

}  // namespace omnira
