/*
 * Checks a signature in two steps: both Base64 texts are decoded into arrays of the exact size
 * that libsodium expects, then the signature is verified over the bytes of the text. Malformed
 * input gives false, just as a wrong signature does.
 */
#include "engine/store/Signatures.h"

#include <array>
#include <optional>
#include <sodium.h>

namespace engine {

namespace {

template <std::size_t Size>
std::optional<std::array<unsigned char, Size>> FromBase64(std::string_view text) {
  std::array<unsigned char, Size> bytes;
  std::size_t size = 0;
  // With no letters to ignore and no end pointer, a space or anything left over is an error.
  const int error = sodium_base642bin(bytes.data(), Size, text.data(), text.size(), nullptr, &size, nullptr,
                                      sodium_base64_VARIANT_ORIGINAL);
  // A shorter result is refused too: a key of 31 bytes gives none.
  return error || size != Size ? std::nullopt : std::optional(bytes);
}

}  // namespace

bool Signatures::Verify(std::string_view text, std::string_view signature, std::string_view publicKey) {
  const auto signatureBytes = FromBase64<crypto_sign_BYTES>(signature);
  const auto keyBytes = FromBase64<crypto_sign_PUBLICKEYBYTES>(publicKey);
  return signatureBytes && keyBytes &&
         crypto_sign_verify_detached(signatureBytes->data(),
                                     reinterpret_cast<const unsigned char*>(text.data()), text.size(),
                                     keyBytes->data()) == 0;
}

}  // namespace engine
