#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/scene/Time.h"
#include "foundation/Prelude.h"
#include "state/player/PendingGains.h"
#include "state/player/Reminder.h"

namespace omnira {

class qzWrappedAd;

// The occasions that an ad is offered on.
namespace AdPlacements {
inline constexpr char WelcomeBack[] = "WelcomeBack";
inline constexpr char ZivodezPotion[] = "ZivodezPotion";
inline constexpr char RadoziTicketsGet[] = "RadoziTicketsGet";
inline constexpr char MasterChest[] = "MasterChest";
inline constexpr char Other[] = "Other";
}  // namespace AdPlacements

// What an ad is watched for.
struct AdPrize {
  std::optional<OwedGain> Reward;  // the player's as soon as the ad was watched
  Reminder Offer;                  // ends then, or with the ad
};

// Keeps a rewarded ad loaded for each placement and shows one at a time, and tells attribution and analytics
// what became of the player. Kept across scene loads.
class AdManager final : public Manager<AdManager> {
 public:
  bool InAdAsync = false;  // an ad was asked for and isn't over

  void InitWithConsentStatus(bool consent);
  bool IsRewardedAdReady(std::string_view placement) const;
  // Whether asking now would not fail at once.
  bool CouldReward(std::string_view placement) const;
  // One that is wanted before its turn has come is loaded now.
  void Prepare(std::string_view placement);
  // Calls exactly one of the two, whatever the network does; the second one maybe at once. The game stands
  // still while the ad is shown. The reward has been paid when `success` shows it.
  void ShowRewardedAdPlease(Callback<> success, Callback<> fail, std::string_view placement,
                            AdPrize prize = {});
  // Seconds until a running one is given up.
  int GetAdTimeHint() const;
  void RefreshAd(std::string_view placement);

  void AttribNotifyTutorialComplete();
  void AttribFirstOmnira();
  void AttribNotifyAdView() { SimpleAttrib("ad_watched"); }
  void SimpleAttrib(std::string_view text);
  // To attribution and analytics.
  void SimpleComboEvent(std::string_view text);

  // For networks that tell of reward and end in one word each.
  void NotifyAdSuccess(std::string_view placement);
  void NotifyAdTerminatedSuccessAgnostic(std::string_view placement);
  // Gives the finger back after a device has asked about tracking. Play never calls this.
  Routine ATTSpin(Callback<> success, Callback<> fail, std::string placement);

  void OnStep() override;

 private:
  struct Request {
    Callback<> Success, Fail;
    AdPrize Prize;                    // until it is earned
    PendingGains::Gain EarnedReward;  // from then on
    PendingGains::Gain EarnedEnd;     // pays it and ends the request
    std::shared_ptr<qzWrappedAd> Ad;  // that it shows, if any
    TimeHold Standstill;
    RoutineHandle Watchdog, Ending;
    double SecondsWaited = 0;
  };

  void HandlePlacementLoads();
  Routine AdSpinner(std::string placement, double initialDelay);
  std::shared_ptr<qzWrappedAd> AdOf(std::string_view placement) const;
  void FollowNews(qzWrappedAd& ad);
  void NotifyAdFailedToShow();
  void AdClosedBehaviour();

  Routine SucceedWithoutAd();
  Routine AdTimeoutController();
  Routine ReallyDoAdClosedBehaviour();
  void EarnReward();
  void PromiseReward();
  void GiveReward();
  void ReplaceShownAd();
  void ProcessAdSuccess();
  void ProcessAdFailure();
  Request EndRequest();

  std::map<std::string, std::shared_ptr<qzWrappedAd>, std::less<>> ads_;
  Request request_;
  bool isSpinning_ = false;
};

}  // namespace omnira
