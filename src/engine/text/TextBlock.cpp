/*
 * Lays a text out when it is needed and draws it in its box. Drawing, measuring and finding links
 * all get their layout through Fresh, which builds a new one only when the text, look or size has
 * changed. A layout counts from its own upper left corner; UpperLeft finds that corner in the box,
 * and TextDrawing adds it to each character before passing quads on, outlines first and ink
 * second.
 */
#include "engine/text/TextBlock.h"

#include <algorithm>
#include <span>

#include "engine/text/Inks.h"
#include "engine/text/Letters.h"
#include "engine/text/StyleSheet.h"
#include "engine/text/TextLayout.h"
#include "engine/world/Quads.h"

namespace engine {
namespace {

using Placed = TextLayout::Placed;

// All of these are in parts of the character's size.
constexpr float Slant = 0.2f, BoldShift = 0.03f, LineThickness = 0.07f;
constexpr float Underline = -0.14f, Strike = 0.24f;  // above the base line
constexpr float PictureBottom = -0.2f;

Rect BoxAt(Vec2 place, const Rect& box, float size) {
  return {place + box.Min * size, place + box.Max * size};
}

// Draws the visible characters one layer at a time, so that no outline covers a neighbour.
class TextDrawing {
 public:
  TextDrawing(const TextBlock& block, std::span<const Placed> characters, Vec2 upperLeft, Quads& quads)
      : block_(block), characters_(characters), upperLeft_(upperLeft), quads_(quads) {}

  void DrawOutlines() {
    ForEach([&](const Placed& character, Vec2 place) {
      if (character.Image || !StandsOnOutline(character)) return;
      if (const Letter* letter = Letters::Find(character.Letter)) {
        const Color behind =
            Inks::IsDark(InkOf(character, true)) ? Color() : StyleSheet::Get().OutlineColor();
        // The outline takes its alpha from the block alone, not from a tag or a stray.
        const Color tint = behind.WithAlpha(block_.Ink.A);
        AddPart(letter->Outline, character, place, tint, tint);
      }
    });
  }

  void DrawInk() {
    ForEach([&](const Placed& character, Vec2 place) {
      const Color tint = stray_ ? stray_->Tint : Color();
      if (character.Image) return AddPicture(character, place, tint.WithAlpha(tint.A * block_.Ink.A));
      const Letter* letter = Letters::Find(character.Letter);
      if (!letter) return;
      const Color above = tint * InkOf(character, true), below = tint * InkOf(character, false);
      AddPart(letter->Ink, character, place, above, below);
      // Bold is the same shape drawn twice, at size 50 shifted by 1.5. The advance doesn't grow
      // with it.
      if (character.Bold) {
        AddPart(letter->Ink, character, place + Vec2{BoldShift * character.Size, 0}, above, below);
      }
      if (character.Underlined) AddLine(character, place, Underline, below);
      if (character.Struck) AddLine(character, place, Strike, below);
    });
  }

 private:
  template <class Visit>
  void ForEach(Visit&& visit) {
    float size = 0;
    for (const Placed& character : characters_) {
      // Finishes the quads whenever the size changes, so that no run of them mixes two sizes.
      if (character.Size != size) quads_.Finish();
      size = character.Size;
      // The span starts at the layout's first character, so this index counts as Stray::Character
      // does. If two strays name the same character, the first one holds.
      const int index = int(&character - characters_.data());
      const auto stray = std::ranges::find(block_.Strays, index, &TextBlock::Stray::Character);
      // Must be set before the visit, as DrawInk reads the tint from it.
      stray_ = stray == block_.Strays.end() ? nullptr : &*stray;
      const Vec2 place = upperLeft_ + Vec2{character.X, character.BaseLine};
      visit(character, stray_ ? place + stray_->Offset : place);
    }
    quads_.Finish();
  }

  bool StandsOnOutline(const Placed& character) const {
    // A gradient brings an outline even in a font that has none, but not on paper.
    return !isOnPaper_ && (character.Outlined || character.Gradient);
  }

  Color InkOf(const Placed& character, bool above) const {
    const bool isOutlined = StandsOnOutline(character);
    // Without a tag the block's own ink holds. It is adjusted only if it is light and stands on an
    // outline, and its alpha is put back afterwards.
    if (!character.Gradient && !character.Tint) {
      const Color own = block_.Ink;
      return isOutlined && !Inks::IsDark(own) ? Inks::OnOutline(own).WithAlpha(own.A) : own;
    }
    // A gradient goes before a tint. Only its two ends are used: on an outline the first colour is
    // above and the last below, and elsewhere the last serves for both, which gives a plain
    // letter.
    const Color named = !character.Gradient   ? *character.Tint
                        : above && isOutlined ? character.Gradient->front()
                                              : character.Gradient->back();
    const Color shown = isOutlined ? Inks::OnOutline(named) : isOnPaper_ ? Inks::OnPaper(named) : named;
    // The alphas multiply: a tag's 0.5 in a block of 0.5 shows at 0.25.
    return shown.WithAlpha(named.A * block_.Ink.A);
  }

  void AddPart(const Letter::Part& part, const Placed& character, Vec2 place, Color above, Color below) {
    if (part.Box == Rect()) return;
    // The letter leans about its base line. At size 50 the slant is 10: a box from -0.2 to 0.8
    // starts 2 to the left, and the 10 for its full height then put the top 8 to the right.
    const float slant = character.Slanted ? Slant * character.Size : 0;
    const Vec2 lean{slant * part.Box.Min.Y, 0};
    quads_.Add(part.Page, part.Texels, BoxAt(place + lean, part.Box, character.Size), above, below,
               slant * part.Box.Size().Y);
  }

  void AddPicture(const Placed& character, Vec2 place, Color tint) {
    const Picture& picture = *character.Image;
    // Keeps the picture's proportions. AdvanceOf in the layout uses the same width plus a gap, so
    // the two have to change together.
    const float width = TextLayout::PictureHeight * picture.Size.X / picture.Size.Y;
    const Rect box{{0, PictureBottom}, {width, PictureBottom + TextLayout::PictureHeight}};
    quads_.Add(picture.Page, picture.Texels, BoxAt(place, box, character.Size), tint);
  }

  void AddLine(const Placed& character, Vec2 place, float height, Color tint) {
    static const Picture& white = Pictures::Get("WhitePixel");
    // The advance already includes the size, by which BoxAt multiplies again, so it is divided out
    // first.
    const Rect box{{0, height}, {character.Advance / character.Size, height + LineThickness}};
    quads_.Add(white.Page, white.Texels, BoxAt(place, box, character.Size), tint);
  }

  // Has to be declared before isOnPaper_, whose initializer reads it.
  const TextBlock& block_;
  std::span<const Placed> characters_;
  Vec2 upperLeft_;
  Quads& quads_;
  const TextBlock::Stray* stray_ = nullptr;
  // Plain dark letters were chosen for a light ground, on which an outline would only clog them.
  bool isOnPaper_ = Inks::IsDark(block_.Ink) && !StyleSheet::Get().IsOutlined(block_.Look.Font);
};

}  // namespace

// Drawing and measuring keep a layout each, so that asking for a preferred size doesn't throw away
// the one for the box. Copies of a block may share a layout because it is const. The reference
// holds until the same slot is filled anew.
const TextLayout& TextBlock::Fresh(Kept& kept, Vec2 size) const {
  if (!kept || !kept->Fits(Text, Look, size)) kept = std::make_shared<TextLayout>(Text, Look, size);
  return *kept;
}

Vec2 TextBlock::UpperLeft(const TextLayout& layout) const {
  // Negative if the text is higher than the box; it then sticks out equally above and below in the
  // middle, or only above at the bottom. With a box of 100 and a text of 40, the middle one starts
  // 30 below the top.
  const float room = Box.Size().Y - layout.Size().Y;
  const float above = Look.Upright == VerticalAlign::Top      ? 0
                      : Look.Upright == VerticalAlign::Middle ? room / 2
                                                              : room;
  return {Box.Min.X, Box.Max.Y - above};
}

Vec2 TextBlock::PreferredSize(Vec2 within) const {
  return Fresh(measured_, within).Size();
}

bool TextBlock::Overflows() const {
  return !Layout().StaysInBox();
}

int TextBlock::CharacterCount() const {
  return int(Layout().Characters().size());
}

std::string_view TextBlock::LinkAt(Vec2 place) const {
  const TextLayout& layout = Layout();
  const Vec2 upperLeft = UpperLeft(layout);
  for (const Placed& character : layout.Characters()) {
    // The cell spans the whole advance and line height rather than the ink, so spaces inside a
    // link count too. It is already in full units, hence the size of 1 below.
    const Rect cell{{0, -Letters::Descent * character.Size},
                    {character.Advance, Letters::Ascent * character.Size}};
    if (character.Link >= 0 &&
        BoxAt(upperLeft + Vec2{character.X, character.BaseLine}, cell, 1).Contains(place)) {
      return layout.Links()[character.Link];
    }
  }
  return {};
}

void TextBlock::Draw(Painter& painter, const DrawPlace& place) const {
  if (Ink.A * place.Alpha <= 0) return;
  const TextLayout& layout = Layout();
  const std::span characters(layout.Characters());
  // Brings All down to the number of characters and anything negative up to 0.
  const auto visible = std::size_t(std::clamp(VisibleCharacters, 0, int(characters.size())));
  Quads quads(painter, place);
  TextDrawing drawing(*this, characters.first(visible), UpperLeft(layout), quads);
  drawing.DrawOutlines();
  drawing.DrawInk();
}

}  // namespace engine
