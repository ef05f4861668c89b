/*
 * Reads indented text into a tree of layout lines. ReadLayout takes the text line by line, finds
 * each one's parent by its indent of two spaces per level, and lets ReadWords sort the words into
 * kind, name, classes and the rest. What the words mean isn't checked here.
 */
#include "engine/ui/LayoutFile.h"

#include <utility>

namespace engine {
namespace {

constexpr bool IsCapital(char letter) {
  return letter >= 'A' && letter <= 'Z';
}

std::string_view TakeLine(std::string_view& text) {
  const std::size_t end = text.find('\n');
  const std::string_view line = text.substr(0, end);
  text.remove_prefix(end == text.npos ? text.size() : end + 1);
  return line;
}

LayoutWord TakeQuoted(std::string_view& rest, const LayoutLine& line) {
  LayoutWord word{.IsQuoted = true};
  // Starts behind the opening quote. A backslash takes the next character as it is, apart from an
  // n, which becomes a line break.
  for (std::size_t i = 1; i < rest.size(); ++i) {
    if (rest[i] == '"') {
      rest.remove_prefix(i + 1);
      return word;
    }
    const bool isEscaped = rest[i] == '\\' && i + 1 < rest.size();
    if (isEscaped) ++i;
    word.Text += isEscaped && rest[i] == 'n' ? '\n' : rest[i];
  }
  throw LayoutError(line, "the text has no end");
}

std::vector<LayoutWord> TakeWords(std::string_view rest, const LayoutLine& line) {
  std::vector<LayoutWord> words;
  while (true) {
    rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
    if (rest.empty()) return words;
    if (rest.front() == '"') {
      words.push_back(TakeQuoted(rest, line));
      continue;
    }
    const std::size_t end = std::min(rest.find(' '), rest.size());
    words.push_back({std::string(rest.substr(0, end))});
    rest.remove_prefix(end);
  }
}

// Expects at least one word. From `text Title is Fancy hidden big` come the kind text, the name
// Title, the class Fancy, the hidden mark and the word big.
void ReadWords(std::string_view written, LayoutLine& line) {
  std::vector<LayoutWord> words = TakeWords(written, line);
  line.Kind = words.front().Text;
  for (std::size_t i = 1; i < words.size(); ++i) {
    const LayoutWord& word = words[i];
    if (i == 1 && !word.IsQuoted && IsCapital(word.Text[0])) {
      line.Name = word.Text;
    } else if (word == LayoutWord{"hidden"}) {
      line.IsHidden = true;
    } else if (word == LayoutWord{"is"} && i + 1 < words.size()) {
      line.Classes.push_back(words[++i].Text);
    } else {
      line.Words.push_back(word);
    }
  }
}

}  // namespace

std::vector<LayoutLine> ReadLayout(std::string_view text, std::string_view file) {
  constexpr std::size_t Step = 2;
  LayoutLine whole;
  // The last line of each depth, which the next one may stand below.
  std::vector<LayoutLine*> above{&whole};
  for (int number = 1; !text.empty(); ++number) {
    const std::string_view written = TakeLine(text);
    const std::size_t indent = written.find_first_not_of(' ');
    if (indent == written.npos || written[indent] == '#') continue;

    LayoutLine line{.Where = std::string(file) + ":" + std::to_string(number) + ": "};
    const std::size_t depth = indent / Step;
    // Right below an unindented line, `above` holds two entries, so 2 spaces are fine and 4 are
    // too many.
    if (indent % Step != 0 || depth >= above.size()) throw LayoutError(line, "stands too far in");
    ReadWords(written.substr(indent), line);
    // Drops the last sibling and what was below it before the parent's Parts grow, since growing
    // may move the siblings and leave pointers to them dangling.
    above.resize(depth + 1);
    above.push_back(&above.back()->Parts.emplace_back(std::move(line)));
  }
  return std::move(whole.Parts);
}

}  // namespace engine
