/*
 * Plays rewarded ads as cards that the scene's DevicePresenter draws. Loading, showing and closing
 * go through Answers, so callers hear of them after their own call has returned. One Load allows
 * one Show.
 */
#include "engine/device/Ads.h"
#include "engine/device/Answers.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/DevicePresenter.h"

namespace engine {
namespace {

class HouseAd final : public RewardedAd, public std::enable_shared_from_this<HouseAd> {
 public:
  void Load(const std::map<std::string, std::string>&) override {
    Later([this] {
      loaded_ = true;
      Loaded();
    });
  }
  bool IsLoaded() const override { return loaded_; }
  bool MayRewardLate() const override { return false; }
  void Show() override {
    Later([this] {
      const auto& presenter = DevicePresenter::Get();
      // The exchange comes first, so a try without a presenter uses up the load as well.
      if (!std::exchange(loaded_, false) || !presenter) return FailedToShow();
      Opening();
      // The reward is passed on at once, the closing only with another answer.
      presenter->ShowAd({this, [this] { EarnedReward(); }}, {this, [this] { Later([this] { Closed(); }); }});
    });
  }

 private:
  // Whoever hears of it may let go of the ad while it is still speaking.
  void Later(std::function<void()> say) {
    Answers::Send(Callback<>{this, [this, say = std::move(say)] {
                               // Holds the ad until `say` returns. This needs a shared_ptr as its
                               // owner, which Create provides.
                               const auto alive = shared_from_this();
                               say();
                             }});
  }

  bool loaded_ = false;
};

class House final : public Ads {
 public:
  void Initialise(Callback<> done) override { Answers::Send(std::move(done)); }
  // The cards make no sound and come from no network.
  void SetVolume(float) override {}
  void SetConsent(bool) override {}
  std::shared_ptr<RewardedAd> Create(std::string_view) override { return std::make_shared<HouseAd>(); }
};

}  // namespace

std::unique_ptr<Ads> HouseAds() {
  return std::make_unique<House>();
}

}  // namespace engine
