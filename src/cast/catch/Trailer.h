#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "engine/world/Collider.h"
#include "engine/world/Particles.h"
#include "engine/world/Trail.h"
#include "foundation/Prelude.h"

namespace omnira {

// The trail behind a finger that collects whatever it touches.
class Trailer final : public Manager<Trailer> {
 public:
  void BeginTrailing();
  // Once a frame, while the finger is down.
  void CheckCollisions();
  void EndTrail();

  void OnCreated() override;

 private:
  void UpdateToMousePosition();

  Ref<engine::Collider> Head;
  Ref<Particles> HinterParticles;
  Ref<Trail> HappyTrails;
  std::vector<engine::Collider*> TrailContacts;  // kept, so that no frame makes its own
};

}  // namespace omnira
