#pragma once

#include <memory>

#include "engine/device/Ads.h"
#include "engine/device/Analytics.h"
#include "engine/device/Attribution.h"
#include "engine/device/CloudSaves.h"
#include "engine/device/Consent.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/Http.h"
#include "engine/device/Links.h"
#include "engine/device/Notifications.h"
#include "engine/device/StoreReview.h"

namespace engine {

// One form of each service. At first these are the ones of a desktop that is offline and opens no browser.
struct DeviceForms {
  std::unique_ptr<engine::Ads> Ads = HouseAds();
  std::unique_ptr<engine::CloudSaves> CloudSaves = CloudFolder();
  std::unique_ptr<engine::Consent> Consent = ConsentDialog();
  std::unique_ptr<engine::Notifications> Notifications = LoggedNotifications();
  std::unique_ptr<engine::Analytics> Analytics = LoggedAnalytics();
  std::unique_ptr<engine::Attribution> Attribution = LoggedAttribution();
  std::unique_ptr<engine::Links> Links = LoggedLinks();
  std::unique_ptr<engine::StoreReview> StoreReview = ReviewDialog();
  std::unique_ptr<engine::Http> Http = OfflineHttp();
};

// What a phone gives its games, each service behind an interface of its own. All of them answer in a later
// frame.
class Device {
 public:
  static engine::Ads& Ads() { return *Forms().Ads; }
  static engine::CloudSaves& CloudSaves() { return *Forms().CloudSaves; }
  static engine::Consent& Consent() { return *Forms().Consent; }
  static engine::Notifications& Notifications() { return *Forms().Notifications; }
  static engine::Analytics& Analytics() { return *Forms().Analytics; }
  static engine::Attribution& Attribution() { return *Forms().Attribution; }
  static engine::Links& Links() { return *Forms().Links; }
  static engine::StoreReview& StoreReview() { return *Forms().StoreReview; }
  static engine::Http& Http() { return *Forms().Http; }

  // To put other forms in place; `Device::Forms() = {}` goes back to the first ones.
  static DeviceForms& Forms();
};

}  // namespace engine
