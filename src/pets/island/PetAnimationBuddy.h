#pragma once

#include <string_view>

#include "engine/world/Figure.h"
#include "foundation/Prelude.h"

namespace omnira {

// The one way to show a pet as a living figure.
class PetAnimationBuddy {
 public:
  // In what it wears now, or as an Excel pet whatever it wears.
  static Figure& ConstructBuddy(std::string_view petName, bool forceExcel, SceneObject* parent);
};

}  // namespace omnira
