/*
 * Formats floating-point numbers and replaces text; both PlainText overloads share one routine and
 * differ in the digits they keep.
 */
#include "foundation/Texts.h"

#include <algorithm>
#include <charconv>

namespace omnira {

namespace {

std::string SignificantDigits(std::floating_point auto value, int count) {
  if (value == 0) return "0";  // also the negative one
  char text[32];
  // With 15 digits 1e14 still comes out in full; the longest result, such as
  // -1.23456789012345e-308, takes 22 of the 32 characters.
  char* const end = std::to_chars(text, std::end(text), value, std::chars_format::general, count).ptr;
  std::replace(text, end, 'e', 'E');
  return {text, end};
}

}  // namespace

std::string PlainText(double value) {
  return SignificantDigits(value, 15);
}
std::string PlainText(float value) {
  return SignificantDigits(value, 7);
}

std::string ReplaceAll(std::string text, std::string_view what, std::string_view with) {
  for (auto at = text.find(what); at != text.npos; at = text.find(what, at + with.size()))
    text.replace(at, what.size(), with);
  return text;
}

}  // namespace omnira
