#include <cstdlib>
#include <iostream>
#include <set>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "foundation/Texts.h"
#include "shell/input/InputManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/launcher/LauncherRules.h"
#include "whole/Chronicle.h"

namespace omnira {
namespace {

constexpr int LastProperBiome = 20;
constexpr double Minute = 60, Hour = 3600;
constexpr double MostHours = 9;

constexpr const char* ScreensOnTheWay[] = {"AdCard",
                                           "CheevoGui",
                                           "EggHatchAnimator",
                                           "FavouritePetSelectionGui",
                                           "FocusForgeGui",
                                           "FurnitureGui",
                                           "IdolBlessingGui",
                                           "MessageTickerMessage",
                                           "OmniraGui",
                                           "Perkflow",
                                           "PetInspectionGui",
                                           "PetInteractableSelectionGui",
                                           "PetTeamGui",
                                           "RaraGui",
                                           "RealtimePrestigeUpAnimator",
                                           "ReportCard",
                                           "SimpleShop",
                                           "SingularMapSelector",
                                           "TechnologyGui",
                                           "TicketMachineAnimator"};

// From the first launch to the last proper biome, with a finger alone. That is hours of play, so it wants an
// optimised build, and runs only where OMNIRA_WHOLE_GAME is set.
//
// WHOLE_GAME_SEED=7 plays other games. WHOLE_GAME_DIARY=1 tells all that comes before the player, and
// WHOLE_GAME_PICTURE=FILE shows where the game ended.
class WholeGameTest : public GameFixture {
 protected:
  void SetUp() override {
#if __has_feature(address_sanitizer)
    GTEST_SKIP() << "too slow under the sanitizers, where FirstRunTest stands in";
#endif
    if (!std::getenv("OMNIRA_WHOLE_GAME")) GTEST_SKIP() << "OMNIRA_WHOLE_GAME isn't set";
    fixtureSink_ = Log::SetSink([this](Log::Level level, std::string_view line) {
      // Missing pictures and sounds are among the warnings.
      if (level == Log::Level::Warning) ADD_FAILURE() << line << "\nat " << lastEntry_;
      fixtureSink_(level, line);
    });
    Random::Rules().Seed(Seed);
    Open();
    Story.Watch(Loop());
    Finger.SecondsOfRest = 8;
    Finger.SecondsOfReaction = 0.1;
    Finger.SecondsOfPatience = 6 * Minute;
  }

  void TearDown() override {
    if (!fixtureSink_) return;
    Log::SetSink(fixtureSink_);
    Tell();
    if (const char* file = std::getenv("WHOLE_GAME_PICTURE")) {
      SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
      SceneDrawer::Draw(painter);
      painter.SavePng(file);
    }
  }

  static int SeedAskedFor() {
    const char* seed = std::getenv("WHOLE_GAME_SEED");
    return seed ? std::atoi(seed) : 1;
  }

  void PlayToLastBiome(const std::function<void()>& meanwhile = {}) {
    Finger.BetweenTurns = [&] {
      if (Story.Seconds() > MostHours * Hour) throw std::runtime_error("the last biome is out of reach");
      LookAtNewScreen();
      if (meanwhile) meanwhile();
      Story.Note();
    };
    Finger.PlayUntil([this] { return Story.Runs.back().DeepestBiome == LastProperBiome; }, 1500);

    for (const char* screen : ScreensOnTheWay) EXPECT_TRUE(Story.Screens.contains(screen)) << screen;
    // The second run is the first that begins with pets and furniture.
    const Chronicle::Run &second = Story.Runs.at(1), &last = Story.Runs.back();
    EXPECT_LE(last.Objects, second.Objects + 100);
    EXPECT_LE(last.MostObjects, 2 * second.MostObjects);
    EXPECT_LE(last.HeapBytes, second.HeapBytes + 1'500'000);
  }

  Chronicle Story;
  const int Seed = SeedAskedFor();
  FingerPlayer Finger{Loop(), std::uint64_t(Seed)};

 private:
  // Laying its texts out also looks up the pictures within them.
  void LookAtNewScreen() {
    const std::string entry = FingerPlayer::Describe();
    if (std::exchange(lastEntry_, entry) == entry) return;
    if (std::getenv("WHOLE_GAME_DIARY")) WriteDiary(entry);
    if (const SceneObject* screen = FingerPlayer::FrontScreen())
      for (std::string& blemish : FindBlemishes(*screen)) blemishes_.insert(std::move(blemish));
  }

  void WriteDiary(const std::string& entry) const {
    std::cout << int(Story.Seconds()) << " s: " << ReplaceAll(entry, "\n", " ") << ", biome "
              << Story.Runs.back().DeepestBiome << ", gold " << Data().BankedGold << ", tickets "
              << Data().BankedTickets;
    if (InputManager::Get()) {
      std::cout << ", throws " << LauncherRules::Distance() << " of " << LauncherRules::DistanceCap()
                << " m, touch " << BattlefieldFilter::Get()->AdvancedFilterTouchPower(0) << ", maps "
                << Data().MapStack.size();
      for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
        if (box && !box->IsMerchantBox())
          std::cout << ", " << box->PullableTemplate->BaseTemplate->PullableName << ' '
                    << int(box->CurrentHitPoints) << '/' << box->CountUnreleased();
      }
    }
    std::cout << std::endl;
  }

  void Tell() const {
    std::cout << Story.Table() << "seed " << Seed << ": " << Story.Seconds() / Hour << " hours, "
              << Story.Runs.size() << " runs\nslowest frame: " << Story.SlowestFrameSeconds * 1000
              << " ms, at " << Story.SlowestFrame << "; " << Story.FramesOverLimit << " of " << Story.Frames
              << " over " << Chronicle::FrameLimitSeconds * 1000 << " ms"
              << "\nminutes spent:";
    for (const auto& [screen, seconds] : Story.Screens)
      std::cout << ' ' << screen << ' ' << int(seconds / Minute);
    std::cout << '\n';
    for (const std::string& blemish : blemishes_) std::cout << "blemish: " << blemish << '\n';
  }

  Log::Sink fixtureSink_;
  std::string lastEntry_;
  std::set<std::string> blemishes_;
};

TEST_F(WholeGameTest, IsPlayedToTheLastBiomeWithNightsAndRestarts) {
  Random life(Seed);
  int lastCast = 0;
  PlayToLastBiome([&] {
    const bool isNewlyHome =
        FingerPlayer::IsHome() && std::exchange(lastCast, Data().LifetimeCasts) != Data().LifetimeCasts;
    if (isNewlyHome && life.Chance(0.02)) {
      Story.LookAway();
      StayAway(8 * Hour);
    } else if (life.Chance(0.0001)) {
      Reopen(life.Chance(0.5) ? Minute : 10 * Hour);
      Random::Rules().Seed(life.Range(0, 1'000'000));
      Story.Watch(Loop());
    }
  });
}

// The game is meant to take 3.5 to 7 hours and 6 to 12 runs, the first of them 35 to 70 minutes. Any change
// makes another game of the same seed, so only what luck can't explain fails.
TEST_F(WholeGameTest, KeepsItsPaceInOneSitting) {
  PlayToLastBiome();
  EXPECT_GE(Story.Seconds(), 3 * Hour);
  EXPECT_GE(Story.Runs.size(), 5);
  EXPECT_GE(Story.Runs.front().Seconds, 25 * Minute);
  for (const Chronicle::Run& run : Story.Runs) EXPECT_LE(run.LongestWaitSeconds, 20 * Minute);
}

}  // namespace
}  // namespace omnira
