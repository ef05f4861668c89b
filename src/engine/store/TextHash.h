#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>

namespace engine {

// Spreads names over a table. The replay of an absence looks up hundreds of thousands, and the standard hash
// takes twice as long.
struct TextHash {
  // Without `noexcept`, so that libstdc++ keeps every hash and compares those before it compares texts.
  std::size_t operator()(std::string_view text) const {
    const char* from = text.data();
    const std::size_t length = text.size();
    std::uint64_t hash = length;
    if (length >= 8) {
      for (std::size_t at = 0; at + 8 < length; at += 8) Mix(hash, Read<std::uint64_t>(from + at));
      Mix(hash, Read<std::uint64_t>(from + length - 8));
    } else if (length >= 4) {
      Mix(hash, std::uint64_t(Read<std::uint32_t>(from)) << 32 | Read<std::uint32_t>(from + length - 4));
    } else {
      for (const char letter : text) Mix(hash, std::uint8_t(letter));
    }
    return hash;
  }

 private:
  template <class Word>
  static Word Read(const char* from) {
    Word word;
    std::memcpy(&word, from, sizeof(word));
    return word;
  }
  static void Mix(std::uint64_t& hash, std::uint64_t word) {
    hash = (hash ^ word) * 0x9FB21C651E98DF25u;
    hash ^= hash >> 32;
  }
};

}  // namespace engine
