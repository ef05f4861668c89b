/*
 * Plays the game from its launch until the player has one Omnira and has made one more cast, then
 * checks what was shown and done on the way, or just that the run gets there. The variants set a
 * rate of carelessness, or a callback in Meanwhile that leaves or relaunches the game, before they
 * call the shared playthrough.
 */
#include <set>

#include "FingerFixture.h"

namespace omnira {
namespace {

// From the first launch to the island after the first Omnira reset. Short enough for the sanitizers.
class FirstRunTest : public FingerFixture {
 protected:
  void PlayThroughFirstReset() {
    Launch();
    PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
    PlayCasts(1);
  }
};

TEST_F(FirstRunTest, AnAttentivePlayerIsShownEverything) {
  PlayThroughFirstReset();
  for (const char* lesson :
       {"T1", "DropperExplain", "GraduationFail", "LTTwo", "EgghogAgain", "LetsTryAgain",
        "SecondGraduationFail", "CattenballAgain", "ComboExplain", "ComboExplain2", "EnchantmentsFYI",
        "FavouritePetExplain", "FavouritePetSelectExplain", "TreehouseExplain", "CatalogExplain"})
    EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial(lesson)) << lesson;
  for (const char* deed : {"bought a card in the shop", "claimed an achievement", "picked a favourite"})
    EXPECT_TRUE(Story.Done.Counts.contains(deed)) << deed;
  EXPECT_LE(Data().LifetimeCasts, 70);
  EXPECT_FALSE(Data().OmniraUpgradeStatus.Empty());
  EXPECT_FALSE(Data().ActiveQuest) << "the last milestone ends with the run";
}

TEST_F(FirstRunTest, ACarelessPlayerGetsThereToo) {
  // Seed 4 plays with 0.1, seed 7 with 0.05.
  Finger.Carelessness = Seed % 2 == 0 ? 0.1 : 0.05;
  PlayThroughFirstReset();
}

TEST_F(FirstRunTest, SoDoesOneWhoIsAwayForANightAfterAnyCast) {
  constexpr double Night = 8 * 3600;
  Meanwhile = [this] {
    // Once home, 0.6 * 0.2 = 12 % of the calls relaunch and 48 % stay away.
    if (HasComeHome() && Life.Chance(0.6)) Life.Chance(0.2) ? Relaunch(Night) : StayAway(Night);
  };
  PlayThroughFirstReset();
}

TEST_F(FirstRunTest, SoDoesOneWhoClosesTheGameAtAnyLesson) {
  std::set<std::string> moments;
  Meanwhile = [&] {
    if (!IsTaught()) return;
    // The count of viewed tutorials is part of the key, so the same description is a new moment
    // after another lesson. Each moment draws its chance once, when it is first inserted.
    const std::string moment = FingerPlayer::Describe() + ' ' + std::to_string(Data().TutorialsViewed.Size());
    if (moments.insert(moment).second && Life.Chance(0.5)) Relaunch(60);
  };
  PlayThroughFirstReset();
}

}  // namespace
}  // namespace omnira
