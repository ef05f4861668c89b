#pragma once

#include <string>

namespace omnira {

// What is up to whoever operates the game: data/configuration.json. An empty value leaves its service out.
struct Configuration {
  std::string MotdStoreBaseUrl;  // holds a document for each player; HTTPS, without a last "/"
  std::string GrantPublicKey;    // tells the operator's grants from others; Ed25519 in Base64

  // As the file has it, until somebody changes it.
  static Configuration& Get();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("MotdStoreBaseUrl", self.MotdStoreBaseUrl);
    visit("GrantPublicKey", self.GrantPublicKey);
  }
};

}  // namespace omnira
