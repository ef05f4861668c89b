#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The launcher shop's place on the home view: its button and the banked gold.
class ShopController : public Manager<ShopController> {
 public:
  void Init() { NotBuilt("ShopController::Init"); }
};

}  // namespace omnira
