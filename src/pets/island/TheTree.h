#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The palm, which grows with the house that it carries.
class TheTree final : public Manager<TheTree> {
 public:
  Ref<SceneObject> Crown;
  std::vector<Ref<SceneObject>> SegmentPool;  // of the trunk, from the ground up

  void SetHeight(int segments);
};

}  // namespace omnira
