#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/world/Drawable.h"

namespace engine {

struct Picture;

// A picture in the world, or in a figure below a canvas. It hangs on the picture's pivot.
class Sprite final : public Drawable {
 public:
  Sprite() = default;
  explicit Sprite(std::string_view picture, Sorting place = {}) : Place(place) { SetPicture(picture); }

  Sorting Place;
  // Where it is drawn in its own space. A pair of eyes is one sprite.
  std::vector<Vec2> Spots{{0, 0}};
  // Fills its size instead of keeping the picture's shape.
  bool Stretches = false;
  // Fills its size with pictures of their own size, from the lower left corner.
  bool Repeats = false;
  // Now and then a gleam runs over it.
  bool Shines = false;

  const engine::Picture* Picture() const { return picture_; }
  void SetPicture(const engine::Picture* picture) { picture_ = picture; }
  void SetPicture(std::string_view name);
  // The picture's own, unless it was set.
  Vec2 Size() const;
  void SetSize(Vec2 size) { size_ = size; }
  engine::Color Color() const { return color_; }
  void SetColor(engine::Color color) { color_ = color; }
  float Alpha() const { return color_.A; }
  void SetAlpha(float alpha) { color_.A = alpha; }

  Sorting Standing() const override { return Place; }
  void Draw(Painter& painter, const DrawPlace& place) override;
  std::unique_ptr<Component> CopyOfLooks() const override;

 private:
  void DrawGleam(Painter& painter, const DrawPlace& place, const Rect& box) const;

  const engine::Picture* picture_ = nullptr;
  std::optional<Vec2> size_;
  engine::Color color_;
};

}  // namespace engine
