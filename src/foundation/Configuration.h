#pragma once

#include <string>

#include "engine/store/OrderedMap.h"

namespace omnira {

// What an ad network calls one placement.
struct AdUnit {
  std::string Android, Other;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Android", self.Android);
    visit("Other", self.Other);
  }
};

// What is up to whoever operates the game: data/configuration.json. An empty value leaves its service out.
struct Configuration {
  std::string MotdStoreBaseUrl;  // holds a document for each player; HTTPS, without a last "/"
  std::string GrantPublicKey;    // tells the operator's grants from others; Ed25519 in Base64
  engine::OrderedMap<std::string, AdUnit> AdUnits;  // by placement; "Default" stands for all others
  std::string AttributionKey;
  std::string SupportMailAddress;
  std::string SupportDumpScrambleKey;   // 29 printable ASCII characters
  std::string DevelopmentRecoveryCode;  // used in place of a typed one while the developer keys are on
  std::string CommunityChatLink, CommunityForumLink;

  // As the file has it, until somebody changes it.
  static Configuration& Get();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("MotdStoreBaseUrl", self.MotdStoreBaseUrl);
    visit("GrantPublicKey", self.GrantPublicKey);
    visit("AdUnits", self.AdUnits);
    visit("AttributionKey", self.AttributionKey);
    visit("SupportMailAddress", self.SupportMailAddress);
    visit("SupportDumpScrambleKey", self.SupportDumpScrambleKey);
    visit("DevelopmentRecoveryCode", self.DevelopmentRecoveryCode);
    visit("CommunityChatLink", self.CommunityChatLink);
    visit("CommunityForumLink", self.CommunityForumLink);
  }
};

}  // namespace omnira
