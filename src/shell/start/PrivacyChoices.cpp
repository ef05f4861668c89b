/*
 * Remembers each privacy choice as 1 or 0 in the device's preferences and passes changes on to the
 * service concerned. The dialog gets its toggles from PrivacyToggles, and their ids come back
 * through TakePrivacyChoice.
 */
#include "shell/start/PrivacyChoices.h"

#include "engine/device/Device.h"
#include "engine/store/DevicePrefs.h"

namespace omnira {

bool PrivacyChoice::Granted() const {
  // With nothing stored yet, the default of 1 means granted. Any stored number other than 1 means
  // refused.
  return DevicePrefs::Get(Key, 1) == 1;
}

void PrivacyChoice::Store(bool granted) const {
  DevicePrefs::Set(Key, granted ? 1 : 0);
}

std::vector<ConsentToggle> PrivacyToggles() {
  const auto toggle = [](const PrivacyChoice& choice, const char* title, const char* description) {
    // The id given here is the text that TakePrivacyChoice compares with, not the key used for
    // storing.
    return ConsentToggle{std::string(choice.Toggle), title, description, choice.Granted()};
  };
  return {
      toggle(AnalyticsChoice, "Footprints", "We count what visitors do, never who they are."),
      toggle(PersonalisedAdsChoice, "Ads that fit you", "Without it you see just as many, picked blindly."),
      toggle(NotificationsChoice, "Postcards", "A note when something good has washed ashore.")};
}

void TakePrivacyChoice(std::string_view toggle, bool isOn) {
  if (toggle == AnalyticsChoice.Toggle) {
    // The stored value serves later questions to Granted, while the call after it changes the
    // running service.
    AnalyticsChoice.Store(isOn);
    Device::Analytics().SetEnabled(isOn);
  } else if (toggle == PersonalisedAdsChoice.Toggle) {
    PersonalisedAdsChoice.Store(isOn);
    Device::Ads().SetConsent(isOn);
  } else if (toggle == NotificationsChoice.Toggle) {
    NotificationsChoice.Store(isOn);
    Device::Notifications().SetConsent(isOn);
  }
}

}  // namespace omnira
