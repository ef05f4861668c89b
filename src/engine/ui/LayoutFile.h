#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct LayoutWord {
  std::string Text;
  bool IsQuoted = false;

  friend bool operator==(const LayoutWord&, const LayoutWord&) = default;
};

// One widget of a layout file with all that stands below it: what it is, its name, and what is said about it.
struct LayoutLine {
  std::string Where;  // "MessageBox.screen:7: "
  std::string Kind, Name;
  std::vector<std::string> Classes;  // after "is"
  bool IsHidden = false;
  std::vector<LayoutWord> Words;  // all others
  std::vector<LayoutLine> Parts;
};

struct LayoutError : std::runtime_error {
  LayoutError(const LayoutLine& line, const std::string& what) : runtime_error(line.Where + what) {}
};

// The widgets of a file that stand at its left margin. Throws a `LayoutError` for what it can't read.
std::vector<LayoutLine> ReadLayout(std::string_view text, std::string_view file);

}  // namespace engine
