/*
 * Reads JSON in one pass without building a tree: at_ moves forward through text_, and callers ask
 * for the kind of value they expect. Open and Next walk objects and lists, while Text hands out
 * single values that Truth and Number convert. Each failure ends in Fail, which throws BadJson.
 * Only then is the text walked again from its start, to name the place.
 */
#include "engine/store/JsonReader.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

#include "engine/scene/Log.h"

namespace engine {

namespace {

// Nested values are read by recursion, so this bounds the stack that a text can use up.
constexpr int DeepestNesting = 200;

bool IsSpace(char letter) {
  return letter == ' ' || letter == '\n' || letter == '\r' || letter == '\t';
}
bool EndsWord(char letter) {
  return IsSpace(letter) || letter == ',' || letter == '}' || letter == ']' || letter == ':' || letter == '"';
}

// What fits no such number: next to nothing, or without end.
template <std::floating_point Real>
Real OutOfRange(std::string_view digits) {
  constexpr Real Endless = std::numeric_limits<Real>::infinity();
  // The search starts at 1 to pass over the number's own sign: "1e-999" has a minus in its
  // exponent and gives 0, "-1e999" has none and gives minus infinity.
  if (digits.find('-', 1) != digits.npos) return 0;
  return digits.starts_with('-') ? -Endless : Endless;
}

template <class Value>
bool Parse(std::string_view digits, Value& value) {
  // The caller's value changes only on success, and the whole word has to be used: "12x" fails. A
  // whole number that is too large fails as well, which sends Number on to its second try.
  Value parsed;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), parsed);
  if constexpr (std::floating_point<Value>)
    if (error == std::errc::result_out_of_range) parsed = OutOfRange<Value>(digits), error = std::errc();
  if (error != std::errc() || end != digits.data() + digits.size()) return false;
  value = parsed;
  return true;
}

// The first byte tells the length and each later one carries six bits: 0xE9 becomes 0xC3 0xA9.
void AppendUtf8(std::string& text, std::uint32_t code) {
  if (code < 0x80) {
    text += char(code);
  } else if (code < 0x800) {
    text += {char(0xC0 | code >> 6), char(0x80 | (code & 0x3F))};
  } else if (code < 0x10000) {
    text += {char(0xE0 | code >> 12), char(0x80 | (code >> 6 & 0x3F)), char(0x80 | (code & 0x3F))};
  } else {
    text += {char(0xF0 | code >> 18), char(0x80 | (code >> 12 & 0x3F)), char(0x80 | (code >> 6 & 0x3F)),
             char(0x80 | (code & 0x3F))};
  }
}

// The four hexadecimal digits at `at`, or -1.
int HexUnit(std::string_view text, std::size_t at) {
  if (at + 4 > text.size()) return -1;
  int unit = 0;
  const auto [end, error] = std::from_chars(text.data() + at, text.data() + at + 4, unit, 16);
  // from_chars stops quietly at the first letter that is no digit, so the end is checked to make
  // sure of all four.
  return error == std::errc() && end == text.data() + at + 4 && unit >= 0 ? unit : -1;
}

// Names the value around an offset, such as "[12].Ranks[0].Cost".
std::string PathTo(std::string_view text, std::size_t offset) {
  struct Level {
    bool IsList;
    std::size_t Index;
    std::string_view Name;
  };
  std::vector<Level> levels;
  std::string_view word;
  // Keeps one level per open bracket. For [{"A":1},{"B":x the first object is opened and dropped,
  // the comma raises the list's index to 1, and the failure at x is named "[1].B".
  for (std::size_t i = 0; i < std::min(offset, text.size()); ++i) {
    const char letter = text[i];
    // Quoted text is passed over whole, so brackets and commas inside it don't count.
    if (letter == '"') {
      const std::size_t start = ++i;
      while (i < offset && text[i] != '"') i += text[i] == '\\' ? 2 : 1;
      word = text.substr(start, std::min(i, offset) - start);
    } else if (letter == '{' || letter == '[') {
      levels.push_back({letter == '[', 0, {}});
    } else if (levels.empty()) {
      continue;
    } else if (letter == '}' || letter == ']') {
      levels.pop_back();
    } else if (letter == ':') {
      levels.back().Name = word;
    } else if (letter == ',') {
      ++levels.back().Index;
      levels.back().Name = {};
    }
  }
  std::string path;
  for (const Level& level : levels) {
    if (level.IsList)
      path += '[' + std::to_string(level.Index) + ']';
    else if (!level.Name.empty())
      path.append(path.empty() ? "" : ".").append(level.Name);
  }
  return path;
}

}  // namespace

void JsonReader::Fail(std::string_view reason) const {
  std::string place = PathTo(text_, at_);
  if (!place.empty()) place += ": ";
  throw BadJson(place.append(reason));
}

// Leaves at_ on the letter it answers. At the end of the text it throws, so callers needn't test
// for that.
char JsonReader::Peek() {
  while (at_ < text_.size() && IsSpace(text_[at_])) ++at_;
  if (at_ == text_.size()) Fail("the text ends early");
  return text_[at_];
}

void JsonReader::Open(char bracket, std::string_view expected) {
  if (Peek() != bracket) Fail(expected);
  if (++depth_ > DeepestNesting) Fail("nested too deeply");
  ++at_;
  // One flag serves all levels: Next clears it at once, and when an inner list closes, the outer
  // one is past its first item anyway.
  first_ = true;
}

bool JsonReader::Next(char closing) {
  char next = Peek();
  // Before the first item no comma is asked for. One before the closing bracket is let through, so
  // [1,] has one item.
  if (!std::exchange(first_, false) && next != closing) {
    if (next != ',') Fail("a comma expected");
    ++at_;
    next = Peek();
  }
  if (next != closing) return true;
  ++at_;
  --depth_;
  return false;
}

bool JsonReader::NextMember(std::string_view& name) {
  if (!Next('}')) return false;
  if (Peek() != '"') Fail("a member's name expected");
  name = Quoted();
  if (Peek() != ':') Fail("a colon expected");
  ++at_;
  return true;
}

bool JsonReader::Null() {
  // Moves on only if the word is there, so callers can try this first and then read another kind
  // of value.
  if (Peek() != 'n' || text_.substr(at_, 4) != "null") return false;
  at_ += 4;
  return true;
}

void JsonReader::Truth(bool& value) {
  const std::string_view word = Text();
  // Any number but zero counts as true, quoted or not.
  double number = 0;
  if (word == "true" || word == "false")
    value = word == "true";
  else if (Parse(word, number))
    value = number != 0;
  else
    Fail("true or false expected");
}

void JsonReader::Number(float& value) {
  if (!Parse(Text(), value)) Fail("a number expected");
}

void JsonReader::Number(double& value) {
  if (!Parse(Text(), value)) Fail("a number expected");
}

long long JsonReader::Number(long long lowest, long long highest) {
  const std::string_view word = Text();
  long long whole = 0;
  // Tried as a whole number first, since a double can't hold every one above 2^53. A value outside
  // the range is moved to its edge: 300 in -128 to 127 gives 127.
  if (Parse(word, whole)) return std::clamp(whole, lowest, highest);
  double number = 0;
  if (!Parse(word, number)) Fail("a number expected");
  if (std::isnan(number)) return 0;
  // Reached by "1e3", by fractions and by numbers too large for a long long. Halves go to the even
  // neighbour in the usual rounding mode: 2.5 gives 2, 3.5 gives 4.
  number = std::nearbyint(number);
  // Compared before the cast, which is undefined outside the range. The highest long long becomes
  // 2^63 as a double, so equality has to count as too high.
  if (number <= double(lowest)) return lowest;
  return number >= double(highest) ? highest : static_cast<long long>(number);
}

// Answers a quoted text without its quotes and a bare word as it stands, so "5" and 5 look alike
// to callers.
std::string_view JsonReader::Text() {
  const char next = Peek();
  if (next == '"') return Quoted();
  if (next == '{' || next == '[') Fail("a single value expected");
  const std::size_t start = at_;
  while (at_ < text_.size() && !EndsWord(text_[at_])) ++at_;
  const std::string_view word = text_.substr(start, at_ - start);
  // Only the first letter is tested; whoever needs a number leaves the rest to Parse.
  const bool isNumber = next == '-' || (next >= '0' && next <= '9');
  if (!isNumber && word != "true" && word != "false") Fail("a value expected");
  return word;
}

std::string_view JsonReader::Quoted() {
  // Without a backslash the answer is a view into the source and nothing is copied.
  const std::size_t start = ++at_;
  while (at_ < text_.size() && text_[at_] != '"' && text_[at_] != '\\') ++at_;
  if (at_ == text_.size()) Fail("the text ends early");
  if (text_[at_] == '\\') return Escaped(start);
  return text_.substr(start, at_++ - start);
}

std::string_view JsonReader::Escaped(std::size_t start) {
  unescaped_.assign(text_, start, at_ - start);
  // Stops one letter before the end, so that a backslash always has a letter after it to read.
  while (at_ + 1 < text_.size() && text_[at_] != '"') {
    const char letter = text_[at_++];
    if (letter != '\\') {
      unescaped_ += letter;
      continue;
    }
    const char escape = text_[at_++];
    if (escape != 'u') {
      static constexpr std::string_view Escapes = "nrtbf";
      const auto place = Escapes.find(escape);
      // Letters outside the table stand for themselves, which covers the quote, the slash and the
      // backslash.
      unescaped_ += place == std::string_view::npos ? escape : "\n\r\t\b\f"[place];
      continue;
    }
    int code = HexUnit(text_, at_);
    if (code < 0) Fail("four hexadecimal digits expected");
    at_ += 4;
    const auto isHalf = [](int unit, int first) { return unit >= first && unit < first + 0x400; };
    if (isHalf(code, 0xD800) && text_.substr(at_, 2) == "\\u" && isHalf(HexUnit(text_, at_ + 2), 0xDC00)) {
      code = 0x10000 + ((code - 0xD800) << 10) + HexUnit(text_, at_ + 2) - 0xDC00;
      at_ += 6;
    }
    // A half on its own has no UTF-8 form and becomes the replacement character.
    const bool isLoneHalf = code >= 0xD800 && code < 0xE000;
    AppendUtf8(unescaped_, isLoneHalf ? 0xFFFD : code);
  }
  if (at_ >= text_.size() || text_[at_] != '"') Fail("the text ends early");
  ++at_;
  // The buffer is used again, so this view lasts only until the next text with an escape.
  return unescaped_;
}

// What is skipped is still checked for its form, and Open limits its depth as well.
void JsonReader::Skip() {
  const char next = Peek();
  std::string_view name;
  if (next == '{') {
    OpenObject();
    while (NextMember(name)) Skip();
  } else if (next == '[') {
    OpenList();
    while (NextItem()) Skip();
  } else if (!Null()) {
    Text();
  }
}

void JsonReader::PassOver(std::string_view name) {
  // The name is copied before Skip, which may overwrite the buffer that it points into.
  Log::Warning("\"" + std::string(name) + "\" is no longer part of the game");
  Skip();
}

// Called after the outermost value: anything but space behind it makes the whole text fail.
void JsonReader::Finish() {
  while (at_ < text_.size() && IsSpace(text_[at_])) ++at_;
  if (at_ < text_.size()) Fail("nothing more expected");
}

}  // namespace engine
