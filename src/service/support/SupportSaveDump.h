#pragma once

#include <string>
#include <string_view>

namespace omnira {

struct PlayerData;

// A player as one word that survives a mail: BSON, in Base64, scrambled, compressed.
std::string SupportSaveDump(const PlayerData& player, std::string_view scrambleKey);

// Its own undoing. It keeps a curious eye out, no more. The key isn't empty.
std::string xorIt(std::string input, std::string_view key);

struct StringCompressor {
  // The text's length in four bytes, lowest first, then its gzip; all in the Base64 of links.
  static std::string CompressString(std::string_view text);
};

}  // namespace omnira
