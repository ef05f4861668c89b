/*
 * Plays a new game with a simulated finger, closes it in the middle of the first lessons and
 * checks what is there after the next start. A hook on each drawn frame keeps a snapshot of the
 * belongings while the player is at home, and Close compares the restarted game with the last one.
 * One test closes the game at each new thing that a lesson points at, the other at random times
 * and in random ways. Both launch first and start watching before they play.
 */
#include <map>
#include <string>

#include "FingerFixture.h"
#include "foundation/Texts.h"
#include "pets/records/PetStatus.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

// The first casts teach something each. Who closes the game in the middle of a lesson gets it once more, and
// has all that was there when they were last at home with nothing open.
class FirstGameTest : public FingerFixture {
 protected:
  using Belongings = std::map<std::string, double>;
  // The last test draws these by number, so they have to stay 0, 1 and 2.
  enum Exit { Quits, IsPutAwayAndKilled, IsKilled };

  void SetUp() override {
#if __has_feature(address_sanitizer)
    GTEST_SKIP() << "too slow under the sanitizers";
#endif
  }
  // Turns everything into numbers that should not fall, with 1 and 0 for yes and no, so that one
  // comparison fits all.
  static Belongings Count() {
    const PlayerData& data = Data();
    Belongings all{{"casts", data.LifetimeCasts},
                   {"island level", data.CurrentAdvancementLevel},
                   {"launcher", data.LauncherQuality},
                   {"gold earned", data.LifetimeGoldEarned}};
    for (const auto& [name, status] : data.PetStatuses) {
      all[name] = status->Discovered;
      // Keeps the sum rising over a break: 40 droppers and 2 breaks count 2040, and with the
      // droppers used up and 3 breaks it is 3000. It works while a break uses up fewer than 1000.
      constexpr double DroppersOfABreak = 1000;  // it uses them up
      all["droppers of " + name] =
          status->PrimaryGeneratorCount + DroppersOfABreak * status->PrimaryGeneratorPrestiges;
    }
    for (const auto& [name, status] : data.UpgradeStatus) all[name] = status == UpgradeStatus::Purchased;
    return all;
  }
  void WatchBelongings() {
    Loop().Draw.push_back([this] {
      if (PlayerActivity::IsAtHome() && Data().LifetimeCasts > 0) belongings_ = Count();
    });
  }
  void Close(Exit exit) {
    SCOPED_TRACE(FingerPlayer::Describe() + (exit == Quits ? ", quits" : ", is killed"));
    // Here the loop is told that the game goes to the background. With IsKilled it gets no such
    // notice.
    if (exit == IsPutAwayAndKilled) Loop().ToBackground();
    if (exit == Quits) {
      Relaunch(60);
    } else {
      SaveGameManager::Get()->FinishSaving();
      StartAgain();
      Launch();
      Player.WaitForScene("MainScene");
      Frames(1);
    }
    constexpr double SecondsBetweenSaves = 60, MostOfAGust = 5;
    // Gold may fall short by what pets bring between two saves and one gust. At a rate of 2 that
    // is 60 * 2 + 5 = 125.
    belongings_["gold earned"] -= SecondsBetweenSaves * PassiveIncome::Get()->PetGenerationRate + MostOfAGust;
    Belongings now = Count();
    // What is missing after the start reads as 0, so a lost pet or upgrade fails as well.
    for (const auto& [what, amount] : belongings_) EXPECT_GE(now[what], amount) << what;
    // Not before the comparison, or a frame at home would replace the old snapshot with the new
    // state.
    WatchBelongings();
  }

 private:
  Belongings belongings_;
};

// The next start points there again. Only for the letter the mailbox just pulses.
TEST_F(FirstGameTest, GoesOnWithWhatItPointedAtWhenItWasClosed) {
  // Gives the casts and the name, such as "3 Invoker", or nothing if no lesson points anywhere.
  // The count tells the same button in two lessons apart.
  const auto pointsAt = [] {
    const qzInputModule& locks = *qzInputModule::Get();
    const SceneObject* target = locks.ObjectAllowedToBreakFullBlockFules.Get();
    if (!target) target = locks.OnlyButton();
    return target ? std::to_string(Data().LifetimeCasts) + ' ' + target->Name : "";
  };
  constexpr int LastCastThatPoints = 5;
  Launch();
  WatchBelongings();
  std::string places;
  // Each place closes the game once. After the restart it is already in the list, so the finger
  // plays on past it.
  const auto isNew = [&] {
    return PlayerActivity::IsAtHome() && !pointsAt().empty() && !Contains(places, pointsAt());
  };
  for (;;) {
    PlayUntil([&] { return isNew() || Data().LifetimeCasts > LastCastThatPoints; });
    if (Data().LifetimeCasts > LastCastThatPoints) break;
    const std::string place = pointsAt();
    places += place + '\n';
    Close(IsKilled);
    EXPECT_EQ(pointsAt(), Contains(place, "MainButton") ? "" : place);
  }
  EXPECT_EQ(places,
            "1 Invoker\n1 BigIslandLevelupButton\n3 Invoker\n3 BigIslandLevelupButton\n5 Invoker\n"
            "5 BigIslandLevelupButton\n5 MainButton\n");
}

TEST_F(FirstGameTest, MissesNothingHoweverOftenItIsClosed) {
  constexpr float MeanSecondsOfPlay = 35;  // less than the first lesson takes, now and then
  constexpr int FirstCastWithoutLesson = 11;
  Launch();
  WatchBelongings();
  const auto isDone = [] { return Data().LifetimeCasts >= FirstCastWithoutLesson && FingerPlayer::IsHome(); };
  for (bool isOver = false; !isOver;) {
    // Evenly spread from 0 to 70 seconds, which makes 35 on average.
    const double end = Story.Seconds() + Life.Range(0.f, 2 * MeanSecondsOfPlay);
    PlayUntil([&] { return isDone() || Story.Seconds() >= end; });
    // PlayUntil stops for either reason, so the end of the lessons is asked for again before the
    // game is closed.
    isOver = isDone();
    if (!isOver) Close(Exit(Life.Range(0, 3)));
  }
  for (const char* lesson :
       {"T1", "CompletedFirstPetInspection", "DropperExplain", "GraduationFail", "T3", "LTTwo", "EgghogAgain",
        "DoneFirstGoalerInspection", "LetsTryAgain", "SecondGraduationFail", "NewTuteLT4",
        "DoneCattenballInspection", "ComboExplain", "ComboExplain2"})
    EXPECT_TRUE(Data().TutorialsViewed.Has(lesson)) << lesson;
  EXPECT_GE(Data().CurrentAdvancementLevel, 2);
}

}  // namespace
}  // namespace omnira
