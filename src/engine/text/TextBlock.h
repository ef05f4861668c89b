#pragma once

#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

class Painter;
class TextLayout;
struct DrawPlace;

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// How a text looks where its tags say nothing else.
struct TextLook {
  std::string Font;        // by its name in data/look/styles.json, in any case; empty is the plain one
  float Size = 36;         // in units of the space that the text is drawn in
  float SmallestSize = 0;  // the text shrinks down to this until its box holds it; 0 keeps the size
  Align Across = Align::Center;
  VerticalAlign Upright = VerticalAlign::Middle;
  bool Wrap = true;
  float LineSpacing = 0;  // more room between two lines, in hundredths of the size

  friend bool operator==(const TextLook&, const TextLook&) = default;
};

// A rich text in a box. Change its fields at will: they are only stored, and the text is laid out again when
// it is next drawn or measured.
class TextBlock {
 public:
  static constexpr int All = std::numeric_limits<int>::max();

  // A character away from its place and in a colour of its own, as letters that dance are.
  struct Stray {
    int Character = 0;
    Vec2 Offset;
    Color Tint;
  };

  std::string Text;
  TextLook Look;
  Rect Box;
  Color Ink;                    // tags replace the colour, never the alpha
  int VisibleCharacters = All;  // spaces, line breaks and pictures count, tags don't
  std::vector<Stray> Strays;

  // The room that the text takes when it may use at most `within`; either side may be infinite.
  Vec2 PreferredSize(Vec2 within) const;
  int CharacterCount() const;
  // Even at its smallest it leaves its box, or a word of it has to be broken.
  bool Overflows() const;
  // What stands behind "link=" of the link at this place of the text's own space; empty beside all links.
  std::string_view LinkAt(Vec2 place) const;

  void Draw(Painter& painter, const DrawPlace& place) const;

 private:
  using Kept = std::shared_ptr<const TextLayout>;

  const TextLayout& Layout() const { return Fresh(layout_, Box.Size()); }
  const TextLayout& Fresh(Kept& kept, Vec2 size) const;
  Vec2 UpperLeft(const TextLayout& layout) const;

  mutable Kept layout_, measured_;
};

}  // namespace engine
