#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/text/TextBlock.h"

namespace engine {

struct Picture;

// A character of a rich text with all that the tags around it say.
struct RichCharacter {
  char32_t Letter = 0;
  const Picture* Image = nullptr;  // in place of a letter
  float Scale = 1;                 // of the text's size
  float Raise = 0;                 // above the base line, in parts of the text's size
  std::optional<Color> Tint;       // none is the text's own
  const std::vector<Color>* Gradient = nullptr;
  bool Bold = false, Slanted = false, Underlined = false, Struck = false, Outlined = false;
  std::optional<Align> Across;
  std::optional<float> Stop;  // jumps here first, in parts of the width
  int Link = -1;
};

// A text taken apart. Names are found in any case; each kind of tag has a stack of its own, so tags may close
// in any order or never. What isn't a tag is text.
struct RichText {
  std::vector<RichCharacter> Characters;
  std::vector<std::string> Links;

  RichText(std::string_view text, const TextLook& look);
};

}  // namespace engine
