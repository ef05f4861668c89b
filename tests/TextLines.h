#pragma once

#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/text/TextLayout.h"
#include "foundation/Prelude.h"

namespace omnira {

// Where the ink of each line is, in the label's own space.
std::vector<Rect> LinesOf(const TextLayout& layout, const TextBlock& block);

}  // namespace omnira
