/*
 * Drives AdManager through a fake network whose ads load, pay, close or fail only when a test
 * fires their events. Show() brings a fresh ad onto the screen, and the answers to a request
 * gather in Heard, '+' from the first callback and '-' from the second. ExpectEnd() then checks
 * that text, waits for stray answers and empties it. Game time stands still while an ad is shown
 * and must run again afterwards.
 */
#include <map>
#include <memory>
#include <thread>
#include <vector>

#include "GameFixture.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "session/clock/TimedEventController.h"
#include "shell/ads/AdManager.h"
#include "shell/start/PrivacyChoices.h"
#include "state/player/PendingGains.h"

namespace omnira {
namespace {

// Says only what the test makes it say.
struct SilentAd final : RewardedAd {
  void Load(const std::map<std::string, std::string>& extras) override { Extras = extras; }
  bool IsLoaded() const override { return IsThere; }
  void Show() override { ++Shows; }

  std::map<std::string, std::string> Extras;
  bool IsThere = true;
  int Shows = 0;
};

struct Network final : Ads {
  void Initialise(Callback<> done) override { done(); }
  void SetVolume(float) override {}
  void SetConsent(bool) override {}
  std::shared_ptr<RewardedAd> Create(std::string_view) override {
    return Made.emplace_back(std::make_shared<SilentAd>());
  }

  // Shares ownership of the ads, so a SilentAd& stays valid when this vector grows or AdManager
  // drops its ad.
  std::vector<std::shared_ptr<SilentAd>> Made;
};

class AdManagerTest : public GameFixture {
 protected:
  // Ads need no island.
  AdManagerTest() {
    Device::Forms().Ads = std::make_unique<Network>();
    LeaveEmpty("MainScene");
    Open();
    SceneObject::Create("PendingGains").Add<PendingGains>();
    SceneObject::Create("AdManager").Add<AdManager>().InitWithConsentStatus(true);
    Frames(2);
  }

  // The cast holds because the constructor has put a Network in place as the device's ads.
  static std::vector<std::shared_ptr<SilentAd>>& Made() { return static_cast<Network&>(Device::Ads()).Made; }
  void Ask() {
    const auto note = [this](char what) {
      // Checked for each answer, since ads may fire their events on other threads.
      EXPECT_EQ(std::this_thread::get_id(), gameThread_);
      Heard += what;
    };
    AdManager::Get()->ShowRewardedAdPlease({&caller_, [=] { note('+'); }}, {&caller_, [=] { note('-'); }},
                                           AdPlacements::WelcomeBack);
  }
  SilentAd& Show() {
    // The refresh makes a new ad, which is therefore the last in Made(). It must be told that it
    // has loaded, and a frame must pass, before a request can show it.
    AdManager::Get()->RefreshAd(AdPlacements::WelcomeBack);
    SilentAd& ad = *Made().back();
    ad.Loaded();
    Frames(1);
    Ask();
    EXPECT_EQ(ad.Shows, 1);
    EXPECT_EQ(Time::Scale(), 0);
    return ad;
  }
  // Nothing more comes, however long one waits.
  void ExpectEnd(const std::string& heard) {
    Seconds(0.5);
    EXPECT_EQ(Heard, heard);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(AdManager::Get()->InAdAsync);
    // Longer than both the ten seconds a late reward may take and the minute an open ad may last,
    // so a second answer from either would turn up here.
    Seconds(70);
    // Emptying Heard lets a test go through several ads and check each by itself.
    EXPECT_EQ(std::exchange(Heard, {}), heard);
  }

  std::string Heard;

 private:
  Referable caller_;
  std::thread::id gameThread_ = std::this_thread::get_id();
};

TEST_F(AdManagerTest, WithoutAnAdItFailsAtOnceAndLoadsAnother) {
  // SilentAd::IsLoaded() already returns true, but no Loaded event has been fired, and the
  // placement is not ready without it.
  EXPECT_FALSE(AdManager::Get()->IsRewardedAdReady(AdPlacements::WelcomeBack));
  Ask();
  EXPECT_EQ(Heard, "-");
  EXPECT_EQ(Made().size(), 2u);
  ExpectEnd("-");

  Show().FailedToShow();
  ExpectEnd("-");
}

TEST_F(AdManagerTest, ARewardCountsOnceAndUpToTenSecondsLate) {
  SilentAd& eager = Show();
  // The reward comes before the opening and again after it, and the ad closes twice, yet the
  // caller hears a single '+'.
  for (Event<>* news :
       {&eager.EarnedReward, &eager.Opening, &eager.EarnedReward, &eager.Closed, &eager.Closed})
    (*news)();
  ExpectEnd("+");

  // Here the ad closes before it pays. A reward 9.5 seconds later still counts; after 10.5 seconds
  // the caller has already heard '-', and the reward changes nothing.
  for (const auto& [late, heard] : {std::pair{9.5, "+"}, {10.5, "-"}}) {
    SilentAd& ad = Show();
    ad.Closed();
    Seconds(late);
    ad.EarnedReward();
    ExpectEnd(heard);
  }
}

TEST_F(AdManagerTest, AnAdThatNeverClosesPaysAfterAMinute) {
  SilentAd& ad = Show();
  Seconds(20);
  // Of the 60 seconds an ad may take, 20 are gone.
  EXPECT_EQ(AdManager::Get()->GetAdTimeHint(), 40);
  const std::size_t loads = Made().size();
  // That makes 60.1 seconds, past the limit, so another ad has been made by now. The reward and
  // the closing that follow must not pay a second time.
  Seconds(40.1);
  EXPECT_GT(Made().size(), loads);
  ad.EarnedReward();
  ad.Closed();
  ExpectEnd("+");
}

TEST_F(AdManagerTest, AnswersOfOtherThreadsWaitForTheGame) {
  SilentAd& ad = Show();
  std::thread([&ad] {
    ad.EarnedReward();
    ad.Closed();
  }).join();
  // Both events have fired, as the thread has been joined, but the answer waits until the game
  // runs its next frames in ExpectEnd().
  EXPECT_EQ(Heard, "");
  ExpectEnd("+");
}

TEST_F(AdManagerTest, NeitherAnotherAdNorASecondRequestDisturbsTheFirst) {
  // This ad gives way to the one that Show() makes for the same placement.
  SilentAd& replaced = *Made().front();
  AdManager::Get()->RefreshAd(AdPlacements::Other);
  SilentAd& other = *Made().back();
  SilentAd& shown = Show();
  // Asking while an ad is on the screen fails at once; that is the '-' in front of the first
  // request's '+'.
  Ask();
  for (SilentAd* wrong : {&replaced, &other}) {
    wrong->Closed();
    wrong->FailedToShow();
  }
  // Had a wrong ad's closing been taken for that of the shown one, the ten seconds for a late
  // reward would have run out by now.
  Seconds(11);
  EXPECT_EQ(Heard, "-");
  EXPECT_EQ(Time::Scale(), 0);
  shown.EarnedReward();
  shown.Closed();
  ExpectEnd("-+");
}

TEST_F(AdManagerTest, LoadsBeginInTurnAndSlowOnesAreReplaced) {
  PersonalisedAdsChoice.Store(false);
  AdManager::Get()->InitWithConsentStatus(false);  // as after a recovery
  // No ad here ever fires Loaded, so each load hangs. Five have begun after 119 seconds, and the
  // sixth follows before 121.
  Seconds(119);
  EXPECT_EQ(Made().size(), 5u);
  // The first ad was made under the constructor's consent and carries no extras; the latest was
  // made after consent was withdrawn.
  EXPECT_TRUE(Made().front()->Extras.empty());
  EXPECT_EQ(Made().back()->Extras["npa"], "1");
  Seconds(2);
  EXPECT_EQ(Made().size(), 6u);
}

TEST_F(AdManagerTest, ALoadThatHangsWhenTheSceneChangesIsReplacedInTheNext) {
  Seconds(600);
  Scenes::Load("MainScene");
  Frames(2);
  // Counted after the change of scene, so that ads made during the 600 seconds before it do not
  // help to reach the five.
  const std::size_t before = Made().size();
  Seconds(160);
  EXPECT_GE(Made().size(), before + 5);
}

}  // namespace
}  // namespace omnira
