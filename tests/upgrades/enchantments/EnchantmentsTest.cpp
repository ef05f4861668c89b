/*
 * Follows enchantments from earned points to their effect. Spending gold brings technology points,
 * points buy ranks, a rank raises the computed value of its token, and completing one enchantment
 * can unlock another. Tests that need exact prices replace the database's templates with those of
 * the fixture. Locks and list contents are checked through the rules directly, while holding,
 * leaving and the lesson go through the screen.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/ui/Layouts.h"
#include "foundation/definitions/Database.h"
#include "shell/start/Markers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/enchantments/EnchantmentRules.h"
#include "upgrades/enchantments/TechnologyGui.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using testing::IsSubstring;

class EnchantmentsTest : public GameFixture {
 protected:
  EnchantmentsTest() { Open("cast-ten"); }
  // Adds the gold before removing it, so the balance ends where it began and only the spending
  // counts.
  static void Spend(double gold) {
    Data().BankedGold += gold;
    ThePlayer::Get()->RemoveBankedGold(gold, true);
  }
  static std::vector<TechnologyDisplayPanel*> Rows() {
    return TechnologyGui::Get()->Object().AllBelow<TechnologyDisplayPanel>();
  }
  void Show() {
    TechnologyGui::Get()->ShowYourselfYouCoward();
    Seconds(0.5);
  }

  // Three ranks worth 10 each, for 50, 75 and 112 points: the cost grows by half each time, and
  // 112.5 comes out as 112. The database is handed pointers to these templates, so they are
  // members and live through the whole test.
  const UpgradeTemplate First{.UpgradeID = 1,
                              .Rank1Text = "Items [+$%]",
                              .Rank1Token = "GenericItemValuePercent",
                              .WreckHelper = 1,
                              .TechnologyRankCount = 3,
                              .FilterValuePerRank = 10,
                              .StartCost = 50,
                              .RankCostAscentRate = 1.5};
  const UpgradeTemplate Second{
      .UpgradeID = 2, .WreckHelper = 1, .TechnologyRankCount = 1, .TechnologiesRequired = 1};
};

TEST_F(EnchantmentsTest, SpentGoldBuysRanksAndCompletingOneOpensTheNext) {
  Database::Get()->TechnologyTemplates = {{1, &First}, {2, &Second}};
  Data().TechnologyPoints = 0;
  const double percent = BattlefieldFilter::Get()->GetComputed("GenericItemValuePercent", true);
  Show();
  const auto rows = Rows();
  ASSERT_EQ(rows.size(), 2u);
  const auto spendAndBuyTwice = [&](double gold) {
    Spend(gold);
    Frames(1);
    rows[0]->BuyClick();
    rows[0]->BuyClick();
    return Data().TechnologyPoints;
  };
  // 10,000 gold brings 100 points. The first rank takes 50, and the 50 left don't cover 75. The
  // next 100 make 150, the second rank leaves 75, and that is short of 112. So one of the two
  // clicks succeeds each time.
  EXPECT_EQ(spendAndBuyTwice(10'000), 50);
  EXPECT_EQ(spendAndBuyTwice(10'000), 75);
  EXPECT_EQ(rows[0]->BuyText->Text(), "Buy\n<style=Enchantment>112</style>");
  EXPECT_PRED_FORMAT2(IsSubstring, "+20%</font></size></color>-><font=qzBorder><#6F6><size=140%>+30%",
                      rows[0]->DescriptionText->Text());
  EXPECT_PRED_FORMAT2(IsSubstring, "Complete 1 more Enchantment", rows[1]->AlternateText->Text());
  // The 75 points kept and those from 3,750 gold just cover the third rank. That completes the
  // enchantment and leaves nothing for the second click.
  EXPECT_EQ(spendAndBuyTwice(3'750), 0);
  EXPECT_EQ(BattlefieldFilter::Get()->GetComputed("GenericItemValuePercent", true), percent + 30);
  EXPECT_TRUE(rows[1]->CanBuy());
  EXPECT_EQ(EnchantmentSuperscrollController::InitData().front().UpgradeID, 2) << "completed ones come last";
}

TEST_F(EnchantmentsTest, DeeperOnesAskForTheirBiome) {
  // An empty result means unlocked. The biome is judged apart from the depth: 9,000 doesn't make
  // up for biome 3 when 4 is asked for. Within biome 4 a depth of 503 is one short and 504 is
  // enough.
  const UpgradeTemplate deep{.WreckHelper = 4};
  EXPECT_PRED_FORMAT2(IsSubstring, "Discover the <style=Museum>",
                      *EnchantmentRules::LockedText(deep, {3, 9000}));
  EXPECT_PRED_FORMAT2(IsSubstring, "<size=60%>(504m)", *EnchantmentRules::LockedText(deep, {4, 503}));
  EXPECT_FALSE(EnchantmentRules::LockedText(deep, {4, 504}));
  // When one of two conditions is met, the text still lists both, one with a tick and one with a
  // cross.
  const std::string text =
      *EnchantmentRules::LockedText({.WreckHelper = 1, .TechnologiesRequired = 1}, {1, 200});
  EXPECT_PRED_FORMAT2(IsSubstring, "Tick></style></size> Reach", text);
  EXPECT_PRED_FORMAT2(IsSubstring, "Cross></style></size> Complete 1 more", text);
  EXPECT_FALSE(EnchantmentRules::LockedText({.WreckHelper = 3}, {1, 200}));
}

TEST_F(EnchantmentsTest, TheListEndsWithTheNextBiome) {
  // Gives the highest WreckHelper in the list. Rows with a SpecialIdentity carry text instead of
  // an enchantment, so they are skipped before the template is looked up.
  const auto deepestHome = [] {
    int deepest = 0;
    for (const auto& row : EnchantmentSuperscrollController::InitData())
      if (row.SpecialIdentity.empty())
        deepest = std::max(deepest, Database::Get()->TechnologyTemplates.At(row.UpgradeID)->WreckHelper);
    return deepest;
  };
  ThePlayer& player = *ThePlayer::Get();
  for (const int milestone : {1, 7, 20}) {
    player.SetSimpleStat(Counters::LifetimeLastMilestoneWreck, milestone);
    EXPECT_EQ(deepestHome(), milestone + 1);
  }
  // From there on the depth counts.
  for (const int biome : {21, 22}) {
    const int start = Database::Get()->WreckTemplates.At(biome)->StartDepth;
    // Just past 95 percent of the biome's start, in whole numbers: a start of 1,000 would give
    // 951. The milestone is still 20 from the loop above, so only the depth can lengthen the list.
    player.SetSimpleStat(Counters::CatapultDistanceReached, int(0.95 * start) + 1);
    EXPECT_EQ(deepestHome(), biome + 1);
  }
  // By the milestone alone the list would end at 22; the depth already reached keeps it at 23.
  player.SetSimpleStat(Counters::LifetimeLastMilestoneWreck, 21);
  EXPECT_EQ(deepestHome(), 23) << "another milestone takes nothing off the list";

  const auto lastWords = [] { return EnchantmentSuperscrollController::InitData().back().SpecialIdentity; };
  EXPECT_PRED_FORMAT2(IsSubstring, "discover more", lastWords());
  player.SetSimpleStat(Counters::CatapultDistanceReached, 1'000'000);
  EXPECT_PRED_FORMAT2(IsSubstring, "found them all", lastWords());
}

TEST_F(EnchantmentsTest, AChanceAboveAHundredMakesEveryRankFree) {
  Give("EnchantmentFreeChanceFlat", 101);
  // 60 points would pay the price of 50, so a successful purchase that leaves 60 must have been
  // free and not refused.
  Data().TechnologyPoints = 60;
  EXPECT_TRUE(EnchantmentRules::BuyRank(First));
  EXPECT_EQ(Data().TechnologyPoints, 60);
}

TEST_F(EnchantmentsTest, AHeldButtonGoesOnForWhoMayHoldIt) {
  Database::Get()->TechnologyTemplates = {{1, &First}};
  Data().TechnologyPoints = 1e6;
  Show();
  // The perk is given at the end of the first pass. Without it a full second of holding buys one
  // rank, with it all three. The rank goes back to 0 so that both passes start alike.
  for (const int ranks : {1, 3}) {
    ThePlayer::Get()->SetTechnologyRank(First.UpgradeID, 0);
    Player.Press("TechnologyGui/BuyButton");
    Seconds(1);
    Player.Release();
    EXPECT_EQ(ThePlayer::Get()->GetTechnologyRankFor(First.UpgradeID), ranks);
    Give("CanHoldToPurchaseEnchantmentsFlat", 1);
  }
}

TEST_F(EnchantmentsTest, AHeldButtonBuysNothingMoreOnceTheScreenIsLeft) {
  Database::Get()->TechnologyTemplates = {{1, &First}};
  Data().TechnologyPoints = 1e6;
  Give("CanHoldToPurchaseEnchantmentsFlat", 1);
  Show();
  Player.Press("TechnologyGui/BuyButton");
  Seconds(0.25);
  Player.Strike(Key::Escape);
  // The button stays pressed after Escape, so a rank gained in the next half second could only
  // come from the hold.
  const int rank = ThePlayer::Get()->GetTechnologyRankFor(First.UpgradeID);
  Seconds(0.5);
  Player.Release();
  EXPECT_EQ(ThePlayer::Get()->GetTechnologyRankFor(First.UpgradeID), rank);
}

TEST_F(EnchantmentsTest, MoreFoodTurnsUpInTheSameSitting) {
  const auto foodInBoxes = [] {
    int food = 0;
    // Rolls each box 200 times. The test for an empty chart sits in the loop condition, so such a
    // box is passed over without a roll.
    for (const auto& [name, box] : Database::Get()->AugmentedPullables)
      for (int roll = 0; roll < 200 && !box->LootChart.Entries().empty(); ++roll)
        food += box->RollLootItem().PrimaryTribeTag == "PetFood";
    return food;
  };
  const int before = foodInBoxes();
  // Nothing is reloaded between the two counts, so buying the rank must itself change what the
  // boxes hold. Asking for five times the food leaves room for chance in the rolls.
  EnchantmentRules::BuyRank(
      {.UpgradeID = 3, .Rank1Token = "FoodSpawnWeightMultiFlat", .FilterValuePerRank = 50});
  EXPECT_GT(foodInBoxes(), 5 * before);
}

TEST_F(EnchantmentsTest, TheLessonEndsWhenNothingCanBeBought) {
  // The marker is set before the screen opens and bars the way out: Escape leaves the screen up
  // until the tap on the first row has been made with the single point. After that the same key
  // closes it and the marker is gone.
  Markers::Set(Markers::EnchantmentWorkflow2);
  Data().TechnologyPoints = 1;
  Show();
  Player.Strike(Key::Escape);
  EXPECT_TRUE(qzCanvasManager::Get()->IsLive());
  EXPECT_TRUE(TechnologyGui::Get()->CloseButton->Object().Get<WayOut>().IsBarred());
  Seconds(0.5);
  Player.Tap(Rows().front()->BuyButton->Object());
  Frames(1);
  EXPECT_FALSE(TechnologyGui::Get()->CloseButton->Object().Get<WayOut>().IsBarred());
  Player.Strike(Key::Escape);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
  EXPECT_FALSE(Markers::Exists(Markers::EnchantmentWorkflow2));
}

TEST_F(EnchantmentsTest, EveryOneFitsItsRow) {
  auto& row = Layouts::Make<TechnologyDisplayPanel>(Bossman::Get()->FlasherCanvas.Get());
  // Ranks are set to full and to one short of it, so each row is checked both completed and with a
  // rank still to buy.
  for (const int ranksLeft : {0, 1})
    for (const auto& [id, enchantment] : Database::Get()->TechnologyTemplates) {
      // A copy, so dropping the requirement leaves the database alone. The high biome and depth
      // passed below serve to keep the row from showing as locked.
      UpgradeTemplate open = *enchantment;
      open.TechnologiesRequired = 0;
      ThePlayer::Get()->SetTechnologyRank(id, open.TechnologyRankCount - ranksLeft);
      row.GeneralSync(open, {99, 99'999});
      EXPECT_EQ(FindBlemishes(row.Object()), std::vector<std::string>());
    }
}

}  // namespace
}  // namespace omnira
