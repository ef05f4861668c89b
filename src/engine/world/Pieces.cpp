/*
 * Cuts a picture into rectangles and passes them to Quads. AddWithBorder and AddTiles split their
 * box into pieces, and each of these goes through Add, which trims it to the shown area and moves
 * the texels along with the trimmed edges.
 */
#include "engine/world/Pieces.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/world/Quads.h"

namespace engine {
namespace {

using Cuts = std::array<float, 4>;

// Where a length is cut so that both ends keep their size as long as there is room.
Cuts Cut(float from, float to, float first, float last) {
  // Ends that don't fit shrink in proportion: 30 and 10 in a length of 20 are halved, both inner
  // cuts fall on 15 and the middle is empty.
  const float kept = first + last > to - from ? (to - from) / (first + last) : 1;
  return {from, from + first * kept, to - last * kept, to};
}

}  // namespace

void Pieces::Add(const Rect& box, const Rect& part) {
  const Vec2 size = box.Size();
  const Rect seen{{std::max(box.Min.X, shown_.Min.X), std::max(box.Min.Y, shown_.Min.Y)},
                  {std::min(box.Max.X, shown_.Max.X), std::min(box.Max.Y, shown_.Max.Y)}};
  // Boxes without width or height end here too, which keeps the divisions by the size below from
  // meeting zero.
  if (seen.Min.X >= seen.Max.X || seen.Min.Y >= seen.Max.Y) return;
  const auto texelAt = [&](Vec2 place) {
    const Vec2 way = place - box.Min;
    return TexelAt(picture_, part.Min + part.Size() * Vec2{way.X / size.X, way.Y / size.Y});
  };
  const Vec2 low = texelAt(seen.Min), high = texelAt(seen.Max);
  // Texels run downwards, so the upper edge of the box supplies the smaller Y.
  quads_.Add(picture_.Page, {{low.X, high.Y}, {high.X, low.Y}}, seen, tint_);
}

void Pieces::AddWithBorder(const Rect& box) {
  if (!picture_.HasBorder()) return Add(box);
  const auto& [left, bottom, right, top] = picture_.Border;
  const Vec2 size = picture_.Size;
  const Cuts x = Cut(box.Min.X, box.Max.X, left * unit_, right * unit_);
  const Cuts y = Cut(box.Min.Y, box.Max.Y, bottom * unit_, top * unit_);
  // The same cuts as shares of the picture, so that each of the nine fields pairs with its part.
  const Cuts u = Cut(0, 1, left / size.X, right / size.X), v = Cut(0, 1, bottom / size.Y, top / size.Y);
  for (int column = 0; column < 3; ++column) {
    for (int row = 0; row < 3; ++row) {
      Add({{x[column], y[row]}, {x[column + 1], y[row + 1]}},
          {{u[column], v[row]}, {u[column + 1], v[row + 1]}});
    }
  }
}

void Pieces::AddTiles(const Rect& box, const Rect& tiles) {
  const Vec2 count = tiles.Size();
  if (count.X <= 0 || count.Y <= 0) return;
  const Vec2 tile = box.Size() * Vec2{1 / count.X, 1 / count.Y};
  // Tiles from 0.5 to 2.5 lay columns 0, 1 and 2, the first starting half a tile before the box.
  // The ends are laid whole, and only the shown area trims them.
  for (float column = std::floor(tiles.Min.X); column < tiles.Max.X; ++column) {
    for (float row = std::floor(tiles.Min.Y); row < tiles.Max.Y; ++row) {
      const Vec2 corner = box.Min + (Vec2{column, row} - tiles.Min) * tile;
      Add({corner, corner + tile});
    }
  }
}

Rect Pieces::WithShapeOf(const Picture& picture, const Rect& box) {
  const Vec2 room = box.Size();
  // The tighter side decides: 100 by 50 in a room of 200 by 200 grows twofold, to 200 by 100.
  const Vec2 half = picture.Size * (std::min(room.X / picture.Size.X, room.Y / picture.Size.Y) / 2);
  return {box.Center() - half, box.Center() + half};
}

Vec2 Pieces::TexelAt(const Picture& picture, Vec2 share) {
  return {Lerp(picture.Texels.Min.X, picture.Texels.Max.X, share.X),
          Lerp(picture.Texels.Max.Y, picture.Texels.Min.Y, share.Y)};
}

}  // namespace engine
