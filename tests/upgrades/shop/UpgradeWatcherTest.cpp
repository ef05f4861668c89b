/*
 * Opens a whole game, new or from a named save, and checks what happens when a counter reaches a
 * value: which status the cards get and how many pop-ups appear. Pop-ups are counted in the live
 * scene, so the simulated seconds decide whether they are still there. Statuses and gold are read
 * from the player's data instead.
 */
#include "GameFixture.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Database.h"
#include "shell/screens/Bossman.h"
#include "upgrades/cards/UpgradeUnlockedNotification.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

using enum UpgradeStatus;

class UpgradeWatcherTest : public GameFixture {
 protected:
  // A card without an entry reads as NeverDiscovered, so a misspelt name looks just like a locked
  // card.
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
  // The third argument marks the source of the event: the card still changes its status, but no
  // pop-up follows.
  UpgradeWatcher::Get()->NotifyUnlockEvent(UpgradeWatcher::ExperienceReached, 300,
                                           UpgradeWatcher::BreakpointUpgrade);
  EXPECT_EQ(StatusOf("Comfier Doormat"), DiscoveredAndPendingDeckAdd);
  EXPECT_EQ(PopUps(), 0u);
}

// The second cast of a later run passes ten biomes in a few seconds.
TEST_F(UpgradeWatcherTest, AfterAFewPopUpsOneSpeaksForTheRestAndTheyEndWithTheCast) {
  Open("new");
  // Seventeen calls, from 0 to 1600 metres, each followed by half a second, so 8.5 seconds pass in
  // all while new cards keep arriving.
  for (int metres = 0; metres <= 1600; metres += 100, Seconds(0.5))
    UpgradeWatcher::Get()->NotifyUnlockEvent("CatapultDistanceReached", metres);
  const auto popUps = Bossman::Get()->Object().AllBelow<UpgradeUnlockedNotification>();
  // Ends the test on a wrong count, because the next line indexes the first pop-up.
  ASSERT_EQ(popUps.size(), 1u);
  EXPECT_TRUE(popUps[0]->TheText->Text().starts_with("and 69 more")) << popUps[0]->TheText->Text();
  Seconds(5);
  EXPECT_EQ(PopUps(), 0u);
}

TEST_F(UpgradeWatcherTest, TheCoinsOfANewBiomeArePaidEvenToWhoLeavesAtOnce) {
  Open("cast-ten");
  const double gold = Data().BankedGold;
  UpgradeWatcher::Get()->DoBiomeCoinBoost(*Database::Get()->WreckTemplates.At(3));
  // No time is simulated between the boost and the reopening, so coins left for a later frame to
  // pay would be missing below.
  Reopen();
  EXPECT_GT(Data().BankedGold, gold + 3 * 10);
}

}  // namespace
}  // namespace omnira
