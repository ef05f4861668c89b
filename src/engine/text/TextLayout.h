#pragma once

#include <string>
#include <vector>

#include "engine/text/RichText.h"
#include "engine/text/TextBlock.h"

namespace engine {

// A rich text broken into lines within a box of this size.
class TextLayout {
 public:
  static constexpr float PictureHeight = 1.1f;  // of the letters' size

  struct Placed : RichCharacter {
    float X = 0, BaseLine = 0;  // from the upper left corner of the text, downwards negative
    float Size = 0, Advance = 0;
  };

  TextLayout(std::string text, const TextLook& look, Vec2 box);

  bool Fits(const std::string& text, const TextLook& look, Vec2 box) const;

  const std::vector<Placed>& Characters() const { return characters_; }
  const std::vector<std::string>& Links() const { return links_; }
  Vec2 Size() const { return size_; }
  bool StaysInBox() const;

 private:
  struct Line {
    std::size_t First = 0, End = 0;
    float Width = 0, Ascent = 0, Descent = 0;
  };

  void Arrange(float textSize);
  Line TakeLine(std::size_t first, float textSize);
  void AlignLine(const Line& line);

  std::string text_;
  TextLook look_;
  Vec2 box_;
  std::vector<Placed> characters_;
  std::vector<std::string> links_;
  Vec2 size_;
  bool brokeWord_ = false;
};

}  // namespace engine
