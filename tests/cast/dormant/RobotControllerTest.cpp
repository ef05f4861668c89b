/*
 * Lets the robot play the late game at a raised time scale, started with the key 5 and stopped
 * with 6. It has to keep casting without running out of charges or getting stuck behind a screen,
 * and time has to run at 1 again once it is stopped.
 */
#include "GameFixture.h"
#include "cast/dormant/RobotController.h"
#include "columns/meter/WaiterController.h"
#include "pets/records/FurnitureStatus.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

class RobotControllerTest : public GameFixture {
 protected:
  // Done in the destructor so that the keys are switched off even when a failed ASSERT leaves the
  // test early. The first test counts on finding them off.
  ~RobotControllerTest() override { DeveloperKeys::Enable(false); }
};

TEST_F(RobotControllerTest, PlaysAHundredCastsOfTheLateGame) {
  Open("late-game");
  Player.Strike(Key{'5'});
  EXPECT_FALSE(RobotController::Get()->RobotActive) << "only for developers";

  DeveloperKeys::Enable(true);
  // It answers no screen of the furniture's.
  for (const auto& [group, status] : Data().FurnitureStatus) status->FurnitureProcTimeRegister = 1e9;
  const int boxes = ThePlayer::Get()->GetSimpleStat("BoxesOpened");
  Player.Strike(Key{'5'});
  for (int cast = 0; cast < 100; ++cast) {
    const int casts = Data().LifetimeCasts;
    // Waits for the count to pass its value at the start of the round, so each round stands for at
    // least one cast.
    Player.WaitUntil([&] { return Data().LifetimeCasts > casts; }, "cast " + std::to_string(cast));
    ASSERT_GE(Data().PowerCharges, 0);
    ASSERT_FALSE(qzCanvasManager::Get()->IsLive())
        << qzCanvasManager::Get()->CanvasStack.back()->Object().Name;
  }
  EXPECT_GT(ThePlayer::Get()->GetSimpleStat("BoxesOpened"), boxes + 50);

  Player.Strike(Key{'6'});
  const int casts = Data().LifetimeCasts;
  Seconds(20);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(Data().LifetimeCasts, casts);
}

TEST_F(RobotControllerTest, TimeRunsAsEverOnceItIsStoppedInAWaitersSlowMotion) {
  Open("late-game");
  Data().MapStack.clear();
  WaiterController::Get()->RollNewWaiterAndAdd();
  Data().WaiterDefinitions.front()->Ready = true;
  DeveloperKeys::Enable(true);
  const int casts = Data().LifetimeCasts;
  Player.Strike(Key{'5'});
  Player.WaitUntil([&] { return Data().LifetimeCasts > casts; }, "the cast");
  Frames(2);
  // The slow motion must have set in by now, or stopping would not show that its time scale is
  // undone too.
  ASSERT_LT(Time::Scale(), 10);
  Player.Strike(Key{'6'});
  Frames(2);
  EXPECT_EQ(Time::Scale(), 1);
}

}  // namespace
}  // namespace omnira
