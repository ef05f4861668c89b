#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// A `RankTrack` that stands in the world.
class SpriteRankTrack final : public Component {
 public:
  std::vector<Ref<Sprite>> TrackRenderers;
  std::string LitSprite = "UpgradePipLit";

  void SetAmount(int amount, int get);
};

}  // namespace omnira
