/*
 * Starts one load of a rewarded ad and gathers its news in an inbox, which the network's callbacks
 * fill and TakeNews empties under the same lock.
 */
#include "shell/ads/qzWrappedAd.h"

#include <map>
#include <utility>

#include "engine/device/Device.h"
#include "engine/scene/Time.h"
#include "foundation/Configuration.h"
#include "foundation/Helpers.h"
#include "shell/start/PrivacyChoices.h"

namespace omnira {

void qzWrappedAd::InitToPlacement(std::string_view placementName) {
  MyPlacementName = placementName;
  RequestTime = Time::Real();
  MyRewardedAd = Device::Ads().Create(GetPlacementID(placementName));
  // All listeners are in place before Load, so no early answer is lost.
  Listen(MyRewardedAd->Loaded, News::Loaded);
  Listen(MyRewardedAd->FailedToLoad, News::FailedToLoad);
  Listen(MyRewardedAd->Opening, News::Opening);
  Listen(MyRewardedAd->FailedToShow, News::FailedToShow);
  Listen(MyRewardedAd->EarnedReward, News::EarnedReward);
  Listen(MyRewardedAd->Closed, News::Closed);

  std::map<std::string, std::string> extras;
  if (!PersonalisedAdsChoice.Granted()) extras["npa"] = "1";
  MyRewardedAd->Load(extras);
}

std::string qzWrappedAd::GetPlacementID(std::string_view placement) {
  const auto& units = Configuration::Get().AdUnits;
  const AdUnit* unit = units.Find(placement);
  // A placement without a unit of its own takes the default one; with neither the ID is empty.
  if (!unit) unit = units.Find("Default");
  if (!unit) return {};
  return Helpers::IsAndroid ? unit->Android : unit->Other;
}

std::vector<qzWrappedAd::News> qzWrappedAd::TakeNews() {
  const std::scoped_lock lock(inbox_->Lock);
  return std::exchange(inbox_->Waiting, {});
}

void qzWrappedAd::Listen(Event<>& event, News news) {
  // Holds the inbox and not this object, so it stays valid when the wrapper is gone.
  event.Add({MyRewardedAd.get(), [inbox = inbox_, news] {
               const std::scoped_lock lock(inbox->Lock);
               inbox->Waiting.push_back(news);
             }});
}

}  // namespace omnira
