#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

// A number of the launcher is large and green for as long as it counts up.
namespace omnira::BoostLook {

inline void Begin(Label& number) {
  tween::Complete(&number);
  tween::Complete(&number.Object());
  tween::ScaleTo(&number.Object(), 1.5f, 0.1f);
  tween::ColorTo(&number, Color::Hex(0x7CF26B), 0.1f);
}

inline void End(Label& number) {
  tween::ScaleTo(&number.Object(), 1, 0.1f);
  tween::ColorTo(&number, {}, 0.1f);
}

}  // namespace omnira::BoostLook
