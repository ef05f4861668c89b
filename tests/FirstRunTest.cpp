#include <cstdlib>
#include <iostream>
#include <set>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

// From the first launch to the island after the first Omnira reset, with a finger alone.
// FIRST_RUN_SEED=7 plays other games; FIRST_RUN_TRACE=1 tells what lies before the player.
class FirstRunTest : public GameFixture {
 protected:
  FirstRunTest() {
    Random::Rules().Seed(Seed);
    Open();
  }

  static int SeedAskedFor() {
    const char* seed = std::getenv("FIRST_RUN_SEED");
    return seed ? std::atoi(seed) : 1;
  }
  static bool IsHome() {
    return InputManager::Get() && InputManager::Get()->CurrentState == GameState::ViewingHome;
  }

  void PlayThroughFirstReset(const std::function<void()>& meanwhile = {}) {
    const bool traces = std::getenv("FIRST_RUN_TRACE");
    Finger.BetweenTurns = [&, last = std::string()]() mutable {
      if (traces && std::exchange(last, FingerPlayer::Describe()) != last)
        std::cout << int(Time::Real()) << " s: " << last << std::endl;
      if (meanwhile) meanwhile();
    };
    Finger.PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
    const int casts = Data().LifetimeCasts;
    Finger.PlayUntil([casts] { return Data().LifetimeCasts > casts && IsHome(); });
  }

  const int Seed = SeedAskedFor();
  FingerPlayer Finger{Loop(), std::uint64_t(Seed)};
};

TEST_F(FirstRunTest, AnAttentivePlayerIsShownEverything) {
  PlayThroughFirstReset();
  for (const char* lesson :
       {"T1", "DropperExplain", "GraduationFail", "LTTwo", "EgghogAgain", "LetsTryAgain", "SecondGraduationFail",
        "CattenballAgain", "ComboExplain", "ComboExplain2", "EnchantmentsFYI", "FavouritePetExplain",
        "FavouritePetSelectExplain", "TreehouseExplain", "CatalogExplain"})
    EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial(lesson)) << lesson;
  EXPECT_LE(Data().LifetimeCasts, 55);
  EXPECT_FALSE(Data().OmniraUpgradeStatus.Empty());
  EXPECT_FALSE(Data().ActiveQuest) << "the last milestone ends with the run";
}

TEST_F(FirstRunTest, ACarelessPlayerGetsThereToo) {
  Finger.Carelessness = 0.05;
  PlayThroughFirstReset();
}

TEST_F(FirstRunTest, SoDoesOneWhoIsAwayForANightAfterAnyCast) {
  Random nights(Seed);
  int lastCast = 0;
  PlayThroughFirstReset([&] {
    if (IsHome() && std::exchange(lastCast, Data().LifetimeCasts) != lastCast && nights.Chance(0.6))
      StayAway(8 * 3600);
  });
}

TEST_F(FirstRunTest, SoDoesOneWhoClosesTheGameAtAnyLesson) {
  Random moods(Seed);
  std::set<std::string> moments;
  PlayThroughFirstReset([&] {
    const bool isTaught = InputManager::Get() && (qzInputModule::Get()->IsLocked() || Time::Scale() < 0.01f ||
                                                  TutorialAreaHighligher::Get()->demo);
    if (!isTaught) return;
    const std::string moment = FingerPlayer::Describe() + ' ' + std::to_string(Data().TutorialsViewed.Size());
    if (moments.insert(moment).second && moods.Chance(0.5)) Reopen(60);
  });
}

}  // namespace
}  // namespace omnira
