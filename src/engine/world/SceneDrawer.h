#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

class Drawable;
class Painter;

// The one way through all that is seen of the scene, for the eye and for the finger.
class SceneDrawer {
 public:
  static void Draw(Painter& painter);
  // The foremost one below a canvas that catches a press at this place of the window.
  static Drawable* FindCatcher(Vec2 pixel);
};

}  // namespace engine
