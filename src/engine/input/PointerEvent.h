#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

class SceneObject;

// What the pointer hooks of a component learn. The objects may be none.
struct PointerEvent {
  Vec2 Place;     // in window pixels from the lower left corner
  Vec2 Movement;  // since the last frame, in canvas units: a widget moved by it stays under the finger
  SceneObject* Over = nullptr;     // whose graphic is under the pointer
  SceneObject* Pressed = nullptr;  // who took the press
  SceneObject* Dragged = nullptr;
};

}  // namespace engine
