#pragma once

#include <functional>
#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets an amount of any size run to another one in a label, in the words that `text` finds for it. A whole
// number that should swell with every step is a `FancyCounter`.
Tween CountUp(Label& label, double from, double to, float seconds, std::function<std::string(double)> text);

}  // namespace omnira
