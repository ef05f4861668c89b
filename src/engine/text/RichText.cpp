/*
 * Turns tagged text into a flat list of characters that each carry their whole look. TagReader
 * walks the text from the front: a known tag changes the stacks of open tags, from whose tops
 * Apply works out next_ anew, and anything else becomes a character that starts as a copy of
 * next_. A style's text goes through the same reader one level deeper, so its tags land on the
 * same stacks and its letters among the others.
 */
#include "engine/text/RichText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <utility>

#include "engine/text/Letters.h"
#include "engine/text/StyleSheet.h"
#include "engine/world/Pictures.h"

namespace engine {
namespace {

enum class Tag {
  Align,
  Bold,
  Color,
  Font,
  Gradient,
  Italic,
  Link,
  Size,
  SmallCaps,
  Strike,
  Style,
  Sup,
  Underline,
  VOffset,
  Pos,
  Sprite
};
// Sizes the table of names and also the array of stacks, which is indexed by the value of a Tag,
// so a new Tag has to raise it.
constexpr std::size_t TagCount = 16;
constexpr std::pair<std::string_view, Tag> Tags[TagCount] = {
    {"align", Tag::Align},         {"b", Tag::Bold},          {"color", Tag::Color}, {"font", Tag::Font},
    {"gradient", Tag::Gradient},   {"i", Tag::Italic},        {"link", Tag::Link},   {"size", Tag::Size},
    {"smallcaps", Tag::SmallCaps}, {"s", Tag::Strike},        {"style", Tag::Style}, {"sup", Tag::Sup},
    {"u", Tag::Underline},         {"voffset", Tag::VOffset}, {"pos", Tag::Pos},     {"sprite", Tag::Sprite}};

constexpr std::pair<std::string_view, Align> Aligns[] = {
    {"left", Align::Left}, {"center", Align::Center}, {"right", Align::Right}};

constexpr float SupScale = 0.6f, SupRaise = 0.35f, SmallCapsScale = 0.8f;
constexpr int DeepestStyle = 4;
constexpr std::string_view Arrow = "->";  // is drawn as the picture of that name
constexpr char32_t Joiner = 0x200D, AsEmoji = 0xFE0F;

// Only the name is put in small letters, so the names in the table must be written that way.
template <class Table>
auto FindIn(const Table& table, std::string_view name) {
  const std::string small = InSmallLetters(name);
  const auto found = std::ranges::find(table, small, [](const auto& row) { return row.first; });
  return found == std::end(table) ? nullptr : &found->second;
}

// Takes the first character off the text; a byte that is no UTF-8 is one by itself.
char32_t TakeCharacter(std::string_view& text) {
  const auto first = static_cast<unsigned char>(text[0]);
  const std::size_t length = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
  // The mask strips the length bits off the first byte, and each further byte adds six bits. C3 A9
  // has length 2: C3 & 1F is 3, and 3 << 6 | 29 gives E9, the letter é.
  char32_t character = length == 1 ? first : first & (0xFF >> (length + 1));
  for (std::size_t i = 1; i < std::min(length, text.size()); ++i)
    character = character << 6 | (text[i] & 0x3F);
  // The smaller of the two lengths keeps a sequence that is cut off at the end from reaching
  // beyond the text.
  text.remove_prefix(std::min(length, text.size()));
  return character;
}

// In both ranges the capital stands 32 lower. 0xF7 is the division sign and has none; letters
// beyond these ranges come back as they are.
char32_t Capital(char32_t letter) {
  const bool small = (letter >= 'a' && letter <= 'z') || (letter >= 0xE0 && letter <= 0xFE && letter != 0xF7);
  return small ? letter - 32 : letter;
}

// "50%", "0.3em" and "+4" in parts of `whole`. A letter from outside may ask for more than any screen holds.
std::optional<float> ReadPart(std::string_view text, float whole) {
  constexpr float Most = 100;
  // from_chars reads a minus but no plus.
  if (text.starts_with('+')) text.remove_prefix(1);
  float number = 0;
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc() || !std::isfinite(number)) return std::nullopt;
  // What follows the number is the unit, and an unknown one counts as none. With a whole of 36,
  // "50%" gives 0.5, "0.3em" 0.3 and "18" 0.5.
  const std::string_view unit(rest, end);
  return std::clamp(unit == "%" ? number / 100 : unit == "em" ? number : number / whole, -Most, Most);
}

class TagReader {
 public:
  TagReader(RichText& out, const TextLook& look) : out_(out), look_(look) { Apply(); }

  void Read(std::string_view text, int depth = 0) {
    while (!text.empty()) {
      // A tag has to end before another '<' comes. In "a < b <u>" the first '<' meets the second
      // one and stays a letter, while "<u>" is read as a tag. If ReadTag refuses, only the '<' is
      // taken as text and reading goes on behind it.
      const std::size_t end = text[0] == '<' ? text.find_first_of("<>", 1) : text.npos;
      if (end != text.npos && text[end] == '>' && ReadTag(text.substr(1, end - 1), depth)) {
        text.remove_prefix(end + 1);
      } else {
        AddCharacter(text);
      }
    }
  }

 private:
  struct Opened {
    std::string Value;
    // Counts up across all kinds of tags, so that Apply can tell whether a colour or a gradient
    // was opened later.
    int Order = 0;
    std::vector<Tag> Brought;  // by a style
  };

  std::vector<Opened>& Stack(Tag tag) { return opened_[std::size_t(tag)]; }
  const Opened* Top(Tag tag) { return Stack(tag).empty() ? nullptr : &Stack(tag).back(); }

  bool ReadTag(std::string_view tag, int depth) {
    const bool closes = tag.starts_with('/');
    if (closes) tag.remove_prefix(1);
    // "<#FC0>" is short for "<color=#FC0>"; the whole tag, with its '#', is then the value.
    const bool isShortColor = tag.starts_with('#');
    const Tag* kind = FindIn(Tags, isShortColor ? "color" : tag.substr(0, tag.find_first_of("= ")));
    if (!kind) return false;
    // "sprite" may say "name=" first.
    const std::size_t equals = *kind == Tag::Sprite ? tag.rfind('=') : tag.find('=');
    if (closes) {
      Close(*kind);
    } else {
      Open(*kind, isShortColor ? tag : equals == tag.npos ? "" : tag.substr(equals + 1), depth);
    }
    Apply();
    return true;
  }

  void Open(Tag tag, std::string_view value, int depth) {
    while (value.starts_with('"')) value.remove_prefix(1);
    while (value.ends_with('"')) value.remove_suffix(1);
    // A sprite becomes a character at once and a stop waits for the next one. Neither goes on a
    // stack, so neither has to be closed.
    if (tag == Tag::Sprite) return AddPicture(Pictures::Get(value));
    if (tag == Tag::Pos) {
      stop_ = ReadPart(value, look_.Size);
      return;
    }
    // Notes the tag with the innermost style being read. This comes before a new style starts its
    // own list, so a style within a style is noted with the outer one and closes with it.
    if (!brought_.empty()) brought_.back().push_back(tag);
    Stack(tag).push_back({std::string(value), ++order_, {}});
    if (tag == Tag::Link) out_.Links.emplace_back(value);
    // A style may open others, even itself, and the depth ends such a circle: four may be nested,
    // and a fifth is pushed without its text being read.
    if (tag != Tag::Style || depth >= DeepestStyle) return;
    const std::string* style = StyleSheet::Get().FindStyle(value);
    if (!style) return;
    // An index, since reading the style may push more styles and move the stack's elements. The
    // style's text may also close the style itself, hence the check before the list is stored.
    const std::size_t place = Stack(tag).size() - 1;
    brought_.emplace_back();
    Apply();
    Read(*style, depth + 1);
    if (place < Stack(tag).size()) Stack(tag)[place].Brought = std::move(brought_.back());
    brought_.pop_back();
  }

  // Closing a style also closes one tag of each kind it brought, whichever is then on top. The
  // list is moved out first because pop_back destroys it. Closing what isn't open does nothing.
  void Close(Tag tag) {
    if (Stack(tag).empty()) return;
    const std::vector<Tag> brought = std::move(Stack(tag).back().Brought);
    Stack(tag).pop_back();
    for (const Tag inner : brought) Close(inner);
  }

  // Works out how the next characters look.
  void Apply() {
    const StyleSheet& sheet = StyleSheet::Get();
    // Starts from the defaults each time, so a closed tag leaves no trace in the look.
    next_ = {};
    if (const Opened* size = Top(Tag::Size)) next_.Scale = ReadSize(size->Value);
    if (const Opened* offset = Top(Tag::VOffset))
      next_.Raise = ReadPart(offset->Value, look_.Size).value_or(0);
    if (Top(Tag::Sup)) {
      // The raise uses the scale from before the shrinking. At half size the letter goes up by
      // 0.35 * 0.5 = 0.175 and its scale becomes 0.3. Nested "sup" tags count once.
      next_.Raise += SupRaise * next_.Scale;
      next_.Scale *= SupScale;
    }
    const Opened *color = Top(Tag::Color), *gradient = Top(Tag::Gradient);
    // Of an open colour and gradient the later one wins. A gradient whose name is unknown leaves
    // null here, and the colour then holds even if it is older.
    if (gradient && !(color && color->Order > gradient->Order))
      next_.Gradient = sheet.FindGradient(gradient->Value);
    if (color && !next_.Gradient) next_.Tint = sheet.FindColor(color->Value);
    next_.Outlined = sheet.IsOutlined(Top(Tag::Font) ? Top(Tag::Font)->Value : look_.Font);
    next_.Bold = Top(Tag::Bold);
    next_.Slanted = Top(Tag::Italic);
    next_.Underlined = Top(Tag::Underline);
    next_.Struck = Top(Tag::Strike);
    if (const Opened* align = Top(Tag::Align)) {
      if (const Align* across = FindIn(Aligns, align->Value)) next_.Across = *across;
    }
    if (const Opened* link = Top(Tag::Link)) {
      // Open has put each link's value in the list, so the search finds it. Two links with the
      // same value share the first index.
      next_.Link = int(std::ranges::find(out_.Links, link->Value) - out_.Links.begin());
    }
  }

  // A sign makes the value a change from the text's size: at size 36, "+18" gives 1.5 and "-50%"
  // 0.5, while a plain "18" gives 0.5. The result never falls below 0.
  float ReadSize(std::string_view value) const {
    const float part = ReadPart(value, look_.Size).value_or(1);
    const bool isChange = value.starts_with('+') || value.starts_with('-');
    return std::max(0.0f, isChange ? 1 + part : part);
  }

  void Add(RichCharacter character) {
    // Hands the stop to this one character and clears it for those that follow.
    character.Stop = std::exchange(stop_, std::nullopt);
    out_.Characters.push_back(character);
  }

  void AddPicture(const Picture& picture) {
    RichCharacter character = next_;
    // Only the address is kept, so the picture has to outlive the text.
    character.Image = &picture;
    Add(character);
  }

  void AddCharacter(std::string_view& text) {
    const std::string_view before = text;
    RichCharacter character = next_;
    if (text.starts_with(Arrow)) {
      text.remove_prefix(Arrow.size());
      return AddPicture(Pictures::Get(Arrow));
    }
    character.Letter = TakeCharacter(text);
    // These are swallowed without a character, and a waiting stop stays for the next one that is
    // added.
    if (character.Letter == '\r' || character.Letter == Joiner || character.Letter == AsEmoji) return;
    // Only letters that have a capital shrink; those written as capitals keep their full size.
    if (Top(Tag::SmallCaps) && Capital(character.Letter) != character.Letter) {
      character.Letter = Capital(character.Letter);
      character.Scale *= SmallCapsScale;
    }
    if (character.Letter != '\n' && !Letters::Find(character.Letter)) {
      // The bytes just taken, as they stood in the text, are the picture's name; this is how an
      // emoji finds its picture. Without one, a question mark shows the gap.
      character.Image = Pictures::Find(before.substr(0, before.size() - text.size()));
      if (!character.Image) character.Letter = '?';
    }
    Add(character);
  }

  RichText& out_;
  const TextLook& look_;
  std::array<std::vector<Opened>, TagCount> opened_;
  // One list for each style that is being read, the innermost last.
  std::vector<std::vector<Tag>> brought_;  // by the styles being read
  int order_ = 0;
  RichCharacter next_;
  std::optional<float> stop_;
};

}  // namespace

RichText::RichText(std::string_view text, const TextLook& look) {
  TagReader(*this, look).Read(text);
}

}  // namespace engine
