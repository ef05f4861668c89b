/*
 * Plays the room construction screen and a habitat platform in a simulated scene, passing taps and
 * seconds through the fixture and then reading the result from the saved state or the scene
 * objects. Both tests overwrite part of the opened state first.
 */
#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "pets/dormant/HabitatPlatform.h"
#include "pets/dormant/RoomConstructionUI.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"

namespace omnira {

using RoomsTest = GameFixture;

TEST_F(RoomsTest, ABlueprintIsPickedAndBuilt) {
  Open("late-game");
  for (auto& [group, status] : Data().FurnitureStatus) *status = {.GroupID = group};
  RoomConstructionUI& screen = *RoomConstructionUI::Get();
  screen.ShowYourselfYouCoward(&SceneObject::Create("RoomViz"));
  const auto& cells = screen.controller->infoList;
  // Cells come in rows of five, so index 2 and the third from the end are the middles of the first
  // and last rows, and index 5, picked below, opens the second row.
  ASSERT_EQ(cells.size() % 5, 0u);
  EXPECT_TRUE(cells[2].SpecialIdentity.starts_with("Tier "));
  EXPECT_EQ(cells[cells.size() - 3].SpecialIdentity, "Keep going to\ndiscover more!");

  Seconds(0.5);
  Player.Tap("RoomSelector");
  Player.Tap("RoomConstructionUI/BuildButton");
  const int group = Database::Get()->GetBuildingByName(cells[5].RoomName)->FurnitureGroupID;
  const auto status = ThePlayer::Get()->GetFurnitureStatus(group);
  EXPECT_NE(status->MyState, FurnitureState::Unbuilt);
}

TEST_F(RoomsTest, APlatformStandsAtItsFloorAndShowsItsPlaces) {
  Open("cast-ten");
  Data().PlayerHardpoints.resize(3, {.Capacity = 2});
  auto& platform = SceneObject::Create("Platform").Add<HabitatPlatform>();
  platform.SyncToDefinition({.FloorNumber = 2, .TheRoomType = HabitatType::Lava, .Capacity = 2});
  EXPECT_FLOAT_EQ(platform.Object().Position().Y, 2.7f);
  platform.HintAvailability();
  // A capacity of two shows slots 0 and 1, while slot 2 exists but stays hidden.
  EXPECT_TRUE(platform.Slots[0]->Object().Active());
  EXPECT_FALSE(platform.Slots[2]->Object().Active());
  platform.UnHintAvailability();
  Seconds(0.2);
  EXPECT_FALSE(platform.Slots[0]->Object().Active());
}

}  // namespace omnira
