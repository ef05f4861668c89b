#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "focus/records/TreasureMap.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Another way to cast, with a ghost that runs ahead of the hook.
class ThirdReeler : public Manager<ThirdReeler> {
 public:
  void SetMapTarget(const std::shared_ptr<TreasureMap>& /*map*/) { NotBuilt("ThirdReeler::SetMapTarget"); }
};

}  // namespace omnira
