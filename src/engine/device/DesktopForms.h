#pragma once

#include <memory>

namespace engine {

class Ads;
class Analytics;
class Attribution;
class CloudSaves;
class Consent;
class Http;
class Links;
class Notifications;
class StoreReview;

// What stands in for a phone's services on a desktop.

// A card of the house with a countdown, then the reward.
std::unique_ptr<Ads> HouseAds();
// The slots are files in a folder beside the saves.
std::unique_ptr<CloudSaves> CloudFolder();
std::unique_ptr<Consent> ConsentDialog();
std::unique_ptr<StoreReview> ReviewDialog();

// One line in the log for each event, and nothing more.
std::unique_ptr<Analytics> LoggedAnalytics();
std::unique_ptr<Attribution> LoggedAttribution();
std::unique_ptr<Notifications> LoggedNotifications();
std::unique_ptr<Links> LoggedLinks();

// Answers every request with a network error.
std::unique_ptr<Http> OfflineHttp();
// The real thing. `protocols` is for tests that serve their own answers.
std::unique_ptr<Http> OnlineHttp(const char* protocols = "https");

}  // namespace engine
