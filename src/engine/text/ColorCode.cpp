/*
 * Brings each short form to eight hex digits, then splits the number into colour and opacity.
 */
#include "engine/text/ColorCode.h"

#include <charconv>
#include <string>

namespace engine {

std::optional<Color> ReadColorCode(std::string_view code) {
  if (!code.starts_with('#')) return std::nullopt;
  std::string digits(code.substr(1));
  // Doubles each digit: "F80" becomes "FF8800", and below "FF8800FF", which is opaque.
  if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
  if (digits.size() == 6) digits += "FF";
  unsigned number = 0;
  const char* end = digits.data() + digits.size();
  // Parsing must reach the end, so "12G45678" is refused.
  if (digits.size() != 8 || std::from_chars(digits.data(), end, number, 16).ptr != end) return std::nullopt;
  return Color::Hex(number >> 8).WithAlpha(float(number & 255) / 255);
}

}  // namespace engine
