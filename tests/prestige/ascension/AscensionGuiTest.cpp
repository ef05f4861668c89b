/*
 * Checks what an ascension brings and what it carries into the next lifetime. The first two tests
 * ask NewLifetime directly, by changing the record and reading the results. The other two go
 * through AscensionGui up to the takeoff scene, once while keeping the saves on the way and once
 * with a full disk. Restarting from those saves must give either the old lifetime or the new one,
 * with no mixture of the two.
 */
#include <set>

#include "FullDisk.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Texts.h"
#include "pets/records/PetStatus.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/ascension/NewLifetime.h"
#include "shell/dialogs/MessageBox.h"
#include "upgrades/collection/SuperscrollCard.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

class AscensionGuiTest : public PrestigeFixture {
 protected:
  AscensionGuiTest() { Open("before-ascension"); }
  static AscensionGui& Gui() { return *AscensionGui::Get(); }
};

TEST_F(AscensionGuiTest, TheBestLevelDecidesWhatItBrings) {
  // The cases sit around the steps: from 12 to 13 the tribute changes but not the income, from 13
  // to 14 the income but not the tribute.
  const struct {
    int Level, Heirlooms;
    const char* Tribute;
    double Income;
  } cases[] = {{12, 2, "None", 1.1},      {13, 2, "Gold", 1.1},     {14, 2, "Gold", 1.40},
               {20, 2, "Platinum", 2.37}, {25, 3, "Diamond", 9.22}, {29, 5, "Diamond", 34.69}};
  for (const auto& each : cases) {
    Me().SetSimpleStat(Counters::LifetimeBestIslandLevelReached, each.Level);
    EXPECT_EQ(NewLifetime::CarryOversAllowed(Data()), each.Heirlooms);
    EXPECT_EQ(NewLifetime::GetTributeTierFor("Genesis", each.Level), each.Tribute);
    EXPECT_NEAR(NewLifetime::GetIncomeMultiplierDiff(Data()), each.Income, 0.005);
  }
  EXPECT_TRUE(Contains(NewLifetime::DescribeGains(Data()), "- 34.69x <style=GoldRate>Income</style>\n"));
  // The best level is still 29 from the last case, worth 34.69. A multiplier of 50 is already
  // higher, so it is kept and no income gain is announced.
  Data().CurrentAscensionIncomeMultiplier = 50;
  EXPECT_FALSE(Contains(NewLifetime::DescribeGains(Data()), "Income"));
  EXPECT_EQ(NewLifetime::From(Data(), {}).CurrentAscensionIncomeMultiplier, 50);
}

TEST_F(AscensionGuiTest, FewThingsLast) {
  Data().DadozudazRanks = {{1, 2}, {2, 0}, {3, 0}};
  Data().DadozudazRecoveryRanks = {{1, 1}, {2, 5}, {4, 7}};
  Data().TrinketInventory = {{"Egg-BronzeTrinket", 1}, {"Egg-GoldTrinket", 2}};
  Data().hasEventPassForThisEvent = true;
  const PlayerData fresh = NewLifetime::From(Data(), {});
  EXPECT_TRUE(fresh.hasEventPassForThisEvent);
  EXPECT_NE(fresh.id, Data().id);
  EXPECT_EQ(fresh.League, "Focus");
  // Keys 1 to 4 occur in the two tables set above, yet two entries are left. Key 2 has rank 0 and
  // keeps its recovery rank of 5.
  EXPECT_EQ(fresh.DadozudazRecoveryRanks.Size(), 2u);
  EXPECT_EQ(fresh.DadozudazRecoveryRanks.Get(2), 5);
  EXPECT_EQ(fresh.TrinketInventory.Size(), 1u);
  EXPECT_TRUE(fresh.PetStatuses.At("Egghog")->IsExcel);
  EXPECT_EQ(fresh.PetStatuses.At("Egghog")->PrimaryGeneratorCount, 0);
  EXPECT_EQ(fresh.TributeTiers.At("Genesis"), "Diamond");
  EXPECT_EQ(fresh.CastsInPreviousAscensions, 900);
  EXPECT_EQ(fresh.BankedTickets, 340);
  EXPECT_FALSE(fresh.SimpleStatCounters.Has(Counters::LifetimeOmnirasPerformed));
  // Upgrades that the definitions don't know must not come along.
  for (const auto& [name, status] : fresh.UpgradeStatus)
    EXPECT_TRUE(Database::Get()->UpgradeTemplates.Has(name));
}

TEST_F(AscensionGuiTest, HeirloomsComeAlongAndNothingChangesUntilTheLastWord) {
  // A copy, because Data() has another id once the ascension is done.
  const std::string oldID = Data().id;
  Gui().ShowYourselfYouCoward();
  Player.Tap("ForwardButton");
  Player.Tap("ForwardButton");
  EXPECT_FALSE(qzInputModule::Get()->FullBlock()) << "a double tap only turns the page";
  // Gives the page time to turn; the second of two quick taps above had no effect.
  Seconds(0.5);
  // Clicks each active card, whatever their number, and the selection must still come to the three
  // heirlooms allowed.
  for (SuperscrollCard* cell : Gui().Object().AllBelow<SuperscrollCard>())
    if (cell->HitArea->Object().Active()) cell->PurchaseClick();
  ASSERT_EQ(Gui().SelectedCarryOvers.size(), 3u);
  const std::string heirloom = Gui().SelectedCarryOvers[0]->UpgradeName;

  Player.Tap("ForwardButton");
  Player.Strike(Key::Escape);
  StayAway(3600);
  EXPECT_EQ(qzCanvasManager::Get()->CanvasStack.size(), 1u) << "no welcome covers the talk";
  Time::SetPace(10);
  PlayAndKeepEndings(0.3, [] { return Scenes::CurrentName() == "TakeoffScene"; });
  EXPECT_TRUE(KeyFiles::Exists("save/" + oldID + ".EndOfAscension0"));

  std::set<int> lifetimes;
  // timesAscended tells which lifetime was found, and the other members must agree with it. The
  // heirloom is owned in both.
  StartAfterEachEnding([&] {
    const bool isNew = Data().timesAscended == 1;
    lifetimes.insert(Data().timesAscended);
    EXPECT_EQ(Data().id != oldID, isNew);
    EXPECT_EQ(Data().League, isNew ? "Focus" : "Genesis");
    EXPECT_EQ(Data().CurrentAdvancementLevel == 1, isNew);
    EXPECT_EQ(Me().GetOmniras() == 0, isNew);
    EXPECT_TRUE(Me().HasFullyClaimedUpgrade(heirloom));
  });
  // Both lifetimes must have turned up, or the endings kept would not span the moment of change.
  EXPECT_EQ(lifetimes, (std::set{0, 1}));
  EXPECT_EQ(Data().timesAscended, 1);

  // Starts with the clock a day back, then normally: the old lifetime must not win by its save
  // time.
  Reopen(-86400);
  Reopen();
  EXPECT_EQ(Data().timesAscended, 1) << "a clock that is set back doesn't bring the ended lifetime back";
}

TEST_F(AscensionGuiTest, AFullDiskBringsNoLifetimeBackAndIsToldOf) {
  const FullDisk disk;
  // Set once the disk is full, so finding 777 afterwards shows that the new lifetime was made from
  // the player in memory.
  Data().BankedTickets = 777;
  Gui().ShowYourselfYouCoward();
  Gui().ForwardClick();
  Gui().ForwardClick();
  Time::SetPace(10);
  Player.WaitForScene("TakeoffScene");
  for (int press = 0; press < 11; ++press) Player.Tap("DebugSkipper");
  Player.WaitForScene("MainScene");
  Frames(2);
  EXPECT_EQ(Data().timesAscended, 1);
  EXPECT_EQ(Data().BankedTickets, 777);
  Player.WaitUntil(MessageBox::IsShown, "the news of the disk");
}

}  // namespace
}  // namespace omnira
