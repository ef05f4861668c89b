/*
 * Reads styles.json once, on first use, and answers what the names of colours, gradients, styles
 * and fonts stand for. Names are put in small letters both when they are stored and when they are
 * looked up, which is why case doesn't matter. After the constructor nothing changes, so pointers
 * into the maps may be kept.
 */
#include "engine/text/StyleSheet.h"

#include <algorithm>
#include <stdexcept>

#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"
#include "engine/text/ColorCode.h"

namespace engine {
namespace {

struct StoredStyles {
  std::map<std::string, std::string> Colors, Styles;
  std::map<std::string, std::vector<std::string>> Gradients;
  std::vector<std::string> Outlined;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("colors", self.Colors);
    visit("outlined", self.Outlined);
    visit("gradients", self.Gradients);
    visit("styles", self.Styles);
  }
};

template <class Map>
auto FindIn(const Map& map, std::string_view name) {
  const auto found = map.find(InSmallLetters(name));
  return found == map.end() ? nullptr : &found->second;
}

}  // namespace

std::string InSmallLetters(std::string_view text) {
  std::string small(text);
  for (char& letter : small) {
    // Only A to Z change, whatever the locale, so the bytes of longer UTF-8 characters stay whole.
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return small;
}

const StyleSheet& StyleSheet::Get() {
  static const StyleSheet sheet;
  return sheet;
}

StyleSheet::StyleSheet() {
  const auto stored = FromJson<StoredStyles>(ReadFile(Folders::Data() + "/look/styles.json"));
  const auto color = [this](const std::string& text) {
    if (const auto found = FindColor(text)) return *found;
    throw std::runtime_error("styles.json: \"" + text + "\" is no colour");
  };
  // The order matters, as a name is found only among colours already stored. A colour may thus
  // name one that sorts before it, and the gradients, which come later, may name any.
  for (const auto& [name, code] : stored.Colors) colors_[InSmallLetters(name)] = color(code);
  for (const auto& [name, codes] : stored.Gradients) {
    // A gradient without colours gets no entry, so one that is found has a front and a back.
    for (const std::string& code : codes) gradients_[InSmallLetters(name)].push_back(color(code));
  }
  for (const auto& [name, text] : stored.Styles) styles_[InSmallLetters(name)] = text;
  for (const std::string& font : stored.Outlined) outlined_[InSmallLetters(font)] = true;
  outline_ = color("outline");
}

std::optional<Color> StyleSheet::FindColor(std::string_view name) const {
  // The palette goes first, so a name in it wins over a code that reads the same.
  if (const Color* color = FindIn(colors_, name)) return *color;
  return ReadColorCode(name);
}

const std::vector<Color>* StyleSheet::FindGradient(std::string_view name) const {
  return FindIn(gradients_, name);
}

const std::string* StyleSheet::FindStyle(std::string_view name) const {
  return FindIn(styles_, name);
}

bool StyleSheet::IsOutlined(std::string_view font) const {
  // Being in the map is what counts; the stored value isn't read.
  return FindIn(outlined_, font) != nullptr;
}

}  // namespace engine
