/*
 * Breaks a rich text into lines and shrinks it until its box holds it. The constructor reads the
 * tags once; Arrange then places the same characters for one size and may run again, as each run
 * overwrites what the last one placed. Line by line, TakeLine chooses the characters and sets them
 * side by side, Arrange moves them down, and AlignLine shifts them across.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

#include "engine/text/Letters.h"
#include "engine/world/Pictures.h"

namespace engine {
namespace {

constexpr float Slack = 0.01f;  // a box made to the preferred size holds the text
constexpr int SizeTries = 6;

float AdvanceOf(const TextLayout::Placed& character) {
  if (character.Image) {
    // The 0.08 is a gap after the picture, beyond the width that is drawn.
    return character.Size *
           (TextLayout::PictureHeight * character.Image->Size.X / character.Image->Size.Y + 0.08f);
  }
  const Letter* letter = Letters::Find(character.Letter);
  return letter ? character.Size * letter->Advance : 0;
}

bool IsSpace(const RichCharacter& character) {
  return !character.Image && character.Letter == ' ';
}
bool IsBreak(const RichCharacter& character) {
  return !character.Image && character.Letter == '\n';
}

}  // namespace

TextLayout::TextLayout(std::string text, const TextLook& look, Vec2 box)
    : text_(std::move(text)), look_(look), box_(box) {
  RichText rich(text_, look);
  links_ = std::move(rich.Links);
  for (const RichCharacter& character : rich.Characters) characters_.push_back({character});

  Arrange(look.Size);
  // The search below needs a full size that has failed and a smaller one to go down to.
  if (look.SmallestSize <= 0 || look.SmallestSize >= look.Size || StaysInBox()) return;
  float smallest = look.SmallestSize, largest = look.Size;
  // Halves the range each time: between 12 and 36, six tries leave a step of 24 / 64 = 0.375. What
  // fits raises the lower end, what doesn't lowers the upper one.
  for (int i = 0; i < SizeTries; ++i) {
    const float middle = (smallest + largest) / 2;
    Arrange(middle);
    (StaysInBox() ? smallest : largest) = middle;
  }
  // The last try may have been one that failed. If none fitted, this is SmallestSize itself, and
  // StaysInBox stays false.
  Arrange(smallest);
}

bool TextLayout::StaysInBox() const {
  return !brokeWord_ && size_.X <= box_.X + Slack && size_.Y <= box_.Y + Slack;
}

bool TextLayout::Fits(const std::string& text, const TextLook& look, Vec2 box) const {
  return box == box_ && look == look_ && text == text_;
}

void TextLayout::Arrange(float textSize) {
  size_ = {};
  brokeWord_ = false;
  for (std::size_t first = 0; first < characters_.size();) {
    if (first > 0) size_.Y += textSize * look_.LineSpacing / 100;
    const Line line = TakeLine(first, textSize);
    // BaseLine holds only the character's raise so far; the lines above and this line's ascent are
    // taken off it.
    for (std::size_t i = first; i < line.End; ++i) characters_[i].BaseLine -= size_.Y + line.Ascent;
    AlignLine(line);
    size_ = {std::max(size_.X, line.Width), size_.Y + line.Ascent + line.Descent};
    // TakeLine takes at least one character even if it is too wide, so this loop ends.
    first = line.End;
  }
}

// Places characters side by side up to a line break or the last word that finds room.
TextLayout::Line TextLayout::TakeLine(std::size_t first, float textSize) {
  Line line{first, first};
  Line upToWord;  // the line as it was at the end of the last whole word
  float x = 0;
  while (line.End < characters_.size()) {
    Placed& character = characters_[line.End];
    const Placed* before = line.End > first ? &characters_[line.End - 1] : nullptr;
    // Blanks may run past the edge, end a word and add nothing to the line's width.
    const bool isBlank = IsSpace(character) || IsBreak(character);
    // No tag makes letters smaller than the text itself may get.
    character.Size =
        std::max(textSize * character.Scale, isBlank ? 0 : std::min(textSize, look_.SmallestSize));
    character.Advance = AdvanceOf(character);
    // A stop is a part of the box's width, so it has no meaning in an endless one.
    if (character.Stop && std::isfinite(box_.X)) x = *character.Stop * box_.X;
    if (before && !before->Image && !character.Image && before->Size == character.Size) {
      x += Letters::Kerning(before->Letter, character.Letter) * character.Size;
    }
    character.X = x;
    character.BaseLine = character.Raise * textSize;

    if (look_.Wrap && !isBlank && x + character.Advance > box_.X + Slack && line.End > first) {
      // Characters beyond the last whole word have been placed already, but the next line starts
      // with them and places them anew.
      if (upToWord.End > first) return upToWord;
      // The word alone is wider than the line and is cut here. The mark makes StaysInBox fail, so
      // that a smaller size is tried.
      brokeWord_ = true;
      return line;
    }
    x += character.Advance;
    ++line.End;
    line.Ascent = std::max(line.Ascent, character.Size * Letters::Ascent + character.BaseLine);
    line.Descent = std::max(line.Descent, character.Size * Letters::Descent - character.BaseLine);
    if (!isBlank) line.Width = x;
    // Copied after the blank is counted in, so a space stays at the end of the upper line instead
    // of opening the next.
    if (isBlank) upToWord = line;
    if (IsBreak(character)) break;
  }
  return line;
}

void TextLayout::AlignLine(const Line& line) {
  const auto characters = std::span(characters_).subspan(line.First, line.End - line.First);
  const bool hasStops =
      std::ranges::any_of(characters, [](const Placed& each) { return each.Stop.has_value(); });
  // Shifting the line would move characters off their stops. Otherwise the first character decides
  // for the whole line.
  const Align across = hasStops ? Align::Left : characters.front().Across.value_or(look_.Across);
  if (across == Align::Left || !std::isfinite(box_.X)) return;
  // With a box of 100 and a line of 60, centred text moves by 20 and right-hand text by 40. A line
  // that is too wide gives a negative room and sticks out to the left.
  const float room = box_.X - line.Width;
  for (Placed& character : characters) character.X += across == Align::Center ? room / 2 : room;
}

}  // namespace engine
