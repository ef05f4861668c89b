/*
 * Loads the baked font from letters.json once, on the first lookup, and answers from hash tables
 * after that. The JSON goes into the plain Baked types, whose Fields pair each key with its
 * member, and Font then turns them into tables keyed by character and by pair.
 */
#include "engine/text/Letters.h"

#include <cstdint>
#include <map>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace engine {
namespace {

struct BakedPart {
  int Page = 0;
  std::vector<float> Texels, Box;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Page", self.Page);
    visit("Texels", self.Texels);
    visit("Box", self.Box);
  }
  // Without texels there is nothing to draw, and the default part with its empty box comes out.
  // Otherwise both lists need four numbers, the two of Min and then the two of Max; at() throws on
  // a shorter one.
  Letter::Part ToPart() const {
    if (Texels.empty()) return {};
    return {Page,
            {{Texels.at(0), Texels.at(1)}, {Texels.at(2), Texels.at(3)}},
            {{Box.at(0), Box.at(1)}, {Box.at(2), Box.at(3)}}};
  }
};

struct BakedLetter {
  std::uint32_t Code = 0;
  float Advance = 0;
  BakedPart Ink, Outline;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Code", self.Code);
    visit("Advance", self.Advance);
    visit("Ink", self.Ink);
    visit("Outline", self.Outline);
  }
};

struct BakedFont {
  std::vector<BakedLetter> Letters;
  std::map<std::string, float> Kerning;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Letters", self.Letters);
    visit("Kerning", self.Kerning);
  }
};

struct Font {
  std::unordered_map<char32_t, Letter> Letters;
  std::unordered_map<std::uint64_t, float> Kerning;

  // The order of the two counts: 'A' before 'V' gives 0x4100000056, 'V' before 'A' another key.
  static std::uint64_t Pair(char32_t first, char32_t second) { return std::uint64_t(first) << 32 | second; }

  Font() {
    const auto baked = FromJson<BakedFont>(ReadFile(Folders::Baked() + "/letters.json"));
    for (const BakedLetter& letter : baked.Letters) {
      Letters[letter.Code] = {letter.Advance, letter.Ink.ToPart(), letter.Outline.ToPart()};
    }
    // A key holds the two letters side by side, one byte each; at() throws if it is shorter.
    for (const auto& [pair, distance] : baked.Kerning) Kerning[Pair(pair.at(0), pair.at(1))] = distance;
  }

  static const Font& Get() {
    static const Font font;
    return font;
  }
};

}  // namespace

// The table doesn't change once it is loaded, so the pointer may be kept.
const Letter* Letters::Find(char32_t character) {
  const auto& letters = Font::Get().Letters;
  const auto found = letters.find(character);
  return found == letters.end() ? nullptr : &found->second;
}

float Letters::Kerning(char32_t first, char32_t second) {
  const auto& pairs = Font::Get().Kerning;
  const auto found = pairs.find(Font::Pair(first, second));
  return found == pairs.end() ? 0 : found->second;
}

}  // namespace engine
