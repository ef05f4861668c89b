/*
 * Drives the services behind Device (ads, reviews, analytics, notifications, consent, cloud slots,
 * links) and checks what they answer and log. Answers arrive through callbacks bound to a
 * Referable, so the tests run frames between a request and the check of its outcome. The fixture
 * collects the log lines, which stand for what would have left the device. A Presenter in the
 * scene plays the part of the player where a dialog or an ad is involved.
 */
#include "engine/EngineFixture.h"
#include "engine/device/Answers.h"
#include "engine/device/Device.h"
#include "engine/device/DevicePresenter.h"
#include "engine/scene/SceneObject.h"
#include "engine/store/EmptySaveFolder.h"

namespace engine {
namespace {

using Lines = std::vector<std::string>;

class DeviceTest : public EngineFixture {
 protected:
  // The forms are shared by the whole program, so they are emptied before and after a test. An
  // error in the log fails the running test, even if the test never looks at the log.
  DeviceTest() {
    Device::Forms() = {};
    sink_ = Log::SetSink([this](Log::Level level, std::string_view line) {
      log_.emplace_back(line);
      if (level == Log::Level::Error) ADD_FAILURE() << line;
    });
  }
  // The sink captures this fixture, so it has to be taken out before log_ is destroyed.
  ~DeviceTest() override {
    Log::SetSink(sink_);
    Device::Forms() = {};
  }

  const EmptySaveFolder saves_;
  Referable player_;
  Lines log_;

 private:
  Log::Sink sink_;
};

class Presenter final : public DevicePresenter {
 public:
  bool Watches = true;
  int Reviews = 0;
  // Plays the whole ad within the call. An ad closed early differs only in that watched is left
  // uncalled.
  void ShowAd(Callback<> watched, Callback<> closed) override {
    if (Watches) watched();
    closed();
  }
  // Refuses one toggle and leaves the others alone, so a test can tell a changed toggle from an
  // untouched one.
  void ShowConsent(Consent& consent, bool) override { consent.Toggle("Analytics", false); }
  void AskForReview() override { ++Reviews; }
};

// Values that differ by powers of ten show which answers came: 1 + 100 = 101, while the 10 is lost
// with its receiver.
TEST_F(DeviceTest, AnswersComeInALaterFrameUnlessNobodyWaits) {
  int answer = 0;
  auto goner = std::make_unique<Referable>();
  Answers::Send(Callback<int>{&player_, [&](int value) { answer += value; }}, 1);
  Answers::Send(Callback<int>{goner.get(), [&](int value) { answer += value; }}, 10);
  Answers::SendFrom<int>([] { return 100; }, {&player_, [&](int value) { answer += value; }});
  EXPECT_EQ(answer, 0);
  // Destroyed after its answer was sent but before the frame that would deliver it.
  goner.reset();
  Frames(1);
  EXPECT_EQ(answer, 101);
}

TEST_F(DeviceTest, ThePlayerIsAskedForAReviewOnce) {
  const auto& presenter = SceneObject::Create("Dialogs").Add<Presenter>();
  for (int request = 0; request < 3; ++request) Device::StoreReview().Request();
  EXPECT_EQ(presenter.Reviews, 1);
}

// One way an ad can go, with the events it should tell in their order. Watches has no effect where
// there is no presenter.
struct AdCase {
  const char* Name;
  bool HasPresenter, Watches;
  Lines Events;
};

TEST_F(DeviceTest, AnAdTellsHowItWent) {
  const AdCase cases[] = {
      {"watched", true, true, {"loaded", "opening", "reward", "closed"}},
      {"closed early", true, false, {"loaded", "opening", "closed"}},
      {"nothing to show it on", false, false, {"loaded", "failed"}},
  };
  for (const auto& [name, hasPresenter, watches, expected] : cases) {
    SCOPED_TRACE(name);
    SceneObject& card = SceneObject::Create("Card");
    if (hasPresenter) card.Add<Presenter>().Watches = watches;
    Lines events;
    const auto note = [&](const char* event) {
      return Callback<>{&player_, [&events, event] { events.push_back(event); }};
    };
    // Held by a shared pointer because a listener below lets go of the ad in the middle of its
    // Closed event; the ad has to survive until that call is over.
    std::shared_ptr<RewardedAd> ad = Device::Ads().Create("unit");
    ad->Loaded.Add(note("loaded"));
    ad->Opening.Add(note("opening"));
    ad->EarnedReward.Add(note("reward"));
    ad->FailedToShow.Add(note("failed"));
    ad->Closed.Add(note("closed"));
    // Whoever hears of the close starts afresh at once.
    ad->Closed.Add({&player_, [&ad] { ad.reset(); }});
    ad->Load({{"npa", "1"}});
    EXPECT_FALSE(ad->IsLoaded());
    Frames(2);
    EXPECT_TRUE(ad->IsLoaded());
    ad->Show();
    // Show has told nothing yet: the single event is still "loaded", and the rest follow in later
    // frames.
    EXPECT_EQ(events.size(), 1u);
    Frames(5);
    EXPECT_EQ(events, expected);
    // The last case counts on no presenter being left in the scene, so the card of the case before
    // must be gone by then.
    card.Destroy();
    Frames(1);
  }
}

TEST_F(DeviceTest, NothingLeavesTheDeviceAgainstThePlayersChoice) {
  const auto sendAll = [&] {
    // Emptied on each call, so the returned lines belong to this round alone.
    log_.clear();
    Device::Analytics().Send("Takeoff", {{"Level", 3}, {"Days", 1.5}});
    Device::Attribution().Send("ad_watched");
    // 86400 seconds after the start of 1970 is exactly one day, which the log shows as 1970-01-02
    // 00:00:00 UTC.
    Device::Notifications().Schedule({86400, "Golden Map Ready", "Time to launch!", "See what's inside!"});
    return log_;
  };
  EXPECT_EQ(sendAll(), Lines{});
  Device::Notifications().Initialise();
  Device::Attribution().Start();
  // Being started is not enough; until consent is given the services stay silent.
  EXPECT_EQ(sendAll(), Lines{});
  Device::Analytics().SetEnabled(true);
  Device::Notifications().SetConsent(true);
  EXPECT_EQ(sendAll(),
            (Lines{"analytics: Takeoff Level=3 Days=1.5", "attribution: ad_watched",
                   "notification for 1970-01-02 00:00:00 UTC: Golden Map Ready | Time to launch! | "
                   "See what's inside!"}));
  Device::Analytics().SetEnabled(false);
  Device::Notifications().SetConsent(false);
  EXPECT_EQ(sendAll(), Lines{});
}

TEST_F(DeviceTest, TheConsentDialogKeepsWhatWasChosen) {
  SceneObject::Create("Dialogs").Add<Presenter>();
  Consent& consent = Device::Consent();
  consent.Toggles = {{"Analytics", "Analytics", "", true}, {"Notifications", "Notifications", "", true}};
  Lines changes;
  consent.ToggleChanged.Add(
      {&player_, [&](const std::string& id, bool on) { changes.push_back(id + (on ? " on" : " off")); }});
  // The second dialog sets Analytics to the value it already has, so ToggleChanged is not told
  // again and changes keeps a single entry.
  consent.ShowDialog(true);
  consent.ShowDialog(true);
  EXPECT_EQ(changes, Lines{"Analytics off"});
  EXPECT_FALSE(consent.Toggles[0].On);
  EXPECT_TRUE(consent.Toggles[1].On);
}

TEST_F(DeviceTest, CloudSlotsAreKeptInAFolder) {
  CloudSaves& cloud = Device::CloudSaves();
  // "?" means that no answer has come yet. An empty error cannot serve for that, as it reports
  // success.
  std::string text = "?", error = "?";
  std::vector<std::string> names;
  const auto write = [&](const std::string& name) {
    error = "?";
    cloud.Write({name}, "{\"Gold\":1}", {&player_, [&](const std::string& e) { error = e; }});
    EXPECT_EQ(error, "?");
    Frames(1);
  };
  const auto fetch = [&] {
    cloud.FetchAll({&player_, [&](const std::vector<SavedGame>& games, const std::string& e) {
                      // Cleared only when the answer arrives, so the empty list expected after
                      // signing out also proves that FetchAll answered.
                      names.clear();
                      for (const SavedGame& game : games) names.push_back(game.Name);
                      error = e;
                    }});
    Frames(1);
  };

  write("backup");
  EXPECT_EQ(error, "");
  fetch();
  EXPECT_EQ(names, Lines{"backup"});
  cloud.Read({"backup"}, {&player_, [&](const std::string& t, const std::string&) { text = t; }});
  Frames(1);
  EXPECT_EQ(text, "{\"Gold\":1}");

  // A slot's name becomes part of a path, so one that would lead out of the folder is refused with
  // an error.
  write("../save/mine");
  EXPECT_NE(error, "");

  cloud.SignOut();
  write("backup");
  EXPECT_EQ(error, "not signed in");
  fetch();
  EXPECT_EQ(names, Lines{});
}

// The part of an address after the question mark may hold private text, so the log leaves it out:
// "?x=1" and "?body=save" are missing below.
TEST_F(DeviceTest, OnlyLinksAreOpened) {
  for (const char* address : {"https://example.org/forum?x=1", "mailto:help@example.org?body=save",
                              "file:///etc/passwd", "-h", "javascript:alert(1)"})
    Device::Links().Open(address);
  EXPECT_EQ(log_,
            (Lines{"link: https://example.org/forum", "link: mailto:help@example.org",
                   "not a link: file:///etc/passwd", "not a link: -h", "not a link: javascript:alert(1)"}));
}

}  // namespace
}  // namespace engine
