#pragma once

#include "engine/world/Drawable.h"

namespace engine {

// Makes all below its object stand as one among the others of the world. Below a canvas it changes nothing.
class SortingGroup final : public Drawable {
 public:
  SortingGroup() = default;
  explicit SortingGroup(Sorting standing) : Place(standing) {}

  Sorting Place;

  void Shape(DrawScope& scope) override {
    if (!scope.Canvas && !scope.Group) scope.Group = Place;
  }
};

}  // namespace engine
