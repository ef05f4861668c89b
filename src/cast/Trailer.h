#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The trail behind a finger that collects whatever it touches.
class Trailer : public Manager<Trailer> {
 public:
  void BeginTrailing() { NotBuilt("Trailer::BeginTrailing"); }
  void CheckCollisions() { NotBuilt("Trailer::CheckCollisions"); }
  void EndTrail() { NotBuilt("Trailer::EndTrail"); }
};

}  // namespace omnira
