/*
 * Draws the letters that the font has from a fixed set, each as bare ink and as a wider outline,
 * places both in the atlas and describes them in JSON. BakeLetters draws at the size Em, while
 * MeasureKerning opens the same font ten times larger. Measures are divided by the size they were
 * taken at, so the two meet in ems.
 */
#include "Letters.h"

#include <cstdint>
#include <string>

#include "Studio.h"

namespace {

constexpr int Em = 96;
constexpr float Outline = 0.075f;  // in ems
constexpr float Drop = 0.035f;     // the outline is longer below
constexpr int MeasureEm = 960;     // kerning wants tenths of pixels
constexpr float LeastKerning = 0.004f;

struct Range {
  char32_t First, Last;
};
constexpr Range Ranges[] = {{0x20, 0x7E},     {0xA0, 0x17E},    {0x2010, 0x2026}, {0x2030, 0x2033},
                            {0x2039, 0x203A}, {0x2044, 0x2044}, {0x2070, 0x2089}, {0x20A9, 0x20BD},
                            {0x2122, 0x2122}, {0x2206, 0x2265}, {0x3C0, 0x3C0}};

// Good for code points up to 0xFFFF, while Ranges ends at 0x2265. 0x20AC becomes the bytes E2 82
// AC.
std::string Utf8(char32_t letter) {
  if (letter < 0x80) return {char(letter)};
  const char last = char(0x80 | (letter & 63));
  if (letter < 0x800) return {char(0xC0 | letter >> 6), last};
  return {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 63)), last};
}

Image Outlined(const Image& letter, int room) {
  Image wide(letter.Width() + 2 * room, letter.Height() + 2 * room);
  wide.Draw(letter, room, room);
  // The border gives the growth somewhere to go: 7.2 pixels around, and the loop below adds
  // int(3.36) = 3 downwards, within the 12 that BakeLetters passes as room.
  const Image grown = Grown(wide, Outline * Em, engine::Color());
  Image outline = grown;
  for (int drop = 1; drop <= int(Drop * Em); ++drop) outline.Draw(grown, 0, drop);
  return outline;
}

// A part of the atlas and the box that it fills around the letter's origin, in ems: left, bottom, right, top.
nlohmann::ordered_json Placed(const Atlas::Place& place, const Image& image, int left, int bottom) {
  const auto ems = [](int pixels) { return float(pixels) / Em; };
  return {{"Page", place.Page},
          {"Texels", place.Texels},
          {"Box", {ems(left), ems(bottom), ems(left + image.Width()), ems(bottom + image.Height())}}};
}

nlohmann::ordered_json MeasureKerning() {
  const FontFile font = OpenFont(QUICKSAND_FONT, MeasureEm);
  const auto width = [&](const std::string& text) {
    int width = 0;
    TTF_SizeUTF8(font.get(), text.c_str(), &width, nullptr);
    return width;
  };
  nlohmann::ordered_json pairs = nlohmann::ordered_json::object();
  int alone[128];
  for (char letter = '!'; letter <= '~'; ++letter) alone[int(letter)] = width({'H', letter, 'H'});
  const int stems = width("HH");
  for (char first = '!'; first <= '~'; ++first) {
    for (char second = '!'; second <= '~'; ++second) {
      const int together = width({'H', first, second, 'H'});
      // The widths of HABH and HH less those of HAH and HBH cancel the letters' own advances and
      // leave what changes when A and B meet. 4 pixels give 0.0042 and are kept, 3 give 0.0031 and
      // are dropped.
      const float kerning = float(together + stems - alone[int(first)] - alone[int(second)]) / MeasureEm;
      if (std::abs(kerning) >= LeastKerning) pairs[{first, second}] = kerning;
    }
  }
  return pairs;
}

}  // namespace

nlohmann::ordered_json BakeLetters(Atlas& atlas) {
  const FontFile font = OpenFont(QUICKSAND_FONT, Em);
  const int room = int((Outline + Drop) * Em) + 2;
  nlohmann::ordered_json letters;
  for (const Range range : Ranges) {
    for (char32_t letter = range.First; letter <= range.Last; ++letter) {
      int left, right, bottom, top, advance;
      if (!TTF_GlyphIsProvided32(font.get(), letter)) continue;
      TTF_GlyphMetrics32(font.get(), letter, &left, &right, &bottom, &top, &advance);
      nlohmann::ordered_json& entry = letters.emplace_back();
      entry = {{"Code", std::uint32_t(letter)}, {"Advance", float(advance) / Em}};
      int inkLeft, inkTop;
      const Image ink = DrawText(font.get(), Utf8(letter)).Trimmed(inkLeft, inkTop);
      // A blank such as the space keeps its entry with code and advance, but gets no boxes.
      if (ink.Width() == 0) continue;
      // From rows counted downwards to a height above the baseline: an ascent of 90, 30 clear rows
      // and 64 rows of ink give -4, so the letter reaches 4 pixels below it.
      bottom = TTF_FontAscent(font.get()) - inkTop - ink.Height();
      const Image outline = Outlined(ink, room);
      entry["Ink"] = Placed(atlas.Add(ink), ink, left, bottom);
      entry["Outline"] = Placed(atlas.Add(outline), outline, left - room, bottom - room);
    }
  }
  return {{"Letters", letters}, {"Kerning", MeasureKerning()}};
}
