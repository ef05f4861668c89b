#include "GameFixture.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "shell/screens/Bossman.h"
#include "state/PlayerFixture.h"
#include "upgrades/cards/UpgradeUnlockedNotification.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

using enum UpgradeStatus;

class UpgradeWatcherTest : public GameFixture {
 protected:
  static UpgradeStatus StatusOf(const char* card) { return Data().UpgradeStatus.Get(card, NeverDiscovered); }
  static std::size_t PopUps() {
    return Bossman::Get()->Object().AllBelow<UpgradeUnlockedNotification>().size();
  }
};

TEST_F(UpgradeWatcherTest, WhatTheSaveHasEarnedUnlocksSilently) {
  Open("cast-ten");
  EXPECT_EQ(StatusOf("Treasure Polish"), DiscoveredAndPendingDeckAdd);
  EXPECT_EQ(StatusOf("Bubble Bath"), RaraUnlocked);
  EXPECT_EQ(StatusOf("Thrifty Aunt"), NeverDiscovered);
  EXPECT_EQ(StatusOf("Picnic Basket"), Purchased) << "the reward of an island level that was reached";
  EXPECT_EQ(PopUps(), 0u);
}

TEST_F(UpgradeWatcherTest, OneWriteUnlocksManyAndOnlyThoseOfTheShopPopUp) {
  Open("new");
  UpgradeWatcher::Get()->NotifyUnlockEvent("LifetimeCasts", 2);
  EXPECT_EQ(PopUps(), 0u);
  UpgradeWatcher::Get()->NotifyUnlockEvent("LifetimeCasts", 10);
  EXPECT_EQ(PopUps(), 5u) << "the last one speaks for four cards";
  EXPECT_EQ(StatusOf("Bubble Bath"), RaraUnlocked);
  Seconds(8);
  EXPECT_EQ(PopUps(), 0u);
}

TEST_F(UpgradeWatcherTest, TheShopItselfShowsWhatItsExperienceBarUnlocks) {
  Open("new");
  UpgradeWatcher::Get()->NotifyUnlockEvent(UpgradeWatcher::ExperienceReached, 300,
                                           UpgradeWatcher::BreakpointUpgrade);
  EXPECT_EQ(StatusOf("Comfier Doormat"), DiscoveredAndPendingDeckAdd);
  EXPECT_EQ(PopUps(), 0u);
}

// The second cast of a later run passes ten biomes in a few seconds.
TEST_F(UpgradeWatcherTest, AfterAFewPopUpsOneSpeaksForTheRestAndTheyEndWithTheCast) {
  Open("new");
  for (int metres = 0; metres <= 1600; metres += 100, Seconds(0.5))
    UpgradeWatcher::Get()->NotifyUnlockEvent("CatapultDistanceReached", metres);
  const auto popUps = Bossman::Get()->Object().AllBelow<UpgradeUnlockedNotification>();
  ASSERT_EQ(popUps.size(), 1u);
  EXPECT_TRUE(popUps[0]->TheText->Text().starts_with("and 69 more")) << popUps[0]->TheText->Text();
  Seconds(5);
  EXPECT_EQ(PopUps(), 0u);
}

TEST_F(UpgradeWatcherTest, TheCoinsOfANewBiomeArePaidEvenToWhoLeavesAtOnce) {
  Open("cast-ten");
  const double gold = Data().BankedGold;
  UpgradeWatcher::Get()->DoBiomeCoinBoost(*Database::Get()->WreckTemplates.At(3));
  Reopen();
  EXPECT_GT(Data().BankedGold, gold + 3 * 10);
}

class UnlockRulesTest : public PlayerFixture {
 protected:
  void BeginWith(std::initializer_list<std::pair<const char*, double>> requirements) {
    DataSets world = SmallWorld();
    world.Upgrades.clear();
    for (int id = 1; const auto& [counter, value] : requirements) {
      world.Upgrades.push_back({.UpgradeID = id,
                                .UpgradeName = std::to_string(id),
                                .UpgradeRequirement = counter,
                                .UpgradeRequirementValue = value,
                                .UpgradeCardType = CardType::Rara});
      ++id;
    }
    Begin(std::move(world));
    if (!UpgradeWatcher::Get()) SceneObject::Create("Watcher").Add<UpgradeWatcher>();
    UpgradeWatcher::Get()->DoInit();
  }
  std::string Discovered() const {
    std::string names;
    for (const auto& [name, status] : Data().UpgradeStatus) names += name;
    return names;
  }
};

TEST_F(UnlockRulesTest, SomeCountersMustMatchExactlyAndTheFirstHatchUnlocksNothing) {
  BeginWith(
      {{"WreckDiscovered", 3}, {"OwnedUpgrade", 1}, {"LifetimePetsHatched", 1}, {"HomeValueExtracted", 2.5}});
  UpgradeWatcher::Get()->NotifyUnlockEvent("WreckDiscovered", 4);
  Player().IncrementSimpleMaximumStat("LifetimePetsHatched");
  Player().IncrementSimpleDoubleStat("HomeValueExtracted", 2.4);
  EXPECT_EQ(Discovered(), "");
  UpgradeWatcher::Get()->NotifyUnlockEvent("WreckDiscovered", 3);
  Player().UpdateUpgradeStatus(Database::Get()->GetUpgradeByName("1"), Purchased);
  Player().IncrementSimpleMaximumStat("LifetimePetsHatched");
  Player().IncrementSimpleDoubleStat("HomeValueExtracted", 0.2);
  EXPECT_EQ(Discovered(), "1234");
}

TEST_F(UnlockRulesTest, EveryWriteOfACounterIsHeardButSettingAWholeNumber) {
  BeginWith({{"Counted", 1},
             {"Raised", 5},
             {"SetAmount", 2.5},
             {"Added", 2.5},
             {"RaisedAmount", 2.5},
             {"Texts", 2},
             {"LifetimeCasts", 3},
             {"Set", 1}});
  ThePlayer& player = Player();
  player.IncrementSimpleMaximumStat("Counted");
  player.RegisterSimpleMaximumStat("Raised", 5);
  player.SetDoubleStat("SetAmount", 2.5);
  for (int i = 0; i < 2; ++i) player.IncrementSimpleDoubleStat("Added", 1.25);
  player.RegisterMaximumDoubleStat("RaisedAmount", 2.5);
  for (int i = 0; i < 2; ++i) player.RegisterStringStat("Texts", "Same");
  EXPECT_EQ(Discovered(), "12345");
  player.RegisterStringStat("Texts", "Other");
  player.IncrementLifetimeCasts(3);
  player.SetSimpleStat("Set", 9);
  player.RegisterSimpleMaximumStat("Set", 9);  // which doesn't rise
  EXPECT_EQ(Discovered(), "1234567");
}

TEST(UpgradeTemplateTest, SaysWhatUnlockedIt) {
  for (const auto& [counter, text] : {std::pair{"IceBoxesOpened", "25 Ice Boxes Opened"},
                                      {"CombosDiscovered", "25 Combos Discovered"},
                                      {"IceCombosDiscovered", "25 Ice Combos Discovered"},
                                      {"IceValueExtracted", "25 gained from <style=Ice>Ice</style> boxes"},
                                      {"Anything", "Great!"}}) {
    const UpgradeTemplate card{.UpgradeRequirement = counter, .UpgradeRequirementValue = 25};
    EXPECT_EQ(card.GenerateUpgradeLineOneText(), text);
  }
}

}  // namespace
}  // namespace omnira
