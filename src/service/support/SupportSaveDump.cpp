/*
 * Packs a player into one string for a mail by chaining the steps below; to read it, undo them in
 * reverse order.
 */
#include "service/support/SupportSaveDump.h"

#include "engine/store/Bson.h"
#include "engine/store/Packing.h"
#include "state/records/PlayerData.h"

namespace omnira {

std::string SupportSaveDump(const PlayerData& player, std::string_view scrambleKey) {
  return StringCompressor::CompressString(xorIt(engine::ToBase64(engine::ToBson(player)), scrambleKey));
}

std::string xorIt(std::string input, std::string_view key) {
  // The key repeats: with three characters, the fourth of the input meets key[0] again.
  for (std::size_t i = 0; i < input.size(); ++i) input[i] ^= key[i % key.size()];
  return input;
}

std::string StringCompressor::CompressString(std::string_view text) {
  std::string length;
  // A length of 300 becomes the bytes 2C 01 00 00. It counts the text before gzip.
  for (const int shift : {0, 8, 16, 24}) length += char((text.size() >> shift) & 0xFF);
  return engine::ToLinkBase64(length + engine::Gzip(text));
}

}  // namespace omnira
