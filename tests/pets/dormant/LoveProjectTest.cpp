/*
 * Checks the choice of love projects. DoIt completes the project that is current, if there is one,
 * and offers two others to choose from; the choice is kept in Data() until the next call.
 */
#include <algorithm>

#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "pets/dormant/LoveProjectGui.h"

namespace omnira {

class LoveProjectTest : public GameFixture {
 protected:
  LoveProjectTest() { Open("cast-ten"); }
};

TEST_F(LoveProjectTest, OneIsChosenAndCompletedWhateverItsProgress) {
  LoveProjectGui& screen = *LoveProjectGui::Get();
  screen.DoIt();
  ASSERT_EQ(screen.RolledCards.size(), 2u);
  // The two offers come from different groups.
  EXPECT_NE(screen.RolledCards[0]->TreeGroup, screen.RolledCards[1]->TreeGroup);
  // Noted before the tap, since the next DoIt rolls new cards.
  const LoveProjectTemplate* chosen = screen.RolledCards[1];
  Seconds(1);
  Player.Tap("OptionTwoDisplay/PurchaseButton");
  Seconds(1);
  ASSERT_TRUE(Data().CurrentLoveProject);
  EXPECT_EQ(Data().CurrentLoveProject->CardName, chosen->CardName);
  EXPECT_FALSE(LoveProjectGui::IsShown());

  // No progress was made on the project, yet this call completes it and must not offer it again.
  screen.DoIt();
  Seconds(4);
  EXPECT_TRUE(ThePlayer::Get()->HasGotLoveProject(chosen->CardName));
  EXPECT_EQ(std::ranges::count(screen.RolledCards, chosen), 0);
}

TEST_F(LoveProjectTest, AfterTheLastOneNothingIsOffered) {
  for (const auto& [name, card] : Database::Get()->LoveProjectLookup) {
    Data().LoveProjectStatus.Set(name, true);
    // Overwritten in each round, so the last card remains as the current project when DoIt is
    // called.
    Data().CurrentLoveProject = *card;
  }
  LoveProjectGui::Get()->DoIt();
  Seconds(4);
  EXPECT_FALSE(Data().CurrentLoveProject);
  EXPECT_FALSE(LoveProjectGui::IsShown());
}

}  // namespace omnira
