#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActivePullable;

// The pages of the home view: idol, island and caught boxes, side by side.
class WorldPageManager : public Manager<WorldPageManager> {
 public:
  // Makes the pages anew for these boxes, and goes to the last one if asked.
  void Repage(const std::vector<Ref<ActivePullable>>& /*boxes*/, bool /*seekToHead*/,
              ActivePullable* /*departing*/ = nullptr) {
    NotBuilt("WorldPageManager::Repage");
  }
  // While a finger swipes and when it lets go: how far it came, in halves of the window, negative to the
  // left.
  void DragsOccuring(float /*scaledChange*/) { NotBuilt("WorldPageManager::DragsOccuring"); }
  void CompleteDrag(float /*scaledChange*/) { NotBuilt("WorldPageManager::CompleteDrag"); }
};

}  // namespace omnira
