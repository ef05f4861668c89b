#pragma once

#include <deque>

#include "engine/world/Drawable.h"

namespace engine {

// A ribbon of light behind an object that moves, thin and dim where it was long ago.
class Trail final : public Drawable {
 public:
  Sorting Place;
  float Width = 0.35f;  // in world units
  float Seconds = 0.3f;

  engine::Color Color() const { return color_; }
  void SetColor(engine::Color color) { color_ = color; }
  float Alpha() const { return color_.A; }
  void SetAlpha(float alpha) { color_.A = alpha; }

  void OnLateStep() override;
  void OnDeactivated() override { passed_.clear(); }
  Sorting Standing() const override { return Place; }
  void Draw(Painter& painter, const DrawPlace& place) override;

 private:
  struct Passed {
    Vec2 Place;  // in the scene
    double Time;
  };

  std::deque<Passed> passed_;  // the latest first
  engine::Color color_;
};

}  // namespace engine
