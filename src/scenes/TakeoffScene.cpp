/*
 * Makes the class of the cabin window known first, then lays out a TakeoffRunner on a canvas of
 * 750 by 1334.
 */
#include "scenes/TakeoffScene.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "foundation/Prelude.h"
#include "prestige/ascension/TakeoffRunner.h"
#include "scenes/CabinWindow.h"

namespace omnira {

void BuildTakeoffScene() {
  constexpr Vec2 Size{750, 1334};
  LayoutClass::Know<CabinWindow>();
  Layouts::Make<TakeoffRunner>(&Canvas::Create("Takeoff", Size).Object());
}

}  // namespace omnira
