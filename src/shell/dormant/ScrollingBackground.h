#pragma once

#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// A tiled picture that seems to scroll: it grows by a tile, and snaps back.
class ScrollingBackground final : public Component {
 public:
  Ref<Sprite> TiledSprite;
  float modulo = 1, baseAmount = 0, ScrollRate = 0, ySize = 0;

  void OnStep() override;
};

}  // namespace omnira
