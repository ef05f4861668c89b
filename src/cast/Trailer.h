#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The trail behind a finger that collects whatever it touches.
class Trailer final : public Manager<Trailer> {
 public:
  void BeginTrailing();
  // Once a frame, while the finger is down.
  void CheckCollisions();
  void EndTrail();
};

}  // namespace omnira
