#pragma once

#include <string_view>
#include <vector>

#include "engine/device/Consent.h"
#include "foundation/Prelude.h"

namespace omnira {

// Something that is done with the player's data unless they say no. The consent dialog calls it by the name
// of its toggle, this device remembers it under a key.
struct PrivacyChoice {
  std::string_view Toggle, Key;

  bool Granted() const;
  void Store(bool granted) const;
};

inline constexpr PrivacyChoice AnalyticsChoice{"Analytics", "pAnalytics"};
inline constexpr PrivacyChoice PersonalisedAdsChoice{"pPersonalisedAds", "pAds"};
inline constexpr PrivacyChoice NotificationsChoice{"Notifications", "pNotifications"};

// As they stand now, for the consent dialog.
std::vector<ConsentToggle> PrivacyToggles();
// The player has switched one of them: it counts at once and is remembered. Other ids are ignored.
void TakePrivacyChoice(std::string_view toggle, bool isOn);

}  // namespace omnira
