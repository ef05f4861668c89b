/*
 * Checks which boxes a wreck can roll at a given depth. The fixture builds a database of three
 * pullables and two wrecks and keeps pointers to those wrecks. Rolls are random, so BoxesAt
 * repeats them and the tests compare the set of names that turned up.
 */
#include <gtest/gtest.h>
#include <set>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"

namespace omnira {

class AugmentedWreckTemplateTest : public EngineFixture {
 protected:
  AugmentedWreckTemplateTest() {
    DataSets data;
    // Chest has no weight, so no roll may give it, even when depth is ignored.
    data.Pullables = {
        {.PullableName = "Crate", .SpawnWeight = 5, .MinDepthForPullable = -1, .MaxDepthForPullable = 200},
        {.PullableName = "Barrel", .SpawnWeight = 5, .MinDepthForPullable = 100, .MaxDepthForPullable = 300},
        {.PullableName = "Chest", .SpawnWeight = 0, .MinDepthForPullable = -1, .MaxDepthForPullable = -1}};
    data.Wrecks = {{.WreckID = 1,
                    .WreckName = "Home",
                    .PrimaryPullables = {"Crate", "Barrel", "Chest"},
                    .AllPullables = {"Barrel", "Barrel"}},
                   {.WreckID = 2, .WreckName = "Empty"}};
    Database& database = SceneObject::Create("Database").Add<Database>();
    database.Init(std::move(data));
    Home = &database.GetWreckByIndex(1);
    Empty = &database.GetWreckByIndex(2);
  }

  std::set<std::string> BoxesAt(float depth, bool ignoreDepth = false) const {
    std::set<std::string> names;
    for (int i = 0; i < 100; ++i)
      names.insert(Home->RollPrimaryPullable(depth, ignoreDepth)->BaseTemplate->PullableName);
    return names;
  }

  const AugmentedWreckTemplate* Home;
  const AugmentedWreckTemplate* Empty;
};

TEST_F(AugmentedWreckTemplateTest, ItsBoxesAreFoundBetweenTheirDepths) {
  using Names = std::set<std::string>;
  // Both limits are exclusive: 100 is not yet deep enough for Barrel, and 200 is already too deep
  // for Crate.
  EXPECT_EQ(BoxesAt(100), (Names{"Crate"}));
  EXPECT_EQ(BoxesAt(150), (Names{"Barrel", "Crate"}));
  EXPECT_EQ(BoxesAt(200), (Names{"Barrel"}));
  EXPECT_EQ(BoxesAt(900, true), (Names{"Barrel", "Crate"}));
  // Barrel is listed twice but makes one entry.
  EXPECT_EQ(Home->Pullables.Entries().size(), 1);
  EXPECT_EQ(Empty->RollPullable(100), nullptr);
}

TEST_F(AugmentedWreckTemplateTest, WhereNoBoxBelongsAnyOneComes) {
  // At 300 both Crate and Barrel are out of range, so the roll logs this error and still returns a
  // box instead of null.
  ExpectError("Tried for ages to make a good pullable an failed");
  EXPECT_TRUE(Home->RollPrimaryPullable(300, false));
}

}  // namespace omnira
