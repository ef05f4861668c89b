#pragma once

#include <string_view>

namespace engine {

// Public-key signatures (Ed25519). Keys and signatures are Base64 texts.
class Signatures {
 public:
  // Whether whoever holds the secret half of the key signed exactly this text.
  static bool Verify(std::string_view text, std::string_view signature, std::string_view publicKey);
};

}  // namespace engine
