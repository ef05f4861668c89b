/*
 * Turns a laid out text into boxes around its visible characters, line by line. Blanks and control
 * characters are skipped, so a text of nothing else gives no box.
 */
#include "TextLines.h"

#include <utility>

#include "engine/scene/Boxes.h"

namespace omnira {

std::vector<Rect> LinesOf(const TextLayout& layout, const TextBlock& block) {
  const float room = block.Box.Size().Y - layout.Size().Y;
  const VerticalAlign upright = block.Look.Upright;
  // In a box 100 high, a text of 40 leaves a room of 60, of which 0, 30 or 60 lies above it.
  const float above = upright == VerticalAlign::Top ? 0 : upright == VerticalAlign::Middle ? room / 2 : room;
  std::vector<Rect> lines;
  // No base line equals this, so the first visible character opens a box and lines.back() is
  // valid. A character with Stop set opens another one on the same base line.
  float baseLine = Endless;
  for (const TextLayout::Placed& character : layout.Characters()) {
    if (!character.Image && character.Letter <= ' ') continue;
    const Vec2 foot = Vec2{block.Box.Min.X + character.X, block.Box.Max.Y - above + character.BaseLine};
    const Rect ink{foot, foot + Vec2{character.Advance, 0.7f * character.Size}};
    if (std::exchange(baseLine, character.BaseLine) != character.BaseLine || character.Stop)
      lines.push_back(ink);
    lines.back() = Around(lines.back(), ink);
  }
  return lines;
}

}  // namespace omnira
