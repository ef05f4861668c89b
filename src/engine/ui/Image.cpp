#include "engine/ui/Image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/world/Painter.h"
#include "engine/world/Quads.h"

namespace engine {
namespace {

constexpr Rect OnePicture{{0, 0}, {1, 1}};

using Cuts = std::array<float, 4>;

// Where a length is cut so that both ends keep their size as long as there is room.
Cuts Cut(float from, float to, float first, float last) {
  const float kept = first + last > to - from ? (to - from) / (first + last) : 1;
  return {from, from + first * kept, to - last * kept, to};
}

Vec2 TexelAt(const Picture& picture, Vec2 share) {
  return {Lerp(picture.Texels.Min.X, picture.Texels.Max.X, share.X),
          Lerp(picture.Texels.Max.Y, picture.Texels.Min.Y, share.Y)};
}

// Lays pieces of a picture side by side and leaves out what isn't shown.
class Pieces {
 public:
  Pieces(Quads& quads, const Picture& picture, const Rect& shown, Color tint)
      : quads_(quads), picture_(picture), shown_(shown), tint_(tint) {}

  // `part` is the piece of the picture, in shares from its lower left corner.
  void Add(const Rect& box, const Rect& part) {
    const Vec2 size = box.Size();
    const Rect seen{{std::max(box.Min.X, shown_.Min.X), std::max(box.Min.Y, shown_.Min.Y)},
                    {std::min(box.Max.X, shown_.Max.X), std::min(box.Max.Y, shown_.Max.Y)}};
    if (seen.Min.X >= seen.Max.X || seen.Min.Y >= seen.Max.Y) return;
    const auto texelAt = [&](Vec2 place) {
      const Vec2 way = place - box.Min;
      return TexelAt(picture_, part.Min + part.Size() * Vec2{way.X / size.X, way.Y / size.Y});
    };
    const Vec2 low = texelAt(seen.Min), high = texelAt(seen.Max);
    quads_.Add(picture_.Page, {{low.X, high.Y}, {high.X, low.Y}}, seen, tint_);
  }

  void AddWithBorder(const Rect& box) {
    const auto& [left, bottom, right, top] = picture_.Border;
    const Vec2 size = picture_.Size;
    const Cuts x = Cut(box.Min.X, box.Max.X, left, right), y = Cut(box.Min.Y, box.Max.Y, bottom, top);
    const Cuts u = Cut(0, 1, left / size.X, right / size.X), v = Cut(0, 1, bottom / size.Y, top / size.Y);
    for (int column = 0; column < 3; ++column) {
      for (int row = 0; row < 3; ++row) {
        Add({{x[column], y[row]}, {x[column + 1], y[row + 1]}},
            {{u[column], v[row]}, {u[column + 1], v[row + 1]}});
      }
    }
  }

  void AddTiles(const Rect& box, const Rect& tiles) {
    const Vec2 count = tiles.Size();
    if (count.X <= 0 || count.Y <= 0) return;
    const Vec2 tile = box.Size() * Vec2{1 / count.X, 1 / count.Y};
    for (float column = std::floor(tiles.Min.X); column < tiles.Max.X; ++column) {
      for (float row = std::floor(tiles.Min.Y); row < tiles.Max.Y; ++row) {
        const Vec2 corner = box.Min + (Vec2{column, row} - tiles.Min) * tile;
        Add({corner, corner + tile}, OnePicture);
      }
    }
  }

 private:
  Quads& quads_;
  const Picture& picture_;
  Rect shown_;
  Color tint_;
};

Rect WithShapeOf(const Picture& picture, const Rect& box) {
  const Vec2 room = box.Size();
  const Vec2 half = picture.Size * (std::min(room.X / picture.Size.X, room.Y / picture.Size.Y) / 2);
  return {box.Center() - half, box.Center() + half};
}

}  // namespace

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
  const bool hasBorder = std::ranges::any_of(picture.Border, [](float side) { return side > 0; });
  Rect box = Frame().Box();
  if (&picture != &white && !hasBorder && !Stretches && Tiles == OnePicture) box = WithShapeOf(picture, box);

  if (Fills == Fill::Clockwise || Fills == Fill::CounterClockwise) {
    return DrawRound(painter, place, picture, box);
  }
  Quads quads(painter, place);
  Pieces pieces(quads, picture, Filled(box), Color());
  if (Tiles != OnePicture) return pieces.AddTiles(box, Tiles);
  hasBorder ? pieces.AddWithBorder(box) : pieces.Add(box, OnePicture);
}

Rect Image::Filled(Rect box) const {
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
    vertices.push_back({place.ToWindow.Apply(box.Min + box.Size() * share), TexelAt(picture, share), tint});
  };
  const auto addRim = [&](float degrees) {
    const Vec2 way{side * std::sin(degrees / DegreesPerRadian), std::cos(degrees / DegreesPerRadian)};
    add(Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.X), std::abs(way.Y))));
  };
  add({0.5f, 0.5f});
  addRim(0);
  for (float corner = 45; corner < end; corner += 90) addRim(corner);
  addRim(end);
  for (std::uint16_t i = 2; i < vertices.size(); ++i) {
    corners.insert(corners.end(), {0, std::uint16_t(i - 1), i});
  }
  painter.Draw(picture.Page, Blend::Normal, vertices, corners);
}

std::unique_ptr<Component> Image::CopyOfLooks() const {
  auto copy = std::make_unique<Image>();
  copy->SetColor(Color());
  copy->Stretches = Stretches;
  copy->Fills = Fills;
  copy->Tiles = Tiles;
  copy->picture_ = picture_;
  copy->fillAmount_ = fillAmount_;
  return copy;
}

}  // namespace engine
