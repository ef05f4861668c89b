#pragma once

#include <algorithm>

#include "engine/scene/Geometry.h"

namespace engine {

// How places of the scene come onto the window: those of the world through the camera, those below a canvas
// through that. What one shows, another can follow:
//
//   ring.SetPosition(canvas->FromWindow(camera->ToWindow(pet.Position())));
class View {
 public:
  // Canvas units, on screens and wherever a picture's own size counts in the world.
  static constexpr float UnitsPerWorldUnit = 370.0f / 3;

  virtual ~View() = default;
  // Onto window pixels from the lower left corner.
  virtual Affine Projection() const = 0;

  Vec2 ToWindow(Vec3 place) const { return Projection().Apply(place.Flat()); }
  Vec3 FromWindow(Vec2 pixel) const { return Projection().Inverse().Apply(pixel); }

 protected:
  // The scale at which all of a frame can be seen.
  static float Fit(Vec2 frame, Vec2 window) { return std::min(window.X / frame.X, window.Y / frame.Y); }
};

}  // namespace engine
