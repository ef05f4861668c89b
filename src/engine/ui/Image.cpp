/*
 * Draws a picture into its widget's box, in whole or in part. Draw picks the picture and the box,
 * then either lets Pieces lay out quads, with Filled telling how much of the box shows, or sends
 * the round ways to DrawRound, which builds its own triangles.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>

#include "engine/world/Painter.h"
#include "engine/world/Pieces.h"
#include "engine/world/Quads.h"

namespace engine {

void Image::SetPicture(std::string_view name) {
  picture_ = &Pictures::Get(name);
}

void Image::SetFillAmount(float amount) {
  fillAmount_ = std::clamp(amount, 0.0f, 1.0f);
}

void Image::Draw(Painter& painter, const DrawPlace& place) {
  if (Alpha() * place.Alpha <= 0 || (Fills != Fill::Whole && fillAmount_ == 0)) return;
  static const engine::Picture& white = Pictures::Get("WhitePixel");
  const engine::Picture& picture = Instead ? *Instead : picture_ ? *picture_ : white;
  Rect box = Frame().Box();
  // A picture keeps its shape unless it has a border, stretches or is tiled; the white one has no
  // shape worth keeping and fills the box.
  if (&picture != &white && !picture.HasBorder() && !Stretches && Tiles == Pieces::OnePicture) {
    box = Pieces::WithShapeOf(picture, box);
  }

  if (Fills == Fill::Clockwise || Fills == Fill::CounterClockwise) {
    return DrawRound(painter, place, picture, box);
  }
  Quads quads(painter, place);
  Pieces pieces(quads, picture, Filled(box), Color());
  Tiles == Pieces::OnePicture ? pieces.AddWithBorder(box) : pieces.AddTiles(box, Tiles);
}

Rect Image::Filled(Rect box) const {
  // At 0.25 a box 100 wide misses 75: Right takes them off its right edge and leaves the left 25.
  const Vec2 missing = box.Size() * (1 - fillAmount_);
  if (Fills == Fill::Right) box.Max.X -= missing.X;
  if (Fills == Fill::Left) box.Min.X += missing.X;
  if (Fills == Fill::Up) box.Max.Y -= missing.Y;
  if (Fills == Fill::Down) box.Min.Y += missing.Y;
  return box;
}

// A fan around the middle, from the top through the corners to where it is full.
void Image::DrawRound(Painter& painter, const DrawPlace& place, const engine::Picture& picture,
                      const Rect& box) const {
  const float end = fillAmount_ * 360, side = Fills == Fill::Clockwise ? 1 : -1;
  const engine::Color tint = Color().WithAlpha(Alpha() * place.Alpha);
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> corners;
  const auto add = [&](Vec2 share) {
    vertices.push_back(
        {place.ToWindow.Apply(box.Min + box.Size() * share), Pieces::TexelAt(picture, share), tint});
  };
  const auto addRim = [&](float degrees) {
    const Vec2 way{side * std::sin(degrees / DegreesPerRadian), std::cos(degrees / DegreesPerRadian)};
    // Stretches the direction until it meets the edge of the box: at 45 degrees (0.71, 0.71)
    // becomes (0.5, 0.5), the corner.
    add(Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.X), std::abs(way.Y))));
  };
  add({0.5f, 0.5f});
  addRim(0);
  // A quarter has its end at 90, so just the corner at 45 is added and two triangles follow.
  for (float corner = 45; corner < end; corner += 90) addRim(corner);
  addRim(end);
  for (std::uint16_t i = 2; i < vertices.size(); ++i) {
    corners.insert(corners.end(), {0, std::uint16_t(i - 1), i});
  }
  painter.Draw(picture.Page, Blend::Normal, vertices, corners);
}

std::unique_ptr<Component> Image::CopyOfLooks() const {
  auto copy = std::make_unique<Image>(*this);
  copy->CatchesRays = false;
  return copy;
}

}  // namespace engine
