/*
 * Draws a stack of colours as one mesh across the window's width. Draw takes the window back into
 * the object's own space, sets up a column of vertices at each step and joins neighbouring columns
 * with triangles, while EdgeAt gives the height of each column.
 */
#include "scenes/Band.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Painter.h"
#include "shell/juice/SpriteLocator.h"

namespace omnira {
namespace {

constexpr float ColumnPixels = 16;
// Over which the upper edge fades, so that it is smooth.
constexpr float EdgePixels = 1.5f;

}  // namespace

// A long wave carries a short one that runs a little faster.
float Band::EdgeAt(float x) const {
  // Wrapped each hour before it becomes a float, so that the waves don't turn jerky as the number
  // grows.
  const float time = float(std::fmod(Time::SinceSceneLoad(), 3600)) * Waves.Speed;
  const float wave = std::sin((x - time) * 2 * Pi / Waves.Length);
  const float ripple = std::sin((x - time * 1.6f) * 2 * Pi / (Waves.Length * 0.37f) + 1);
  // The weights add up to 1, so the edge stays within Height above and below.
  return Waves.Height * (0.75f * wave + 0.25f * ripple);
}

void Band::Draw(Painter& painter, const DrawPlace& place) {
  static const Picture& white = SpriteLocator::GetSpriteByName("WhitePixel");
  const Affine fromWindow = place.ToWindow.Inverse();
  const Vec2 window = painter.WindowSize();
  const float unitsPerPixel = fromWindow.D;
  // A flat edge needs a single column; a rolling one in a window 1920 wide gets 120.
  const int columns = Waves.Height == 0 ? 1 : int(std::ceil(window.X / ColumnPixels));

  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> corners;
  // One row more than there are shades, for the transparent upper rim. At least one shade is
  // required, since front() is read below.
  const auto rows = std::uint16_t(shades_.size() + 1);
  for (int column = 0; column <= columns; ++column) {
    const float x = fromWindow.Apply({window.X * float(column) / float(columns), 0}).X;
    const float edge = EdgeAt(x);
    const auto add = [&](float y, engine::Color color) {
      color.A *= place.Alpha;
      vertices.push_back({place.ToWindow.Apply({x, y}), white.Texels.Center(), color});
    };
    add(edge + EdgePixels * unitsPerPixel, shades_.front().Color.WithAlpha(0));
    for (const Shade& shade : shades_) add(edge - shade.Depth, shade.Color);
    if (column == 0) continue;
    // With three shades there are four rows, so column 1 joins vertices 4 to 7 with 0 to 3.
    const auto right = std::uint16_t(column * rows), left = std::uint16_t(right - rows);
    for (std::uint16_t row = 1; row < rows; ++row) {
      const auto above = std::uint16_t(row - 1);
      for (const int corner :
           {left + above, right + above, right + row, left + above, right + row, left + row}) {
        corners.push_back(std::uint16_t(corner));
      }
    }
  }
  painter.Draw(white.Page, Blend::Normal, vertices, corners);
}

}  // namespace omnira
