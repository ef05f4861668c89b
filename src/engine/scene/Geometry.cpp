/*
 * Builds and inverts the transforms that place flat points.
 */
#include "engine/scene/Geometry.h"

namespace engine {

Affine Affine::At(Vec2 place, float degrees, Vec2 scale) {
  if (degrees == 0) return {scale.X, 0, 0, scale.Y, place.X, place.Y};
  const float cosine = std::cos(degrees / DegreesPerRadian), sine = std::sin(degrees / DegreesPerRadian);
  // At 90 degrees with scale (2, 1), A is about 0 and B is 2, so (1, 0) lands 2 above the place.
  return {cosine * scale.X, sine * scale.X, -sine * scale.Y, cosine * scale.Y, place.X, place.Y};
}

Affine Affine::Inverse() const {
  const float area = A * D - B * C;
  if (area == 0) return {0, 0, 0, 0, 0, 0};
  return {D / area, -B / area, -C / area, A / area, (C * Y - D * X) / area, (B * X - A * Y) / area};
}

}  // namespace engine
