/*
 * Makes gold and a party fall due in the very frames in which a run ends, and checks that neither
 * reaches the next one. A last test looks at how the pets are housed after a reset. Finish() must
 * come before WaitForNextRun(), since the click starts the passage and the run changes some
 * seconds later.
 */
#include "pets/IslandFixture.h"
#include "pets/island/NeoHardpoint.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/TreehouseManager.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/reset/OmniraGui.h"

namespace omnira {
namespace {

// Far more than the tests expect a new run to hold, so a balance below it shows that the drop was
// not carried over.
constexpr double Hoard = 1e30;

// The island lives on behind the show of an Omnira reset or an ascension, up to its last frame.
class IslandResetTest : public IslandFixture {
 protected:
  IslandResetTest() { Open("late-game"); }

  void Finish() {
    OmniraGui& reset = *OmniraGui::Get();
    reset.DoPrestige();
    Seconds(17);
    Data().BankedOmniraPoints = 0;
    reset.FinishClick();
  }
  // Steps until the reset counter rises, calling eachFrame before every step and so also before
  // the one in which the run changes. The limit of 700 frames ends a wait that would otherwise
  // hang.
  void WaitForNextRun(const std::function<void()>& eachFrame = [] {}) {
    const int resets = ThePlayer::Get()->GetOmniras();
    for (int frame = 0; ThePlayer::Get()->GetOmniras() == resets; ++frame) {
      ASSERT_LT(frame, 700);
      eachFrame();
      Frames(1);
    }
    Frames(1);
  }
  static FurnitureStatus& Piece(std::string_view name) {
    return TreehouseManager::Get()->DisplayOf(Database::Get()->GetBuildingByName(name)->BuildingID)->Status();
  }
  // A register at zero makes a piece due, so the bank pays Hoard and the balloon invites to a
  // party in the next frame.
  static void DropGoldAndInvitation() {
    Piece("Piggy Bank").DoubleRegister = Hoard;
    Piece("Piggy Bank").FurnitureProcTimeRegister = Piece("Balloon").FurnitureProcTimeRegister = 0;
  }
};

TEST_F(IslandResetTest, WhatIsPickedUpInTheLastFrameStaysBehind) {
  Give("DropperAutoCollectFlat", 200);
  Finish();
  Seconds(8.8);
  WaitForNextRun(DropGoldAndInvitation);
  EXPECT_LT(Data().BankedGold, Hoard);
  EXPECT_FALSE(Island().InParty);
}

TEST_F(IslandResetTest, NorDoesItFollowIntoANewLifetime) {
  Give("DropperAutoCollectFlat", 200);
  AscensionGui& ascension = *AscensionGui::Get();
  ascension.ShowYourselfYouCoward();
  for (int page = 0; page < 2; ++page) ascension.ForwardClick();
  Time::SetPace(60);
  for (int frame = 0, before = Data().timesAscended; Data().timesAscended == before; ++frame) {
    ASSERT_LT(frame, 1000);
    DropGoldAndInvitation();
    // Saves in every frame, so gold picked up just before the ascension would be in the save that
    // Reopen() reads below.
    ThePlayer::Get()->Flush();
    Frames(1);
  }
  Reopen();
  EXPECT_LT(Data().BankedGold, Hoard);
}

TEST_F(IslandResetTest, EgghogAndThreeFavouritesFindRoomInTheHouse) {
  Data().FavouritePet1 = "Pokey";
  Data().FavouritePet2 = "Muffle";
  Data().FavouritePet3 = "Bluesky";
  Finish();
  WaitForNextRun();
  ASSERT_GE(Island().LiveActors.Size(), 4u);
  for (const auto& [name, actor] : Island().LiveActors) {
    const NeoHardpoint& home = *actor->HomeHardpoint;
    EXPECT_LE(int(home.PetsOnIt().size()), home.PreferredCapacity) << name;
  }
}

}  // namespace
}  // namespace omnira
