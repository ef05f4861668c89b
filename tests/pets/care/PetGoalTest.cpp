/*
 * Checks how pet goals are claimed, rolled and put into words, partly through taps on the goal
 * panel and partly by calling PetGoals directly. A claim raises the number of claims and the
 * goal's level, picks the next goal for that level and multiplies the pet's income. All of that is
 * kept in the pet's status, which the screen, the save and these tests share. The tests open their
 * own game, since some need a screen and others just the database.
 */
#include <set>

#include "ScreenChecks.h"
#include "columns/records/ComboTemplate.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetGoals.h"
#include "pets/records/PetGoalerDefinition.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

using PetGoalTest = CareFixture;

TEST_F(PetGoalTest, AClaimMultipliesTheIncomeAndLeadsToTheNextGoal) {
  Open("cast-ten");
  Status().CurrentGoaler = "BestSingleValue";
  Inspect();
  const double rate = Status().CachedPrimaryTotalGenRate;
  // The goal isn't reached yet, so this tap must claim nothing.
  Player.Tap("GoalerPanel/ClaimButton");
  EXPECT_EQ(Status().CurrentGoalerIncrements, 0);

  ThePlayer::Get()->SetDoubleStat("LIFETIME-BestSingleValue", 1e100);
  // The screen is already open when the stat changes, so a frame passes before the taps. The tests
  // below set the stat before Inspect instead.
  Frames(1);
  // The second tap falls into the reveal of the next goal and must not claim again, so one
  // increment is expected.
  for (int tap = 0; tap < 2; ++tap) Player.Tap("GoalerPanel/ClaimButton");
  // Long enough for the reveal to end.
  Seconds(4);
  EXPECT_EQ(Status().CurrentGoalerIncrements, 1);
  EXPECT_EQ(Status().CurrentGoalerLevel, 2);
  EXPECT_EQ(Status().CurrentGoaler, "ReachDistance");
  // The first claim doubles the income.
  EXPECT_DOUBLE_EQ(Status().CachedPrimaryTotalGenRate, 2 * rate);
}

TEST_F(PetGoalTest, ARevealEndsWithItsScreen) {
  Open("cast-ten");
  Status().CurrentGoaler = "BestSingleValue";
  ThePlayer::Get()->SetDoubleStat("LIFETIME-BestSingleValue", 1e100);
  Inspect();
  Player.Tap("GoalerPanel/ClaimButton");
  // Leaves the screen in the middle of the reveal; the next goal must be in the status without the
  // wait of four seconds.
  Player.Strike(Key::Escape);
  EXPECT_EQ(Status().CurrentGoaler, "ReachDistance");
}

TEST_F(PetGoalTest, ASaveDuringTheRevealHoldsTheNextGoal) {
  Open("cast-ten");
  Status().CurrentGoaler = "BestSingleValue";
  ThePlayer::Get()->SetDoubleStat("LIFETIME-BestSingleValue", 1e100);
  Inspect();
  Player.Tap("GoalerPanel/ClaimButton");
  Frames(1);
  // The save is made one frame after the claim, while the reveal still runs. Level and goal must
  // therefore be stored by the claim and not by the end of the reveal.
  SaveGameManager::Get()->FinishSaving();
  const auto saved = SaveGameManager::Get()->GetLatestSave(".sav").value().PetStatuses.At("Egghog");
  EXPECT_EQ(saved->CurrentGoalerLevel, 2);
  EXPECT_EQ(saved->CurrentGoaler, "ReachDistance");
}

TEST_F(PetGoalTest, BuildSpeedIsCalledEffectiveFromLevelTwenty) {
  Open();
  const PetGoalerDefinition& goal = *Database::Get()->PetGoalerLookup.At("BuildSpeedMulti");
  // The wording depends on the best island level ever reached, not on the level of the goal, which
  // stays 1 here.
  for (const int level : {19, 20}) {
    Data().SimpleStatCounters.Set(Counters::LifetimeBestIslandLevelReached, level);
    EXPECT_EQ(Contains(PetGoals::RectifyFriendlyText(goal, 1), "Effective"), level == 20);
  }
  // The multiplier must keep its fraction: shown as 2x, the goal would seem reached too early.
  EXPECT_TRUE(Contains(PetGoals::RectifyFriendlyText(goal, 11), "2.5x")) << "2 aren't enough";
}

// No screen lists the combos: a name alone tells nobody what to look for.
TEST_F(PetGoalTest, AComboIsShownWithWhatItIsMadeOf) {
  Open();
  for (const char* name : {"ComboGained", "BetterComboGained"}) {
    const PetGoalerDefinition& goal = *Database::Get()->PetGoalerLookup.At(name);
    // Goal levels start at 1 and the requirements at index 0, hence level - 1 below. For these
    // goals a requirement is the ID of a combo.
    for (int level = 1; level <= int(goal.GoalerRequirements.size()); ++level) {
      const std::string text = PetGoals::RectifyFriendlyText(goal, level);
      const ComboTemplate& combo = Database::Get()->GetComboByID(int(goal.GoalerRequirements[level - 1]));
      EXPECT_TRUE(Contains(text, combo.ComboName)) << text;
      for (const LootItemTemplate* item : combo.CompiledContents)
        EXPECT_TRUE(Contains(text, "<sprite name=" + item->SpriteName + ">")) << text << item->DisplayName;
    }
  }
}

TEST_F(PetGoalTest, EachClaimMultipliesMoreAndLessInTheFirstLeague) {
  Open();
  // The function takes just the number of claims and reads the league from the shared data, so the
  // league has to be set before each call.
  const auto factor = PetGoalerDefinition::GetMutiplierForGoalerIncrementsCompleted;
  struct Case {
    int Claims;
    double InGenesis, Later;
  };
  for (const auto& [claims, inGenesis, later] :
       {Case{0, 1, 1}, {5, 12, 12}, {6, 30, 20}, {7, 60, 80}, {13, 1000, 100'000}, {14, 1500, 168'000}}) {
    Data().League = "Genesis";
    EXPECT_EQ(factor(claims), inGenesis) << claims;
    Data().League = "Focus";
    EXPECT_EQ(factor(claims), later) << claims;
  }
}

TEST_F(PetGoalTest, EachClaimLeadsFurther) {
  Open();
  PetStatus& status = Status("Cattenball");
  status.CurrentGoalerLevel = 1;
  std::vector<int> levels;
  // Ends once Claim has raised the count to 6. That six levels are listed shows that a claim
  // counts as one.
  while (status.CurrentGoalerIncrements < 6) {
    PetGoals::Claim(Pet("Cattenball"), status);
    levels.push_back(status.CurrentGoalerLevel);
  }
  // From level 1 the steps are 1, 1, 2, 2, 3, 3, so they grow by one after two claims.
  EXPECT_EQ(levels, (std::vector{2, 3, 5, 7, 10, 13}));
}

TEST_F(PetGoalTest, TheNextGoalIsOneOfItsLevelButEgghogsSecondIsADistance) {
  Open();
  const auto rollMany = [](std::string_view pet, int level) {
    std::set<std::string> goals;
    // The choice is random, so many rolls are needed to tell a fixed goal from a varied one.
    for (int roll = 0; roll < 200; ++roll) {
      const PetGoalerDefinition& goal = PetGoals::RollNextGoaler(Pet(pet), level);
      // The lowest level of a goal is included, the highest is not.
      EXPECT_TRUE(goal.MinTierRoll <= level && level < goal.MaxTierRoll) << goal.GoalerDefinitionName;
      goals.insert(goal.GoalerDefinitionName);
    }
    return goals;
  };
  EXPECT_EQ(rollMany("Egghog", 2), std::set<std::string>{"ReachDistance"});
  for (const auto& [pet, level] : {std::pair{"Cattenball", 2}, {"Egghog", 3}, {"Egghog", 24}, {"Egghog", 25}})
    EXPECT_GT(rollMany(pet, level).size(), 1u) << pet << level;
}

TEST_F(PetGoalTest, EveryGoalCanBeReadAtEveryLevelAndBeyond) {
  Open("cast-ten");
  Inspect();
  // The label of the real panel, so that FindBlemishes judges the texts in the space they have in
  // the game.
  Label& words = *Part("GoalerText").Find<Label>();
  for (const auto& [name, goal] : Database::Get()->PetGoalerLookup) {
    // The step grows with the level to keep long ranges quick: 1 below level 25, 2 from 25 to 49,
    // 5 at 100. The end lies three past the goal's range, as a text must be readable there too.
    for (int level = goal->MinTierRoll; level < goal->MaxTierRoll + 3; level += 1 + level / 25) {
      words.SetText(PetGoals::RectifyFriendlyText(*goal, level));
      EXPECT_EQ(words.Text().find_first_of("$@"), std::string::npos) << words.Text();
      EXPECT_EQ(FindBlemishes(words.Object()), std::vector<std::string>());
      EXPECT_NO_THROW(PetGoals::IsGoalerCompleted(*goal, level));
    }
  }
  EXPECT_NO_THROW(PetGoals::RollGoaler(5000));
}

}  // namespace
}  // namespace omnira
