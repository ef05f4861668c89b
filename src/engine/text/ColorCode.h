#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/Geometry.h"

namespace engine {

// Reads "#RGB", "#RRGGBB" and "#RRGGBBAA". None for anything else.
std::optional<Color> ReadColorCode(std::string_view code);

}  // namespace engine
