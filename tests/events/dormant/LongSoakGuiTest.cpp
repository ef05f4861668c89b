/*
 * Picks a soak's parts by developer key until the pot is full, then deploys it and expects one
 * callback and a closed screen.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "events/dormant/LongSoakGui.h"
#include "foundation/Texts.h"
#include "shell/input/DeveloperKeys.h"

namespace omnira {
namespace {

class LongSoakGuiTest : public GameFixture {
 protected:
  // The switch outlives the test, so the destructor turns it off again for whatever runs next.
  LongSoakGuiTest() { DeveloperKeys::Enable(true); }
  ~LongSoakGuiTest() override { DeveloperKeys::Enable(false); }
};

TEST_F(LongSoakGuiTest, FivePicksFillThePot) {
  Open("cast-ten");
  LongSoakGui& soak = *LongSoakGui::Get();
  int deployed = 0;
  soak.FinishedCallback = {&soak, [&] { ++deployed; }};
  soak.Object().SetActive(true);
  Seconds(0.5);
  EXPECT_EQ(soak.InstructionText->Text(), "Select Lure:");
  for (int press = 1; press <= 6; ++press) {
    Player.Strike(Key{';'});
    Seconds(1.2);
    // The fifth pick brings the button; a sixth key press must neither take it away nor spoil the
    // layout.
    EXPECT_EQ(soak.DeployButton->Object().Active(), press >= 5);
    EXPECT_EQ(FindBlemishes(soak.Object()), std::vector<std::string>());
  }
  EXPECT_TRUE(Contains(soak.SoakName->Text(), "Rich Fast"));
  Player.Tap("DeployButton");
  Seconds(0.5);
  EXPECT_EQ(deployed, 1);
  EXPECT_FALSE(LongSoakGui::IsShown());
}

}  // namespace
}  // namespace omnira
