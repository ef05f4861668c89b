#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

struct PetTemplate;

// A bubble that a pet blows, with an item in it. It drifts up until it is tapped.
class ItemBubble final : public Component {
 public:
  static constexpr const char* BubbleFrenzyBuffIdentifier = "Bubble Frenzy";

  static void Spawn(const PetTemplate& spawner, Vec3 place);
};

}  // namespace omnira
