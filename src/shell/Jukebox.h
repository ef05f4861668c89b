#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Plays the game's sounds and music by name.
class Jukebox : public Manager<Jukebox> {
 public:
  void Init() { NotBuilt("Jukebox::Init"); }
};

}  // namespace omnira
