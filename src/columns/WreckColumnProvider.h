#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Chooses the column of wrecks that the next cast goes down: the main one or that of a treasure map.
class WreckColumnProvider : public Manager<WreckColumnProvider> {
 public:
  void SyncUp() { NotBuilt("WreckColumnProvider::SyncUp"); }
  void NotifyReturnHome() { NotBuilt("WreckColumnProvider::NotifyReturnHome"); }
};

}  // namespace omnira
