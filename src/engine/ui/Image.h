#pragma once

#include <string_view>

#include "engine/ui/Graphic.h"

namespace engine {

class Quads;
struct Picture;

// Which way an image fills up: to a side, or round from the top.
enum class Fill { Whole, Right, Left, Up, Down, Clockwise, CounterClockwise };

// A picture on a canvas. One that has a border keeps it and stretches in between; any other keeps its shape
// unless told to stretch. Without a picture it is a plain rectangle.
class Image final : public Graphic {
 public:
  bool Stretches = false;
  Fill Fills = Fill::Whole;
  // The part of an endless row of pictures that is seen, counted in pictures.
  Rect Tiles{{0, 0}, {1, 1}};

  // Seen in place of its own picture for as long as it is set.
  const engine::Picture* Instead = nullptr;

  const engine::Picture* Picture() const { return picture_; }
  void SetPicture(const engine::Picture* picture) { picture_ = picture; }
  void SetPicture(std::string_view name);
  float FillAmount() const { return fillAmount_; }
  void SetFillAmount(float amount);  // held within 0 and 1

  void Draw(Painter& painter, const DrawPlace& place) override;
  std::unique_ptr<Component> CopyOfLooks() const override;

 private:
  Rect Filled(Rect box) const;
  void DrawRound(Painter& painter, const DrawPlace& place, const engine::Picture& picture,
                 const Rect& box) const;

  const engine::Picture* picture_ = nullptr;
  float fillAmount_ = 1;
};

}  // namespace engine
