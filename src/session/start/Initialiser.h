#pragma once

#include "engine/device/Http.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Brings the main scene to life, in the one order that every manager relies on.
class Initialiser : public Manager<Initialiser> {
 public:
  // Between the creation of the scene's objects and their first run.
  void StartUp();
  // Asks whether there are gifts for this player.
  void MaybeGrant();

 private:
  void StartInOrder();
  void ApplyGrants(HttpAnswer answer);
};

}  // namespace omnira
