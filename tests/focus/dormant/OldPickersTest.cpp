/*
 * Drives the treasure map choice, the node map and the area cards with taps and timed waits, then
 * reads the game data and the screen state. Each test opens the same named state first and then
 * changes the few fields that it depends on.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "focus/dormant/AreaPicker.h"
#include "focus/dormant/MapGui.h"
#include "focus/dormant/TreasureMapPickerUI.h"
#include "missions/lessons/TutorialUI.h"
#include "shell/input/PlayerActivity.h"

namespace omnira {
namespace {

class OldPickersTest : public GameFixture {
 protected:
  static TreasureMapPickerUI& Picker() { return *TreasureMapPickerUI::Get(); }

  // Returns only after MapOptions has filled, so callers can count and index the options at once.
  void RollMaps() {
    Picker().Open();
    Player.WaitUntil([] { return !Picker().MapOptions.empty(); }, "the maps");
    Seconds(0.9);
  }
};

TEST_F(OldPickersTest, AMapIsPickedAndNotUsed) {
  Open("cast-ten");
  Give("MapSlotsFlat", 3);
  for (const int distance : {0, 100'000}) {
    Data().LastCastDistance = distance;
    RollMaps();
    EXPECT_EQ(Picker().MapOptions.size(), 4u);
    EXPECT_EQ(FindBlemishes(Picker().Object()), std::vector<std::string>());
  }
  Player.Tap(Picker().MapOptions[0]->SelectButton->Object());
  Seconds(0.5);
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::MapSelectedReadyToRoar);
  EXPECT_FALSE(TreasureMapPickerUI::IsShown());
  EXPECT_TRUE(Data().MapStack.empty());
}

TEST_F(OldPickersTest, TheScriptedCastsGetRolledMapsAndTheirLesson) {
  Open("cast-ten");
  // Two lifetime casts with T5 unviewed should give two maps, where the test above gets four, and
  // bring up the lesson.
  Data().LifetimeCasts = 2;
  Data().TutorialsViewed.Remove("T5");
  RollMaps();
  EXPECT_EQ(Picker().MapOptions.size(), 2u);
  EXPECT_TRUE(FramesUntil(TutorialUI::IsShown));
}

TEST_F(OldPickersTest, TheFogLiftsAroundTheLastNode) {
  Open("cast-ten");
  MapGui::Get()->Open();
  WorldMap& map = *WorldMap::Get();
  using enum NodeVisibilityClass;
  // Looks the node up at each call, so it reads the current fog after the second Open too.
  const auto fog = [&](int x, int y) { return map.TryGetNode(x, y)->VisibilityClass; };
  EXPECT_EQ((std::vector{fog(0, 0), fog(-1, 1), fog(2, 2), fog(1, 3)}),
            (std::vector{FullRevealed, Smoked, NeighbourHinted, Hidden}));
  EXPECT_EQ(map.LiveVisualisations.size(), 8u);
  EXPECT_EQ(map.TryGetNode(0, 2)->Neighbours.size(), 4u);
  EXPECT_EQ(map.NodeParent->LocalPosition().Y, -260);
  Seconds(2.2);
  EXPECT_EQ(map.NodeParent->LocalPosition().Y, 140);

  const auto node = map.TryGetNode(1, 1);
  Player.Tap(map.LiveVisualisations.at(node.get())->Object());
  EXPECT_EQ(MapGui::Get()->CurrentlySelectedNode, node);
  // One node further on, (2, 2) goes from NeighbourHinted to Smoked and (1, 3) from Hidden to
  // NeighbourHinted.
  ThePlayer::Get()->LastCompletedNode = node;
  MapGui::Get()->Open();
  EXPECT_EQ((std::vector{fog(0, 0), fog(1, 1), fog(2, 2), fog(1, 3), fog(0, 4)}),
            (std::vector{FullRevealed, FullRevealed, Smoked, NeighbourHinted, Hidden}));
}

TEST_F(OldPickersTest, AnAreaIsChosenWithFiveCharges) {
  Open("cast-ten");
  AreaPicker& picker = *AreaPicker::Get();
  // The second round starts with the first round's five charges, so a result of 5 means they are
  // replaced and not added up.
  for (const int chosen : {1, 2}) {
    picker.DoIt();
    Seconds(1.5);
    const std::string area = picker.AreaCards[chosen]->SyncedTarget->AreaName;
    // This second call comes while the cards are up. The tap must still yield the area read before
    // it.
    picker.DoIt();
    Player.Tap(picker.AreaCards[chosen]->Object());
    Seconds(1.2);
    EXPECT_EQ(Data().ActiveArea->AreaName, area);
    EXPECT_EQ(Data().AreaChargesRemaining, 5);
    EXPECT_FALSE(AreaPicker::IsShown());
  }
}

}  // namespace
}  // namespace omnira
