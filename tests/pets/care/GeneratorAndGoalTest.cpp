/*
 * Drives the pet panel by touch and checks what building generators and claiming goals do to the
 * pet's status. The generator tests hold or tap buttons and compare counts, prices and items
 * before and after. The goal tests force a goal to be met, claim it and check that the next goal
 * is already settled while the reveal still runs.
 */
#include "ScreenChecks.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetGoals.h"
#include "pets/records/PetGoalerDefinition.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

class GeneratorPanelTest : public CareFixture {
 protected:
  // Starts with no generators but ample gold and items, so that a hold ends because of the rules
  // under test and not for want of means.
  GeneratorPanelTest() {
    Open("cast-ten");
    Data().TutorialsViewed.Set("LimitBreakExplain", true);
    Data().BankedGold = 1e9;
    Status().PrimaryGeneratorCount = 0;
    for (const char* item : {"Toothbrush", "Shampoo"}) Data().Inventory.Set(item, 100);
  }
  void HoldBuild(double seconds) {
    Player.Press("FirstGeneratorPanel/BuildButton");
    Seconds(seconds);
    Player.Release();
  }
};

TEST_F(GeneratorPanelTest, HoldingBuildsOnWithTheUpgradeAndStopsAtTheLimit) {
  Inspect();
  HoldBuild(1);
  // Without the upgrade a hold counts as a single press.
  EXPECT_EQ(Status().PrimaryGeneratorCount, 1);
  Give("CanHoldToPurchaseDroppersFlat", 1);
  HoldBuild(2);
  // Two seconds add five and stop at the limit of six; the limit is not broken by itself. One
  // toothbrush is paid for each generator, which leaves 94 of 100.
  EXPECT_EQ(Status().PrimaryGeneratorCount, 6);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 0);
  EXPECT_EQ(Owned("Toothbrush"), 94);
}

TEST_F(GeneratorPanelTest, AFasterHandBuildsMoreInTheSameTime) {
  Give("CanHoldToPurchaseDroppersFlat", 1);
  Status().PrimaryGeneratorPrestiges = 9;
  Inspect();
  HoldBuild(1);
  const int slowly = Status().PrimaryGeneratorCount;
  Give("GumdropBuildRateFlat", 1);
  HoldBuild(1);
  // Both holds last one second, so the difference is compared with the first count.
  EXPECT_GT(Status().PrimaryGeneratorCount - slowly, 1.5 * slowly);
}

TEST_F(GeneratorPanelTest, AHoldBreaksLimitsByItselfAndEndsWithTheFinger) {
  Give("CanHoldToPurchaseDroppersFlat", 1);
  Give("CanAutoLimitBreakFlat", 1);
  Inspect();
  HoldBuild(1.8);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 1);
  // The lifetime counter is used because a limit break sets the pet's own count back to zero. More
  // than six built shows that the hold went on past the first limit.
  const int built = Counter("LIFETIME-GeneratorsBuilt");
  EXPECT_GT(built, 6);
  Seconds(1);
  EXPECT_EQ(Counter("LIFETIME-GeneratorsBuilt"), built);
}

TEST_F(GeneratorPanelTest, ALimitBreakIsPaidOnceAndBringsItemsAndAFever) {
  Give("LimitFeverValueFlat", 50);
  Give("LimitFeverTimeFlat", 10);
  Status().PrimaryGeneratorCount = 6;
  const double price = Status().GetDynamicLimitBreakCost(Pet(), true);
  // Half the price is not enough, so the first tap must change nothing.
  Data().BankedGold = price / 2;
  Inspect();
  Player.Tap("FirstGeneratorPanel/LimitButton");
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 0);

  // Enough for three breaks, so a second charge would go through and show. The balance must be
  // near two prices, with some room for income.
  Data().BankedGold = 3 * price;
  Frames(1);
  Player.Tap("FirstGeneratorPanel/LimitButton");
  EXPECT_NEAR(Data().BankedGold, 2 * price, price / 50);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 1);
  EXPECT_EQ(Status().PrimaryGeneratorCount, 0);
  // The fever's time of 10 is in minutes, hence 600 seconds.
  EXPECT_NEAR(Data().ActiveBuffs.At("Limit FeverHome")->ExpiryValue, 600, 1);
  EXPECT_TRUE(Part("PetEffectPanel").Active());
  Seconds(1.2);
  EXPECT_GE(Owned("Toothbrush"), 103);
  EXPECT_EQ(Owned(Pet().ExcelGeneratorFirstItem), 0);
}

using PetGoalTest = CareFixture;

TEST_F(PetGoalTest, AClaimMultipliesTheIncomeAndLeadsToTheNextGoal) {
  Open("cast-ten");
  Status().CurrentGoaler = "BestSingleValue";
  Inspect();
  const double rate = Status().CachedPrimaryTotalGenRate;
  // The goal is not met yet, so this tap must be ignored.
  Player.Tap("GoalerPanel/ClaimButton");
  EXPECT_EQ(Status().CurrentGoalerIncrements, 0);

  ThePlayer::Get()->SetDoubleStat("LIFETIME-BestSingleValue", 1e100);
  Frames(1);
  // The second tap falls into the reveal and must not claim again: the increments below end at
  // one.
  for (int tap = 0; tap < 2; ++tap) Player.Tap("GoalerPanel/ClaimButton");
  Seconds(4);
  EXPECT_EQ(Status().CurrentGoalerIncrements, 1);
  EXPECT_EQ(Status().CurrentGoalerLevel, 2);
  EXPECT_EQ(Status().CurrentGoaler, "ReachDistance");
  EXPECT_DOUBLE_EQ(Status().CachedPrimaryTotalGenRate, 2 * rate);
}

TEST_F(PetGoalTest, ARevealEndsWithItsScreen) {
  Open("cast-ten");
  Status().CurrentGoaler = "BestSingleValue";
  ThePlayer::Get()->SetDoubleStat("LIFETIME-BestSingleValue", 1e100);
  Inspect();
  Player.Tap("GoalerPanel/ClaimButton");
  // Leaving in the middle of the reveal must not lose the claim or the next goal.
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
  SaveGameManager::Get()->FinishSaving();
  // Reads the file back instead of the live status, so it shows what a player would find after
  // closing the game at this moment.
  const auto saved = SaveGameManager::Get()->GetLatestSave(".sav").value().PetStatuses.At("Egghog");
  EXPECT_EQ(saved->CurrentGoalerLevel, 2);
  EXPECT_EQ(saved->CurrentGoaler, "ReachDistance");
}

TEST_F(PetGoalTest, SixClaimsLeadToLevelThirteen) {
  // Levels start at 1, so the six steps together add 12.
  int level = 1;
  for (int claims = 0; claims < 6; ++claims)
    level += PetGoals::GetAmountToAddToGoalerLevelAfterCompletingThisLevel(claims);
  EXPECT_EQ(level, 13);
}

TEST_F(PetGoalTest, EveryGoalCanBeReadAtEveryLevelAndBeyond) {
  Open("cast-ten");
  Inspect();
  Label& words = *Part("GoalerText").Find<Label>();
  for (const auto& [name, goal] : Database::Get()->PetGoalerLookup) {
    // Goes three levels past the highest tier. The step grows with the level, 1 below level 25 and
    // 3 at level 50, which keeps long ranges quick to test.
    for (int level = goal->MinTierRoll; level < goal->MaxTierRoll + 3; level += 1 + level / 25) {
      words.SetText(PetGoals::RectifyFriendlyText(*goal, level));
      // A dollar or at sign left in the text is a placeholder that was not filled in.
      EXPECT_EQ(words.Text().find_first_of("$@"), std::string::npos) << words.Text();
      EXPECT_EQ(FindBlemishes(words.Object()), std::vector<std::string>());
      EXPECT_NO_THROW(PetGoals::IsGoalerCompleted(*goal, level));
    }
  }
  EXPECT_NO_THROW(PetGoals::RollGoaler(5000));
}

}  // namespace
}  // namespace omnira
