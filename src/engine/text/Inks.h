#pragma once

#include "engine/scene/Geometry.h"

// A colour that a tag names keeps its hue everywhere, and is as light or as deep as it must be to be read.
namespace engine::Inks {

bool IsDark(Color color);
// On a light ground. White, which stands out among colours, becomes the palette's "stress".
Color OnPaper(Color color);
// On the dark outline.
Color OnOutline(Color color);

}  // namespace engine::Inks
