/*
 * Holds and taps the buttons of the first generator panel and checks what is built, paid and
 * granted. The constructor starts from no droppers, ample gold and 100 of both items, so a test
 * can read the droppers built from the items that are gone. Upgrades are given in the test itself,
 * before the press they should affect.
 */
#include "pets/care/CareFixture.h"
#include "pets/records/Generator.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

class GeneratorPanelTest : public CareFixture {
 protected:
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
  EXPECT_EQ(Status().PrimaryGeneratorCount, 1);
  Give("CanHoldToPurchaseDroppersFlat", 1);
  HoldBuild(2);
  // One dropper stands already, so the hold adds five and stops at the limit of six, although
  // items are left: 100 - 6 = 94.
  EXPECT_EQ(Status().PrimaryGeneratorCount, 6);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 0);
  EXPECT_EQ(Owned("Toothbrush"), 94);
}

TEST_F(GeneratorPanelTest, AFasterHandBuildsMoreInTheSameTime) {
  Give("CanHoldToPurchaseDroppersFlat", 1);
  // Without earlier limit breaks both holds could run into the limit of six, which would hide the
  // difference in speed.
  Status().PrimaryGeneratorPrestiges = 9;
  Inspect();
  HoldBuild(1);
  const int slowly = Status().PrimaryGeneratorCount;
  Give("GumdropBuildRateFlat", 1);
  HoldBuild(1);
  EXPECT_GT(Status().PrimaryGeneratorCount - slowly, 1.5 * slowly);
}

TEST_F(GeneratorPanelTest, AHoldBreaksLimitsByItselfAndEndsWithTheFinger) {
  Give("CanHoldToPurchaseDroppersFlat", 1);
  Give("CanAutoLimitBreakFlat", 1);
  Inspect();
  HoldBuild(1.8);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 1);
  const int built = Counter("LIFETIME-GeneratorsBuilt");
  // The break uses up the first six, so a count above six shows that the same hold went on
  // building afterwards.
  EXPECT_GT(built, 6);
  Seconds(1);
  EXPECT_EQ(Counter("LIFETIME-GeneratorsBuilt"), built);
}

TEST_F(GeneratorPanelTest, ALimitBreakIsPaidOnceAndBringsItemsAndAFever) {
  Give("LimitFeverValueFlat", 50);
  Give("LimitFeverTimeFlat", 10);
  Status().PrimaryGeneratorCount = 6;
  const double price = Generator{&Pet(), &Status()}.GetDynamicLimitBreakCost();
  Data().BankedGold = price / 2;
  Inspect();
  Player.Tap("FirstGeneratorPanel/LimitButton");
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 0);

  Data().BankedGold = 3 * price;
  Frames(1);
  Player.Tap("FirstGeneratorPanel/LimitButton");
  // Three prices less one leaves two; a second charge would leave one.
  EXPECT_NEAR(Data().BankedGold, 2 * price, price / 50);
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 1);
  EXPECT_EQ(Status().PrimaryGeneratorCount, 0);
  // The tag counts minutes and the buff seconds: 10 * 60 = 600.
  EXPECT_NEAR(Data().ActiveBuffs.At("Limit FeverHome")->ExpiryValue, 600, 1);
  EXPECT_TRUE(Part("PetEffectPanel").Active());
  Seconds(1.2);
  EXPECT_GE(Owned("Toothbrush"), 103);
  EXPECT_EQ(Owned(Pet().ExcelGeneratorFirstItem), 0);
}

}  // namespace
}  // namespace omnira
