/*
 * Keeps ads loaded for the known placements and runs one request at a time, from
 * ShowRewardedAdPlease to EndRequest. OnStep collects what the ads have heard, and FollowNews
 * turns it into states: a reward is promised at once, while the end waits for the closing or the
 * watchdog. Success and failure both empty request_ before the caller hears of it, so a callback
 * can ask for the next ad. InitWithConsentStatus must run first, since the spinners start from the
 * callback it hands to Initialise.
 */
#include "shell/ads/AdManager.h"

#include <utility>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "shell/ads/qzWrappedAd.h"
#include "shell/input/qzInputModule.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr double PatienceSeconds = 60, LateRewardSeconds = 10;
constexpr double CheckEverySeconds = 30, LongestLoadSeconds = 120;

struct FirstLoad {
  const char* Placement;
  double Seconds;
};

constexpr FirstLoad FirstLoads[] = {{AdPlacements::WelcomeBack, 0},
                                    {AdPlacements::ZivodezPotion, 6},
                                    {AdPlacements::RadoziTicketsGet, 10},
                                    {AdPlacements::MasterChest, 14},
                                    {AdPlacements::Other, 30}};

// None where it may stay.
const char* WhyReload(const qzWrappedAd* ad) {
  if (!ad) return " is null, refreshing";
  if (ad->MyState == qzAdState::Terminal) return " is terminal, refreshing";
  // Half a frame is added so that a check falling just short counts: at 119.995 s with frames of
  // 0.016 s the sum is 120.003, and the load is replaced now and not 30 seconds later.
  const double loading = Time::Real() - ad->RequestTime + Time::RealDelta() / 2;
  if (ad->MyState == qzAdState::NotReadyYet && loading >= LongestLoadSeconds)
    return " is taking too long, refreshing";
  if (ad->MyState == qzAdState::LoadedAndReady && !ad->IsAdReady())
    return " says it's ready, but it's not - cache expiry?";
  // Displaying and RewardEarned also end here, so a spinner doesn't replace an ad that is on the
  // screen.
  return nullptr;
}

// None where it can.
const char* WhyNotShow(const qzWrappedAd* ad) {
  if (!ad) return "Failed ad on show because it's null";
  if (ad->MyState != qzAdState::LoadedAndReady) return "Failed ad on show it's not LoadedAndReady";
  if (!ad->IsAdReady()) return "Failed ad on show says its not ready";
  return nullptr;
}

bool HoldsSeasonPass() {
  const auto& player = ThePlayer::Get();
  return player && !player->data.ActiveEvent.empty() && player->data.hasEventPassForThisEvent;
}

}  // namespace

void AdManager::InitWithConsentStatus(bool consent) {
  Object().KeepAcrossLoads();
  Device::Analytics().SetEnabled(consent);
  Device::Ads().SetConsent(consent);
  Device::Ads().Initialise({this, &AdManager::HandlePlacementLoads});
  Device::Ads().SetVolume(0.1f);
}

// A recovered save leads through the start once more.
void AdManager::HandlePlacementLoads() {
  // Without this a second call would set another five spinners on the same placements.
  if (std::exchange(isSpinning_, true)) return;
  for (const auto& [placement, seconds] : FirstLoads) Start(AdSpinner(placement, seconds));
}

// The placement is taken by value because the routine outlives the call that started it.
Routine AdManager::AdSpinner(std::string placement, double initialDelay) {
  co_await Seconds{initialDelay};
  while (true) {
    if (const char* reason = WhyReload(AdOf(placement).get())) {
      Log::Info("Placement " + placement + reason);
      RefreshAd(placement);
    }
    co_await Seconds{CheckEverySeconds};
  }
}

void AdManager::RefreshAd(std::string_view placement) {
  Log::Info("Refresh request for " + std::string(placement));
  const auto ad = std::make_shared<qzWrappedAd>();
  ad->InitToPlacement(placement);
  ads_[ad->MyPlacementName] = ad;
}

std::shared_ptr<qzWrappedAd> AdManager::AdOf(std::string_view placement) const {
  const auto found = ads_.find(placement);
  return found == ads_.end() ? nullptr : found->second;
}

bool AdManager::IsRewardedAdReady(std::string_view placement) const {
  const auto ad = AdOf(placement);
  if (ad && ad->MyState == qzAdState::LoadedAndReady) return true;
  Log::Info(ad ? "Ad not loaded yet sorry" : "Ad still null, not ready sorry");
  return false;
}

bool AdManager::CouldReward(std::string_view placement) const {
  return !InAdAsync && (HoldsSeasonPass() || !WhyNotShow(AdOf(placement).get()));
}

void AdManager::Prepare(std::string_view placement) {
  if (!AdOf(placement)) RefreshAd(placement);
}

void AdManager::OnStep() {
  // The pointer is copied because a failure empties request_ while FollowNews still works on the
  // ad.
  if (const auto shown = request_.Ad) FollowNews(*shown);
  for (const auto& [placement, ad] : ads_)
    if (ad != request_.Ad) FollowNews(*ad);
}

// Only the ad that was asked for can reward or end the request. Any other that claims to is used up.
void AdManager::FollowNews(qzWrappedAd& ad) {
  using enum qzWrappedAd::News;
  for (const qzWrappedAd::News news : ad.TakeNews()) {
    if (news == Loaded || news == FailedToLoad) {
      // Loading news counts only while a load is awaited, so a late word can't revive an ad that
      // is used up.
      if (ad.MyState != qzAdState::NotReadyYet) continue;
      ad.MyState = news == Loaded ? qzAdState::LoadedAndReady : qzAdState::Terminal;
    } else if (&ad != request_.Ad.get()) {
      ad.MyState = qzAdState::Terminal;
    } else if (news == Opening) {
      if (ad.MyState == qzAdState::LoadedAndReady) ad.MyState = qzAdState::Displaying;
    } else if (news == EarnedReward) {
      ad.MyState = qzAdState::RewardEarned;
      EarnReward();
    } else if (news == FailedToShow) {
      ad.MyState = qzAdState::Terminal;
      NotifyAdFailedToShow();
    } else {
      AdClosedBehaviour();
    }
  }
}

void AdManager::NotifyAdFailedToShow() {
  ProcessAdFailure();
}

// A network may say it twice.
void AdManager::AdClosedBehaviour() {
  if (!request_.Ending.Running()) request_.Ending = Start(ReallyDoAdClosedBehaviour());
}

// A second request while one runs fails at once and leaves the first alone. A season pass brings
// success after a second without an ad; an ad that can't be shown is replaced and the request
// fails.
void AdManager::ShowRewardedAdPlease(Callback<> success, Callback<> fail, std::string_view placement,
                                     AdPrize prize) {
  if (InAdAsync) {
    prize.Offer.End();
    return fail();
  }
  InAdAsync = true;
  request_ = {.Success = std::move(success), .Fail = std::move(fail), .Prize = std::move(prize)};
  if (HoldsSeasonPass()) {
    request_.Ending = Start(SucceedWithoutAd());
    return;
  }

  const auto ad = AdOf(placement);
  if (const char* reason = WhyNotShow(ad.get())) {
    Log::Info(reason);
    RefreshAd(placement);
    return ProcessAdFailure();
  }
  request_.Ad = ad;
  request_.Watchdog = Start(AdTimeoutController());
  request_.Standstill = Time::Hold(0);
  ad->Go();
}

int AdManager::GetAdTimeHint() const {
  // After 12.4 seconds of waiting this gives 48. With no request running it gives the full 60.
  return RoundToInt(PatienceSeconds - request_.SecondsWaited);
}

Routine AdManager::SucceedWithoutAd() {
  EarnReward();
  co_await RealSeconds{1};
  request_.EarnedEnd.Pay();
}

// A network that never answers isn't the player's fault.
Routine AdManager::AdTimeoutController() {
  // Counted in real seconds, since game time is held while the ad is shown.
  while (request_.SecondsWaited <= PatienceSeconds) {
    co_await NextFrame{};
    request_.SecondsWaited += Time::RealDelta();
  }
  Log::Info("Timed out waiting for ad completion, defaulting to success i guess");
  // EarnReward does nothing if the reward was already earned; the payment then ends a request
  // whose ad hasn't closed.
  EarnReward();
  request_.EarnedEnd.Pay();
}

Routine AdManager::ReallyDoAdClosedBehaviour() {
  const auto ad = request_.Ad;
  const auto isEarned = [&ad] { return ad->MyState == qzAdState::RewardEarned; };
  co_await RealSeconds{0.1};
  // The reward may arrive after the closing. An ad closed at 100 s that may reward late is watched
  // until about 110.1 s, any other only until 100.1 s; OnStep goes on taking its news meanwhile.
  const double lastMoment = Time::Real() + (ad->MayRewardLate() ? LateRewardSeconds : 0);
  while (!isEarned() && Time::Real() < lastMoment) co_await NextFrame{};

  if (isEarned()) co_return request_.EarnedEnd.Pay();
  ReplaceShownAd();
  ProcessAdFailure();
}

// It is the player's from now on, also if the game is left before the ad is closed.
void AdManager::EarnReward() {
  // An open promise means that the reward is already earned, so a second word from the network or
  // the watchdog adds nothing.
  if (!request_.EarnedEnd.IsPaid()) return;
  PromiseReward();
  request_.EarnedEnd = PendingGains::Get()->Promise([] { Get()->GiveReward(); });
}

void AdManager::PromiseReward() {
  // Taken out of the request, so that the later call from ProcessAdSuccess finds no reward and
  // can't promise it twice.
  const AdPrize prize = std::exchange(request_.Prize, {});
  if (!prize.Reward) return;
  request_.EarnedReward = PendingGains::Get()->Promise(*prize.Reward);
  prize.Offer.End();
  ThePlayer::Get()->Flush();
}

void AdManager::GiveReward() {
  const auto ad = request_.Ad;
  if (!ad) return ProcessAdSuccess();
  // Read before ReplaceShownAd, which sets the state to Terminal.
  const bool wasWatched = ad->MyState == qzAdState::RewardEarned;
  ReplaceShownAd();
  wasWatched ? NotifyAdSuccess(ad->MyPlacementName) : ProcessAdSuccess();
}

// Before the caller hears of the end, since it may ask for the next ad at once.
void AdManager::ReplaceShownAd() {
  request_.Ad->MyState = qzAdState::Terminal;
  NotifyAdTerminatedSuccessAgnostic(request_.Ad->MyPlacementName);
}

void AdManager::NotifyAdSuccess(std::string_view) {
  AttribNotifyAdView();
  ProcessAdSuccess();
}

void AdManager::NotifyAdTerminatedSuccessAgnostic(std::string_view placement) {
  request_.Standstill = nullptr;
  RefreshAd(placement);
}

Routine AdManager::ATTSpin(Callback<>, Callback<>, std::string) {
  qzInputModule::Get()->EndLessonLock();
  co_return;
}

void AdManager::ProcessAdSuccess() {
  if (!InAdAsync) Log::Info("Got complete but Im not in Async??");
  // Matters when NotifyAdSuccess comes without EarnReward before it; otherwise the prize is
  // already gone.
  PromiseReward();
  const Request ended = EndRequest();
  ended.EarnedReward.Pay();
  if (!ended.Success) Log::Warning("processing ad success but no callback is available - maybe we timed out");
  ended.Success();
}

void AdManager::ProcessAdFailure() {
  // Paying runs GiveReward, which ends the request as a success, so Fail isn't called.
  if (!request_.EarnedEnd.IsPaid()) return request_.EarnedEnd.Pay();  // it failed after it had paid
  if (!InAdAsync) Log::Info("Got Skip but Im not in Async??");
  EndRequest().Fail();
}

// The request is moved out before it is wound up. A watchdog left running would count into the
// next request's SecondsWaited and end it too early.
AdManager::Request AdManager::EndRequest() {
  InAdAsync = false;
  Request ended = std::exchange(request_, {});
  ended.Prize.Offer.End();
  ended.Standstill = nullptr;
  ended.Watchdog.Stop();
  ended.Ending.Stop();
  return ended;
}

void AdManager::AttribNotifyTutorialComplete() {
  // SimpleAttrib sends without asking, so consent is checked here.
  if (Device::Analytics().Enabled()) SimpleAttrib("af_tutorial_complete");
}

void AdManager::AttribFirstOmnira() {
  if (Device::Analytics().Enabled()) SimpleAttrib("af_first_omnira");
}

void AdManager::SimpleAttrib(std::string_view text) {
  Device::Attribution().Send(text);
}

void AdManager::SimpleComboEvent(std::string_view text) {
  SimpleAttrib(text);
  Device::Analytics().Send(text);
}

}  // namespace omnira
