/*
 * Plays the descent to the underworld and then the three screens behind its boards. All tests
 * start from the same save; those about a single screen open it directly through Show and skip the
 * descent. Taps go to the buttons themselves and results are mostly read from the player's state,
 * so both the wiring and the rules behind it have to hold.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/launch/FourthReeler.h"
#include "engine/world/Camera.h"
#include "foundation/definitions/Database.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/dormant/SUFGui.h"
#include "upgrades/dormant/SwitchboardGui.h"
#include "upgrades/dormant/UnderworldController.h"
#include "upgrades/dormant/UnderworldResearchGui.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

class UnderworldTest : public GameFixture {
 protected:
  // Tests also call this for a screen that has been shown before, to have its order or points set
  // up afresh. The half second lets it settle before anything is tapped.
  template <class Gui>
  Gui& Show() {
    Gui::Get()->ShowYourselfYouCoward();
    Seconds(0.5);
    return *Gui::Get();
  }
};

TEST_F(UnderworldTest, TheDescentEndsBeforeThreeBoards) {
  Open("before-reset");
  EXPECT_EQ(SceneObject::FindByName("Underworld"), nullptr);
  Player.Press("TheCastButton");
  Seconds(0.5);
  FourthReeler::Get()->DescendToUnderworld();
  Player.Release();
  Seconds(7.5);
  // Input is still fully blocked 7.5 seconds after the release; by 9 seconds the camera must have
  // come to rest over the middle.
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  Seconds(1.5);
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::DescendingToUnderworld);
  EXPECT_NEAR((Camera::Get()->Object().Position().Flat() - UnderworldController::Middle).Length(), 0, 0.01);

  const UnderworldController& cave = *UnderworldController::Get();
  // IsShown is stored as a function pointer and asked only after the tap. Escape then leaves each
  // screen, so that the next board can be tapped.
  for (const auto& [board, isShown] : {std::pair{cave.SwitchboardWS, &SwitchboardGui::IsShown},
                                       {cave.ResearchWS, &UnderworldResearchGui::IsShown},
                                       {cave.EngineeringWS, &SUFGui::IsShown}}) {
    Player.Tap(board->Object());
    Seconds(0.5);
    EXPECT_TRUE(isShown());
    Player.Strike(Key::Escape);
    Seconds(0.5);
  }
}

TEST_F(UnderworldTest, ResearchIsBoughtOnceAndGoesToTheEnd) {
  Open("before-reset");
  Data().BankedResearch = 0;
  // A reference to the controller's own list, so the last check sees its order after reopening.
  // The template comes from the database and stays the same one when its row moves.
  const auto& list = Show<UnderworldResearchGui>().Controller->InfoList;
  const UpgradeTemplate& first = *Database::Get()->ResearchTemplates.At(list.front().UpgradeID);
  const auto bonus = [&] { return BattlefieldFilter::Get()->GetComputed(first.Rank1Token, true); };
  const double before = bonus();
  const Ref<SceneObject> button =
      UnderworldResearchGui::Get()->Object().FindBelow<ResearchItemDisplayPanel>()->Object().Child(
          "BuyButton");
  Player.Tap(*button);
  EXPECT_FALSE(ThePlayer::Get()->OwnsResearchItem(first));

  // Research for two purchases, so a second tap that bought again would show in both the balance
  // and the bonus.
  Data().BankedResearch = 2 * first.Ranks[0].RankCost;
  Seconds(0.5);
  Player.Tap(*button);
  Player.Tap(*button);
  EXPECT_EQ(Data().BankedResearch, first.Ranks[0].RankCost);
  EXPECT_EQ(bonus(), before + first.Ranks[0].RankTokenValue);
  Show<UnderworldResearchGui>();
  EXPECT_EQ(list.back().UpgradeID, first.UpgradeID);
}

TEST_F(UnderworldTest, TheSwitchboardGoesRound) {
  Open("before-reset");
  SwitchboardPanel& zoom = *Show<SwitchboardGui>().AllPanels.front();
  EXPECT_EQ(zoom.NextButton->Object().LocalPosition().X, 173);
  // The states form a ring: stepping back ends on 2, and stepping on from 2 returns to 0.
  Player.Tap(zoom.PreviousButton->Object());
  EXPECT_EQ(ThePlayer::Get()->GetSwitchboardStatus(0), 2);
  Player.Tap(zoom.NextButton->Object());
  EXPECT_EQ(ThePlayer::Get()->GetSwitchboardStatus(0), 0);
}

TEST_F(UnderworldTest, RowsOfAKindShareTheirPointsUntilTheBoardOpensAgain) {
  Open("before-reset");
  const auto& rows = Show<SUFGui>().SUFPanels;
  // The first two taps use up the Future points, so the third puts nothing into row 7, and there
  // is nothing to take back from it. Unusual points are counted apart and stay at 2.
  for (const int row : {1, 4, 7}) Player.Tap(rows[row]->IncrementButton->Object());
  EXPECT_EQ(ThePlayer::Get()->GetAppliedSUFPoints(SUFFlavour::Future), 2);
  EXPECT_EQ(SUFPanel::FreePoints(SUFFlavour::Unusual), 2);
  EXPECT_FALSE(rows[7]->DecrementButton->Interactable());

  Give("FuturePointsFlat", 50);
  // Opening the board again takes back all applied Future points, which the next line relies on to
  // start from 0.
  Show<SUFGui>();
  EXPECT_EQ(ThePlayer::Get()->GetAppliedSUFPoints(SUFFlavour::Future), 0);
  // Five presses stop at the row's EndTier although 14 points are still free, so the tier is the
  // limit here and not the supply.
  for (int press = 0; press < 5; ++press) Player.Tap(rows[7]->IncrementButton->Object());
  EXPECT_EQ(ThePlayer::Get()->GetAppliedSUFPoints(SUFFlavour::Future), rows[7]->SyncedTemplate->EndTier);
  EXPECT_EQ(SUFPanel::FreePoints(SUFFlavour::Future), 14);
}

}  // namespace
}  // namespace omnira
