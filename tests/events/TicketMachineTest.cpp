/*
 * Plays the ticket machine from winning tickets to collecting them, and on to its screen, its save
 * and its lesson. Wins go to the bank and, tenfold, into the machine; collecting banks the
 * contents, raises the level and starts the next machine partly filled. The numbers change at once
 * and the screens count after them, so the tests check the data first and then wait for the
 * display.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/tickets/GetTicketsGui.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "events/tickets/TicketMachine.h"
#include "events/tickets/TicketMachineAnimator.h"
#include "foundation/Texts.h"
#include "missions/lessons/TutorialUI.h"
#include "shell/input/qzInputModule.h"
#include "state/records/Buff.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

class TicketMachineTest : public GameFixture {
 protected:
  TicketMachineTest() { Open("cast-ten"); }
};

TEST_F(TicketMachineTest, EachTicketWonAddsTenToTheMachineUntilItIsFull) {
  const struct {
    // At level 1, 50 tickets add 500 and the machine stops at 5000, so 4501 loses one. Level 2
    // adds a quarter more: 500 + 100 * 10 * 1.25 = 1750.
    int Level, Contents, Won, Filled;
  } cases[] = {{1, 100, 50, 600}, {1, 4500, 50, 5000}, {1, 4501, 50, 5000}, {2, 500, 100, 1750}};
  for (const auto& [level, contents, won, filled] : cases) {
    Data().TicketMachineLevel = level;
    Data().TicketMachineContents = contents;
    Data().BankedTickets = 7;
    TicketMachine::Win(won);
    EXPECT_EQ(Data().BankedTickets, 7 + won);
    EXPECT_EQ(Data().TicketMachineContents, filled) << "level " << level << " with " << contents;
  }
  // Goes on from the last case: 7 + 100 tickets in the bank and 1750 in a machine of level 2.
  EXPECT_EQ(TicketMachine::Collect(), 1750);
  EXPECT_EQ(Data().BankedTickets, 107 + 1750);
  EXPECT_EQ(Data().TicketMachineLevel, 3);
  EXPECT_EQ(Data().TicketMachineContents, 750);
}

TEST_F(TicketMachineTest, CollectingBanksItsContentsAndRaisesItsLevel) {
  Give("TicketFeverTimeFlat", 2);
  Give("TicketFeverValueFlat", 3);
  ThePlayer::Get()->AddTicketMachineContents(500);
  GetTicketsGui::Get()->ShowYourselfYouCoward();
  // The signs around each figure make it match as a whole, so 600 is not found in 1600.
  for (const char* figure : {">600<", ">+1000<", ">+25%<"})
    EXPECT_TRUE(Says("UpgradeTicketMachineText", figure));
  EXPECT_FALSE(SceneObject::FindByName("UpgradeButton")->Find<Button>()->Interactable()) << "it isn't full";

  GetTicketsGui::Get()->CollectTicketMachine();
  EXPECT_EQ(Data().BankedTickets, 600);
  EXPECT_EQ(Data().TicketMachineLevel, 2);
  EXPECT_EQ(Data().TicketMachineContents, 500);
  // The show still tells the old state, first 0 tickets and later level 1, though the data is
  // already at 600 and 2.
  Seconds(4);
  EXPECT_TRUE(Says("PlayerTicketsDisplay", ">0"));
  Seconds(6);
  EXPECT_TRUE(Says("InformationGroupHeader", "Lv. 1"));
  Seconds(6.5);
  EXPECT_TRUE(Says("InformationGroupHeader", "Lv. 2"));
  EXPECT_TRUE(Says("PlayerTicketsDisplay", ">600"));
  EXPECT_EQ(FindBlemishes(TicketMachineAnimator::Get()->Object()), std::vector<std::string>());

  Player.Tap("TicketMachineAnimator/CloseButton");
  const Buff& fever = *Data().ActiveBuffs.At("Ticket Fever");
  // The fever has its full time when the show is closed, although more than 16 seconds have passed
  // since collecting.
  EXPECT_NEAR(fever.ExpiryValue, 120, 1);
  EXPECT_EQ(fever.FilterValue, 3);
  ThePlayer::Get()->AddTicketMachineContents(500);
  EXPECT_EQ(Data().TicketMachineContents, 1125);
}

TEST_F(TicketMachineTest, TheFeverIsSavedWithTheTickets) {
  Give("TicketFeverTimeFlat", 2);
  GetTicketsGui::Get()->ShowYourselfYouCoward();
  GetTicketsGui::Get()->CollectTicketMachine();
  Seconds(1);
  SaveGameManager::Get()->FinishSaving();
  const PlayerData saved = SaveGameManager::Get()->GetLatestSave(".sav").value();
  // Both must be in the same save: a level without its fever would cost the player the fever if
  // the game ended here.
  EXPECT_EQ(saved.TicketMachineLevel, 2);
  EXPECT_TRUE(saved.ActiveBuffs.Has("Ticket Fever"));
}

TEST_F(TicketMachineTest, TheFirstFullMachineHoldsTheFingerUntilItsLesson) {
  Data().LifetimeCasts = 2;
  ThePlayer::Get()->AddTicketMachineContents(9999);
  OverlayMachineAnimator::Get()->GoWith(0, 10, 100);
  Seconds(2);
  OverlayMachineAnimator::Get()->GoWith(10, 0, 0);
  Seconds(2);
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  Seconds(1.5);
  EXPECT_FALSE(qzInputModule::Get()->FullBlock());
  EXPECT_FALSE(OverlayMachineAnimator::IsShown());
  EXPECT_TRUE(TutorialUI::IsShown());
}

}  // namespace
}  // namespace omnira
