/*
 * Maps the world to window pixels, with the camera's own place at the window's middle.
 */
#include "engine/world/Camera.h"

#include "engine/input/Input.h"

namespace engine {

Affine Camera::Projection() const {
  const Vec2 window = Input::WindowSize();
  // A size of 6.4 makes a frame of 7.2 by 12.8.
  const float scale = Fit(Vec2{9, 16} * (size_ / 8), window);
  return Affine::At(window * 0.5f, 0, {scale, scale}) * Object().ToWorld().Inverse();
}

}  // namespace engine
