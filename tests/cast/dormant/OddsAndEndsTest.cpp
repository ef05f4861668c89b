/*
 * Tries out a handful of separate helpers and scene components, with no state passed from one test
 * to the next beyond the "cast-ten" game that the fixture opens. Plain functions are judged by
 * what they return. Components are attached to an object, given frames or a notification to react
 * to, and then read back through the scene or through Data().
 */
#include <algorithm>

#include "cast/catch/CatchFixture.h"
#include "cast/dormant/BombButton.h"
#include "cast/dormant/HookHinter.h"
#include "cast/dormant/PlayerSimulator.h"
#include "columns/dormant/LootQueries.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/store/KeyFiles.h"
#include "engine/world/Pictures.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/definitions/Database.h"
#include "foundation/dormant/Formulas.h"
#include "shell/dormant/BatchingScrollingBackground.h"
#include "state/saves/SaveGameManager.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

class OddsAndEndsTest : public CatchFixture {
 protected:
  OddsAndEndsTest() { Open("cast-ten"); }
};

TEST_F(OddsAndEndsTest, ItemsAndCombosAnswerWhatNobodyAsksAnyMore) {
  LootItemTemplate stick = Database::Get()->GetLootItemByName("Stick");
  EXPECT_TRUE(HasCurrencyValue(stick));
  // The template is held by value, so this takes the gold from a copy and leaves the database's
  // stick as it was.
  stick.GoldValue = 0;
  EXPECT_FALSE(HasCurrencyValue(stick));
  // The names come grouped by suffix and not by tag: first both tags with one suffix, then both
  // with the other. Comparing vectors makes that order part of the rule.
  EXPECT_EQ(GetSpecificComboValuePercentTagName({.ComboIdentityTags = {"Ice", "Food"}}),
            (std::vector<std::string>{"IceSpecificComboValuePercent", "FoodSpecificComboValuePercent",
                                      "IceSeekerValuePercent", "FoodSeekerValuePercent"}));
}

TEST_F(OddsAndEndsTest, ABombEndsItsBoxOrOpensIt) {
  Show({{.PT = "HomeBox", .items = {"Stick"}}, {.PT = "HomeBox", .items = {"Spoon"}}});
  Box(1).OpenByLuck();
  Seconds(0.5);
  ASSERT_EQ(Box(1).Guts.size(), 1u);
  CollectAll(Box(1));
  // Counted once the other box has been emptied, so a stick paid out by the bombed box would be
  // the one thing to change it.
  const int sticks = Data().Inventory.Get("Stick");
  BombButton::AttachTo(Box(0)).BombButton_OnTap();
  Seconds(0.5);
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_EQ(Data().Inventory.Get("Stick"), sticks);
}

TEST_F(OddsAndEndsTest, TheHookHintFollowsTheTopMap) {
  const auto map = TreasureMapGenerator::GenerateTreasureMap(500, -1);
  Data().MapStack = {map};
  auto& hinter = SceneObject::Create("HookHinter").Add<HookHinter>();
  Frames(1);
  EXPECT_EQ(hinter.Object().Child("Hook")->Find<Sprite>()->Picture()->Name,
            map->GetMapType()->BaseWreck->MapSpriteName);
  map->ChargesRemaining = 7;
  // The charges were changed on the map itself, so the notification has to make the hinter read
  // the top map again.
  hinter.NotifyCastAction();
  EXPECT_EQ(hinter.ChargeText->Text(), "7");
  Data().MapStack.clear();
  hinter.NotifyCastAction();
  // The old hook has a second to leave the scene. Either a remembered map or a leftover child
  // makes the condition true and fails the test.
  Seconds(1);
  EXPECT_FALSE(hinter.displayedMap || hinter.Object().Child("Hook"));
}

TEST_F(OddsAndEndsTest, TheSimulatorFillsBoxesAndLeavesNone) {
  const auto schedule = PlayerSimulator::BuildSchedule(10);
  EXPECT_EQ(schedule[4].Activities.size(), 2u);
  EXPECT_GE(PlayerSimulator::Run(schedule).size(), 10u);
  Frames(1);
  EXPECT_FALSE(SceneObject::FindByName("Pullable"));
}

TEST_F(OddsAndEndsTest, DevelopersFindAndClearSaves) {
  EXPECT_EQ(SaveGameManager::GetSave(Data().id).LifetimeCasts, Data().LifetimeCasts);
  SaveGameManager::ClearAllSaves(Data().id);
  // A save that is gone is reported by an exception, not by an empty record.
  EXPECT_THROW(SaveGameManager::GetSave(Data().id), std::runtime_error);
  SaveGameManager::FullClear();
  EXPECT_FALSE(KeyFiles::Exists("save") || KeyFiles::Exists("settings"));
}

TEST_F(OddsAndEndsTest, SmallSumsAndQueries) {
  // Ten units in five slots make slots of 2, and each value sits in the middle of its slot: 1 from
  // either end and 2 apart.
  EXPECT_EQ(Helpers::EvenSpacing(0, 10, 5, 0), (std::vector<float>{1, 3, 5, 7, 9}));
  // The tail of the second factor is about 1.8e-7, well above the tolerance, so a plain 2.1 * 12
  // would not pass.
  EXPECT_NEAR(Helpers::CalculateTotalGeneratorAmount(1, 2), 2.1 * 12.000000178813934, 1e-9);
  EXPECT_EQ(Database::GetHabitatTypeForBlueprint("Upgrade Rocky Habitat"), HabitatType::Mesa);
  const auto enchantments = Database::Get()->GetTechnologiesUpToBiome(3);
  // Strictly more than for biome 3 alone, which shows that the lower biomes are included.
  EXPECT_GT(enchantments.size(), Database::Get()->GetTechnologiesForBiome(3).size());
  EXPECT_TRUE(std::ranges::is_sorted(enchantments, {}, &UpgradeTemplate::TechIndex));

  auto& sea = SceneObject::Create("Sea").Add<BatchingScrollingBackground>();
  sea.AdvanceSpeed = 10;
  sea.AdvancementReset = 20;
  Seconds(3);
  // At a speed of 10 the tolerance amounts to a twentieth of a second.
  EXPECT_NEAR(sea.Object().LocalPosition().X, -50, 0.5);
}

}  // namespace omnira
