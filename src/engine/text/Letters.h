#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

// One baked letter. All lengths are in ems; the boxes stand around the letter's place on the base line.
struct Letter {
  struct Part {
    int Page = 0;
    Rect Texels;
    Rect Box;  // empty for a space
  };

  float Advance = 0;
  Part Ink;
  Part Outline;  // the larger shape that stands behind it over busy ground
};

// The letters of the game's font.
class Letters {
 public:
  static constexpr float Ascent = 0.95f, Descent = 0.25f;

  // None where the font lacks it.
  static const Letter* Find(char32_t character);
  // How much closer (below 0) or further apart the two stand than their advance says.
  static float Kerning(char32_t first, char32_t second);
};

}  // namespace engine
