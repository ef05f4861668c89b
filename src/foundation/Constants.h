#pragma once

#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

// Where the camera stands in the home scene, and how large its screens are.
namespace omnira::Constants {

inline constexpr float YCameraHeight = 1.2f;
inline constexpr float CameraZ = -10;

inline const Vec3 HomePosition{0, 1.4f, CameraZ};
inline const Vec3 FishingPosition{0.7f, 1.2f, CameraZ};
inline const Vec3 FirePosition{2.6f, 0.7f, CameraZ};

inline constexpr Vec2 ScreenSize{888, 1579};

}  // namespace omnira::Constants
