#pragma once

#include <vector>

#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// Colours one above the other that reach from one side of the window to the other, however far the camera
// looks: the air, the open sea, a swell. Its upper edge may roll by like waves.
class Band final : public Drawable {
 public:
  struct Shade {
    float Depth;  // below the upper edge, in world units
    engine::Color Color;
  };
  using Shades = std::vector<Shade>;
  struct Swell {
    float Height = 0, Length = 1, Speed = 0;  // in world units, and a second
  };

  Band(Sorting place, Shades shades) : place_(place), shades_(std::move(shades)) {}

  Swell Waves;

  Sorting Standing() const override { return place_; }
  void Draw(Painter& painter, const DrawPlace& place) override;

 private:
  float EdgeAt(float x) const;

  Sorting place_;
  Shades shades_;  // from above
};

}  // namespace omnira
