#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "focus/records/TreasureMap.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Draws treasure maps.
class TreasureMapGenerator : public Manager<TreasureMapGenerator> {
 public:
  std::shared_ptr<TreasureMap> GenerateGoldenMap() {
    return NotBuilt("TreasureMapGenerator::GenerateGoldenMap");
  }
};

}  // namespace omnira
