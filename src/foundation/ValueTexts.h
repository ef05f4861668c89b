#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace omnira {

// A description in which a part stands out because it changes from rank to rank: "Boxes are worth [+$%]
// more".
struct BracketedText {
  std::string Before, Token, After;

  // None without the brackets.
  static std::optional<BracketedText> Split(std::string_view text, char opening = '[', char closing = ']');

  // The token with a number for its placeholder.
  std::string With(double value, std::string_view placeholder = "$") const;
  // The whole text with this in place of the token, and behind an arrow what it will be next.
  std::string Showing(std::string_view now) const;
  std::string Showing(std::string_view now, std::string_view next) const;
};

}  // namespace omnira
