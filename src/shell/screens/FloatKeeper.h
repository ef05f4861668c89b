#pragma once

#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// Finds the places of all that is `Floating`. It looks over the canvas each time that it is drawn with
// something afloat.
class FloatKeeper final : public Drawable {
 public:
  void Shape(DrawScope& scope) override;

 private:
  class Survey;
};

}  // namespace omnira
