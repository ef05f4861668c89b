#pragma once

#include <string>

#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets a text rise from the middle of the screen, hang there long enough to be read, and sink away.
class CenterTexter {
 public:
  static void GoBasic(std::string text, Color c);
};

}  // namespace omnira
