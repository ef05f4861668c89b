/*
 * Makes a fresh libsodium key pair, publishes the public half in the global Configuration and
 * signs grants with the secret half. An Operator therefore has to be alive whenever a grant that
 * it signed is checked.
 */
#pragma once

#include <array>
#include <sodium.h>
#include <string>
#include <string_view>

#include "foundation/Configuration.h"
#include "missions/records/MotdGrant.h"

namespace omnira {

// Operates the game for the length of a test: the configuration has its public key, and it signs grants.
class Operator {
 public:
  Operator() {
    std::array<unsigned char, crypto_sign_PUBLICKEYBYTES> publicKey;
    crypto_sign_keypair(publicKey.data(), secretKey_.data());
    Configuration::Get().GrantPublicKey = Base64(publicKey);
  }
  // Puts the whole Configuration back to its defaults, so other values that a test has set there
  // go too.
  ~Operator() { Configuration::Get() = {}; }

  MotdGrant Sign(MotdGrant grant, std::string_view playerId) const {
    const std::string text = grant.SignedText(playerId);
    std::array<unsigned char, crypto_sign_BYTES> signature;
    crypto_sign_detached(signature.data(), nullptr, reinterpret_cast<const unsigned char*>(text.data()),
                         text.size(), secretKey_.data());
    grant.signingkey = Base64(signature);
    return grant;
  }

 private:
  template <std::size_t Size>
  static std::string Base64(const std::array<unsigned char, Size>& bytes) {
    constexpr int variant = sodium_base64_VARIANT_ORIGINAL;
    std::string text(sodium_base64_encoded_len(Size, variant), 0);
    sodium_bin2base64(text.data(), text.size(), bytes.data(), Size, variant);
    // The encoded length counts the closing zero byte, which a std::string mustn't hold as text:
    // 32 bytes of key give 45, of which 44 are characters.
    text.pop_back();
    return text;
  }

  std::array<unsigned char, crypto_sign_SECRETKEYBYTES> secretKey_;
};

}  // namespace omnira
