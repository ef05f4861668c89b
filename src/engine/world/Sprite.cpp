/*
 * Draws a picture at one or more spots of an object's space, whole, stretched by its border or
 * tiled, and can let a band of light run across it. Draw lays out a box for each spot, fills it
 * through Pieces and Quads, and hands the same box to DrawGleam once the quads are finished, so
 * the light lies over the picture.
 */
#include "engine/world/Sprite.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Painter.h"
#include "engine/world/Pieces.h"
#include "engine/world/Quads.h"
#include "engine/world/View.h"

namespace engine {
namespace {

constexpr float Unit = 1 / View::UnitsPerWorldUnit;

// In parts of the sprite's width.
constexpr float GleamWidth = 0.5f, GleamSlant = 0.3f;
constexpr float GleamSeconds = 0.7f, GleamPause = 1.8f;

}  // namespace

void Sprite::SetPicture(std::string_view name) {
  picture_ = &Pictures::Get(name);
}

Vec2 Sprite::Size() const {
  if (size_) return *size_;
  return picture_ ? picture_->Size * Unit : Vec2();
}

void Sprite::Draw(Painter& painter, const DrawPlace& place) {
  if (!picture_ || color_.A * place.Alpha <= 0) return;
  // The box is shifted so that the pivot falls on the spot: a size of 2 by 4 with a pivot of (0.5,
  // 0) begins at (-1, 0).
  const Vec2 size = Size(), corner = size * picture_->Pivot * -1;
  for (const Vec2 spot : Spots) {
    Rect box{spot + corner, spot + corner + size};
    if (!Stretches && !Repeats && !picture_->HasBorder()) box = Pieces::WithShapeOf(*picture_, box);
    Quads quads(painter, place);
    Pieces pieces(quads, *picture_, box, color_, Unit);
    if (Repeats) {
      const Vec2 own = picture_->Size * Unit;
      // The second rectangle counts in pictures: a size three pictures wide and one high runs from
      // 0 to 3 and from 0 to 1.
      pieces.AddTiles(box, {{0, 0}, {size.X / own.X, size.Y / own.Y}});
    } else {
      pieces.AddWithBorder(box);
    }
    quads.Finish();
    if (Shines) DrawGleam(painter, place, box);
  }
}

// The picture is added to itself within a slanted band that is brightest in its middle. What lies further to
// the right gleams later.
void Sprite::DrawGleam(Painter& painter, const DrawPlace& place, const Rect& box) const {
  const double seconds = Time::SinceSceneLoad() - Object().Position().X * 0.15;
  const double round = GleamSeconds + GleamPause;
  // A round lasts 2.5 seconds, and the gleam takes the first 0.7 of it. At 2.85 seconds, 0.35 are
  // left after the whole round, so progress is 0.5.
  const float progress = float(seconds - std::floor(seconds / round) * round) / GleamSeconds;
  if (progress >= 1) return;
  const float from = Lerp(-GleamWidth - GleamSlant, 1, progress);

  std::array<Vertex, 6> vertices;
  for (int i = 0; i < 6; ++i) {
    const bool above = i % 2;
    // Three pairs of corners, a quarter of the width apart, with the upper ones moved by the
    // slant. At progress 0 the band's foremost corner is at -0.8 + 0.5 + 0.3 = 0, still outside;
    // the clamp holds the rest within the box.
    const Vec2 share{std::clamp(from + float(i / 2) * GleamWidth / 2 + (above ? GleamSlant : 0), 0.0f, 1.0f),
                     above ? 1.0f : 0.0f};
    const float alpha = i / 2 == 1 ? color_.A * place.Alpha : 0;
    vertices[i] = {place.ToWindow.Apply(box.Min + box.Size() * share), Pieces::TexelAt(*picture_, share),
                   engine::Color().WithAlpha(alpha)};
  }
  constexpr std::array<std::uint16_t, 12> Corners = {0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4};
  for (int times = 0; times < 2; ++times) painter.Draw(picture_->Page, Blend::Add, vertices, Corners);
}

std::unique_ptr<Component> Sprite::CopyOfLooks() const {
  return std::make_unique<Sprite>(*this);
}

}  // namespace engine
