#include "engine/world/Quads.h"

#include <limits>

namespace engine {

void Quads::Add(int page, const Rect& texels, const Rect& box, Color above, Color below, float slant) {
  constexpr std::size_t Most = std::numeric_limits<std::uint16_t>::max() - 4;
  if (page != page_ || vertices_.size() > Most) Finish();
  page_ = page;
  above.A *= place_.Alpha;
  below.A *= place_.Alpha;
  const auto first = std::uint16_t(vertices_.size());
  const auto add = [&](Vec2 place, Vec2 texel, Color tint) {
    vertices_.push_back({place_.ToWindow.Apply(place), texel, tint});
  };
  add({box.Min.X + slant, box.Max.Y}, texels.Min, above);
  add({box.Max.X + slant, box.Max.Y}, {texels.Max.X, texels.Min.Y}, above);
  add({box.Max.X, box.Min.Y}, texels.Max, below);
  add(box.Min, {texels.Min.X, texels.Max.Y}, below);
  for (const int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(std::uint16_t(first + corner));
}

void Quads::Finish() {
  if (!corners_.empty()) painter_.Draw(page_, blend_, vertices_, corners_);
  vertices_.clear();
  corners_.clear();
}

}  // namespace engine
