/*
 * Turns bytes into Base64 with libsodium and into gzip with zlib. Each result is allocated at a
 * size known beforehand, filled in one call and then cut to what was really written.
 */
#include "engine/store/Packing.h"

#define ZLIB_CONST
#include <sodium.h>
#include <stdexcept>
#include <zlib.h>

namespace engine {
namespace {

std::string Encode(std::string_view bytes, int variant) {
  // The length counts a closing zero, which libsodium writes as well: 3 bytes need 4 letters and
  // so 5 places.
  std::string text(sodium_base64_encoded_len(bytes.size(), variant), '\0');
  sodium_bin2base64(text.data(), text.size(), reinterpret_cast<const unsigned char*>(bytes.data()),
                    bytes.size(), variant);
  text.pop_back();  // its closing zero
  return text;
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  return Encode(bytes, sodium_base64_VARIANT_ORIGINAL);
}

std::string ToLinkBase64(std::string_view bytes) {
  return Encode(bytes, sodium_base64_VARIANT_URLSAFE_NO_PADDING);
}

std::string Gzip(std::string_view bytes) {
  // Adding 16 to the window bits makes zlib write a gzip header and trailer instead of its own.
  constexpr int WindowWithGzipHeader = 16 + MAX_WBITS, MemoryLevel = 8;
  z_stream stream{};
  if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, WindowWithGzipHeader, MemoryLevel,
                   Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("no memory to compress");
  // An upper bound for the packed size, so a single `deflate` with Z_FINISH can complete the
  // stream.
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = reinterpret_cast<const Bytef*>(bytes.data());
  stream.avail_in = uInt(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = uInt(packed.size());
  const int result = deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  // Thrown only after `deflateEnd`, so that the stream's memory is released either way.
  if (result != Z_STREAM_END) throw std::runtime_error("could not compress");
  return packed;
}

}  // namespace engine
