#pragma once

#include <string_view>
#include <vector>

#include "engine/world/Drawable.h"
#include "engine/world/Pictures.h"
#include "foundation/Prelude.h"

namespace omnira {

// Pictures that pass by without end, however far the camera looks: clouds, far islands, glints on the water.
// They are spread about a line through the object.
class Flock final : public Drawable {
 public:
  using Names = std::vector<std::string_view>;
  struct Manner {
    float Apart = 4;    // on average, in world units
    float Above = 0;    // up to so far above and below the line
    Vec2 Sizes{1, 1};   // smallest and largest, in parts of the picture's own
    float Speed = 0;    // to the right, in world units a second
    float Twinkle = 0;  // times a second that each appears; 0 is always there
    float Follows = 0;  // how much of the camera's way it goes along; far things nearly all of it
  };

  Flock(Sorting place, const Names& pictures, const Manner& manner);

  void SetColor(engine::Color color) { color_ = color; }

  Sorting Standing() const override { return place_; }
  void Draw(Painter& painter, const DrawPlace& place) override;

 private:
  Sorting place_;
  std::vector<const Picture*> pictures_;
  Manner manner_;
  engine::Color color_;
};

}  // namespace omnira
