/*
 * Writes 16 random bytes as hex text, and checks texts for that form alone, not for the version
 * bits.
 */
#include "foundation/Guid.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <random>

namespace omnira {

std::string NewGuid() {
  std::random_device source;
  std::array<unsigned char, 16> bytes;
  for (auto& byte : bytes) byte = static_cast<unsigned char>(source());
  // The upper half becomes 4: 0xab turns into 0x4b.
  bytes[6] = (bytes[6] & 0x0f) | 0x40;  // says that it is a random one
  // The top two bits become 10, so this byte's first digit is 8, 9, a or b.
  bytes[8] = (bytes[8] & 0x3f) | 0x80;

  std::string text;
  for (int i = 0; i < 16; ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += "0123456789abcdef"[bytes[i] >> 4];
    text += "0123456789abcdef"[bytes[i] & 15];
  }
  return text;
}

bool IsGuid(std::string_view text) {
  constexpr std::string_view form = "........-....-....-....-............";
  // A dot stands for one hex digit of either case; another length fails too.
  return std::ranges::equal(text, form, [](char letter, char expected) {
    return expected == '-' ? letter == '-' : std::isxdigit(static_cast<unsigned char>(letter));
  });
}

}  // namespace omnira
