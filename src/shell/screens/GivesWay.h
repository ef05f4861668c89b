#pragma once

#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// For words about the island that fly above all screens: they aren't seen while one is open.
class GivesWay final : public Drawable {
 public:
  void Shape(DrawScope& scope) override;
};

}  // namespace omnira
