#include <cstdlib>
#include <iostream>
#include <set>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"

namespace omnira {
namespace {

// From the first launch to the island after the first Omnira reset, with a finger alone.
//
// FIRST_RUN_SEED=7 plays other games. FIRST_RUN_DIARY=1 tells all that comes before the player, and
// FIRST_RUN_PICTURES=FOLDER shows each lesson, and where the game ended.
class FirstRunTest : public GameFixture {
 protected:
  FirstRunTest() {
    Random::Rules().Seed(Seed);
    Open();
  }

  ~FirstRunTest() override {
    if (Pictures) SavePicture("end");
  }

  static int SeedAskedFor() {
    const char* seed = std::getenv("FIRST_RUN_SEED");
    return seed ? std::atoi(seed) : 1;
  }
  static bool IsTaught() {
    return InputManager::Get() &&
           (qzInputModule::Get()->IsLocked() || TutorialUI::IsShown() || TutorialAreaHighligher::Get()->demo);
  }

  void SavePicture(const std::string& name) const {
    SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
    SceneDrawer::Draw(painter);
    painter.SavePng(std::string(Pictures) + '/' + name + ".png");
  }

  void KeepDiary() {
    const std::string entry = FingerPlayer::Describe();
    if (std::exchange(lastEntry_, entry) == entry) return;
    if (TellsAll) std::cout << int(Time::Real()) << " s: " << lastEntry_ << std::endl;
    if (!Pictures || !IsTaught()) return;
    Seconds(0.6);
    if (IsTaught()) SavePicture(std::to_string(++lastPicture_));
  }

  void PlayThroughFirstReset(const std::function<void()>& meanwhile = {}) {
    Finger.BetweenTurns = [&] {
      if (TellsAll || Pictures) KeepDiary();
      if (meanwhile) meanwhile();
    };
    Finger.PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
    const int casts = Data().LifetimeCasts;
    Finger.PlayUntil([casts] { return Data().LifetimeCasts > casts && FingerPlayer::IsHome(); });
  }

  const int Seed = SeedAskedFor();
  const bool TellsAll = std::getenv("FIRST_RUN_DIARY");
  const char* const Pictures = std::getenv("FIRST_RUN_PICTURES");
  FingerPlayer Finger{Loop(), std::uint64_t(Seed)};

 private:
  std::string lastEntry_;
  int lastPicture_ = 100;
};

TEST_F(FirstRunTest, AnAttentivePlayerIsShownEverything) {
  PlayThroughFirstReset();
  for (const char* lesson :
       {"T1", "DropperExplain", "GraduationFail", "LTTwo", "EgghogAgain", "LetsTryAgain",
        "SecondGraduationFail", "CattenballAgain", "ComboExplain", "ComboExplain2", "EnchantmentsFYI",
        "FavouritePetExplain", "FavouritePetSelectExplain", "TreehouseExplain", "CatalogExplain"})
    EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial(lesson)) << lesson;
  EXPECT_LE(Data().LifetimeCasts, 70);
  EXPECT_FALSE(Data().OmniraUpgradeStatus.Empty());
  EXPECT_FALSE(Data().ActiveQuest) << "the last milestone ends with the run";
}

TEST_F(FirstRunTest, ACarelessPlayerGetsThereToo) {
  Finger.Carelessness = Seed % 2 == 0 ? 0.1 : 0.05;
  PlayThroughFirstReset();
}

TEST_F(FirstRunTest, SoDoesOneWhoIsAwayForANightAfterAnyCast) {
  Random nights(Seed);
  int lastCast = 0;
  PlayThroughFirstReset([&] {
    if (FingerPlayer::IsHome() && std::exchange(lastCast, Data().LifetimeCasts) != Data().LifetimeCasts &&
        nights.Chance(0.6))
      StayAway(8 * 3600);
  });
}

TEST_F(FirstRunTest, SoDoesOneWhoClosesTheGameAtAnyLesson) {
  Random moods(Seed);
  std::set<std::string> moments;
  PlayThroughFirstReset([&] {
    if (!IsTaught()) return;
    const std::string moment = FingerPlayer::Describe() + ' ' + std::to_string(Data().TutorialsViewed.Size());
    if (moments.insert(moment).second && moods.Chance(0.5)) Reopen(60);
  });
}

}  // namespace
}  // namespace omnira
