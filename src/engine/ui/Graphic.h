#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/world/Drawable.h"

namespace engine {

// What fills the rectangle of its widget: an image or a label.
class Graphic : public Drawable {
 public:
  // Presses end here, at this widget or the nearest one above that takes them. Buttons see to it themselves.
  bool CatchesRays = false;

  engine::Color Color() const { return color_; }
  void SetColor(engine::Color color) { color_ = color; }
  float Alpha() const { return color_.A; }
  void SetAlpha(float alpha) { color_.A = alpha; }

  Rectangle& Frame() const;

  bool Catches(Vec2 place) const override { return CatchesRays && Frame().Box().Contains(place); }

 private:
  engine::Color color_;
};

}  // namespace engine
