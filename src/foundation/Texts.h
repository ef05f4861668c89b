#pragma once

#include <concepts>
#include <string>
#include <string_view>

namespace omnira {

// A number as players read it: no needless zeros, at most 15 significant digits (7 for a float), and 1E+15
// where they don't reach.
std::string PlainText(double value);
std::string PlainText(float value);
std::string PlainText(std::integral auto value) {
  return std::to_string(value);
}

// Follows a noun that is counted: "1 card", "2 cards".
inline const char* PluralS(std::integral auto count) {
  return count == 1 ? "" : "s";
}

// For clocks: "07".
inline std::string TwoDigits(int number) {
  return (number < 10 ? "0" : "") + std::to_string(number);
}

inline bool Contains(std::string_view text, std::string_view part) {
  return text.find(part) != text.npos;
}

// Every occurrence, from left to right; what was put in isn't searched again.
std::string ReplaceAll(std::string text, std::string_view what, std::string_view with);

}  // namespace omnira
