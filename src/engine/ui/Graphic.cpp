/*
 * Finds the rectangle that places a graphic; one placed by anything else throws a logic_error.
 */
#include "engine/ui/Graphic.h"

#include <stdexcept>

#include "engine/scene/SceneObject.h"

namespace engine {

Rectangle& Graphic::Frame() const {
  if (auto* frame = dynamic_cast<Rectangle*>(Object().PlacedBy())) return *frame;
  throw std::logic_error("a graphic without a rectangle");
}

}  // namespace engine
