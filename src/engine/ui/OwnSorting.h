#pragma once

#include "engine/world/Drawable.h"

namespace engine {

// Lifts its widget out of the order of its canvas and out of every mask: it stands among the canvases and the
// world, as a picture does that is dragged across the screen.
class OwnSorting final : public Drawable {
 public:
  explicit OwnSorting(Sorting place) : Place(place) {}

  Sorting Place;

  void Shape(DrawScope& scope) override {
    scope.Canvas = Place;
    scope.Clip.reset();
  }
};

}  // namespace engine
