/*
 * Collects rectangles as window vertices and corner numbers until another page, a full batch or
 * the destructor makes Finish draw them. Rectangles are never reordered, so later ones cover
 * earlier ones.
 */
#include "engine/world/Quads.h"

#include <algorithm>
#include <limits>

namespace engine {

void Quads::Add(int page, const Rect& texels, const Rect& box, Color above, Color below, float slant) {
  if (place_.Alpha * std::max(above.A, below.A) <= 0) return;
  constexpr std::size_t Most = std::numeric_limits<std::uint16_t>::max() - 4;
  // Corner numbers have 16 bits, so a batch ends at 65532 vertices, which is 16383 rectangles.
  if (page != page_ || vertices_.size() > Most) Finish();
  page_ = page;
  above.A *= place_.Alpha;
  below.A *= place_.Alpha;
  const auto first = std::uint16_t(vertices_.size());
  // The transform is applied right here, so the caller may change its place between two calls.
  const auto corner = [&](Vec2 place, Vec2 texel, Color tint) {
    return Vertex{place_.ToWindow.Apply(place), texel, tint};
  };
  vertices_.insert(vertices_.end(),
                   {corner({box.Min.X + slant, box.Max.Y}, texels.Min, above),
                    corner({box.Max.X + slant, box.Max.Y}, {texels.Max.X, texels.Min.Y}, above),
                    corner({box.Max.X, box.Min.Y}, texels.Max, below),
                    corner(box.Min, {texels.Min.X, texels.Max.Y}, below)});
  const auto nth = [first](int number) { return std::uint16_t(first + number); };
  corners_.insert(corners_.end(), {nth(0), nth(1), nth(2), nth(0), nth(2), nth(3)});
}

void Quads::Finish() {
  if (!corners_.empty()) painter_.Draw(page_, blend_, vertices_, corners_);
  vertices_.clear();
  corners_.clear();
}

}  // namespace engine
