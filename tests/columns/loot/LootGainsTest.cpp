/*
 * Calls the rules of LootGains directly, without items on the screen or waiting for flights. They
 * decide which counters an item raises, whether it joins a combo, how many copies luck adds, and
 * what becomes of a focus or a lost card. Results are read from the return value and from the
 * player's data, which the tests set beforehand.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/loot/LootGains.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/records/FocusItem.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

class LootGainsTest : public GameFixture {
 protected:
  LootGainsTest() { Open("cast-ten"); }
};

TEST_F(LootGainsTest, AnItemCountsForItsRarityItsTribeAndItsName) {
  const struct {
    const char* Item;
    std::vector<std::string> Counters;
  } cases[] = {
      {"Left Sock",
       {"UncommonItemsCollected", "HomeItemsCollected", "LIFETIME-HomeItemsCollected",
        "LIFETIME-Left SockCollected"}},
      {"Robot",
       {"RareItemsCollected", "HomeItemsCollected", "LIFETIME-HomeItemsCollected",
        "LIFETIME-RobotCollected"}},
      {"The Good Scissors",
       {"HomeItemsCollected", "LIFETIME-HomeItemsCollected", "LIFETIME-The Good ScissorsCollected"}},
      {"Catalog: Parapet",
       {"RareItemsCollected", "RaraItemsCollected", "LIFETIME-RaraItemsCollected",
        "LIFETIME-Catalog: ParapetCollected", "LIFETIME-CatalogsFound"}},
  };
  for (const auto& each : cases) {
    // Cleared for each item so that the size check also catches counters that should not have been
    // raised.
    Data().SimpleStatCounters.Clear();
    LootGains::Count(&Item(each.Item));
    // Two more counters are raised for all of the items and are not in the table: Left Sock lists
    // four, so six must exist.
    constexpr std::size_t OfAllItems = 2;
    EXPECT_EQ(Data().SimpleStatCounters.Size(), each.Counters.size() + OfAllItems) << each.Item;
    for (const std::string& name : each.Counters) EXPECT_EQ(Counter(name), 1) << each.Item << ": " << name;
  }
}

TEST_F(LootGainsTest, ACardHearsOfItsItemOnceItIsThere) {
  const struct {
    const char *Item, *Card, *Counter;
  } cases[] = {{"Ice Cube", "OnTheRocksUnlockedFlat", "OnTheRocksValidated"},
               {"Wizard Hat", "PreventerUnlockedFlat", "PreventerValidated"},
               {"Satellite", "ISSUnlockedFlat", "ISSValidated"},
               {"Elixir", "AmbrosiaUnlockedFlat", "AmbrosiaValidated"},
               {"Dragonscale", "LiveshipUnlockedFlat", "LiveshipValidated"},
               {"Full Moon", "NightwolfUnlockedFlat", "NightwolfValidated"},
               {"Gaming Chair", "SixDOFUnlockedFlat", "6DOFValidated"}};
  for (const auto& each : cases) {
    // Without the card the item leaves no mark. Once the card is given, the item counts, and a
    // second one does not raise the counter beyond 1.
    LootGains::ActByName(Item(each.Item));
    EXPECT_EQ(Counter(each.Counter), 0) << each.Item;
    Give(each.Card, 1);
    for (int twice = 0; twice < 2; ++twice) LootGains::ActByName(Item(each.Item));
    EXPECT_EQ(Counter(each.Counter), 1) << each.Item;
  }
}

TEST_F(LootGainsTest, CombosAreForPlainItemsOfFamiliarWrecksFromTheFourthCastOn) {
  const struct {
    int Casts, IslandLevel;
    // The first row meets all conditions; each of the others breaks just one: too few casts, too
    // low a level, or shine.
    bool IsShiny, Joins;
  } cases[] = {{4, 2, false, true}, {3, 2, false, false}, {4, 1, false, false}, {4, 2, true, false}};
  for (const auto& each : cases) {
    Data().LifetimeCasts = each.Casts;
    Data().CurrentAdvancementLevel = each.IslandLevel;
    EXPECT_EQ(LootGains::JoinsCombos(Item("Stick"), each.IsShiny), each.Joins)
        << each.Casts << " casts, level " << each.IslandLevel;
  }
}

TEST_F(LootGainsTest, LuckMakesOneOrTwoMore) {
  EXPECT_EQ(LootGains::RollCopies(), 0);
  Give("DoubleUpChanceFlat", 100);
  EXPECT_EQ(LootGains::RollCopies(), 1);
  Give("TripleUpChanceFlat", 100);
  // Both chances are now certain and the result is 2, not 3: the triple takes the place of the
  // double and is not added to it.
  EXPECT_EQ(LootGains::RollCopies(), 2);
}

TEST_F(LootGainsTest, AFocusWithoutASlotIsDust) {
  Open("late-game");
  for (auto& [slot, focus] : Data().FocusInventorySlots) focus = nullptr;
  const LootItemTemplate& charm = Item("Unidentified Heart Charm");
  const int slots = ThePlayer::Get()->GetEmptySlotCount(), dust = int(Data().BankedDust);
  // KeepFocus reports the free slots as they were before it placed the focus, so the count runs
  // from slots down to 1. The 0 that follows means there was no room, and 50 dust is paid.
  for (int empty = slots; empty > 0; --empty) EXPECT_EQ(LootGains::KeepFocus(charm).EmptySlots, empty);
  EXPECT_EQ(Data().BankedDust, dust);
  EXPECT_EQ(LootGains::KeepFocus(charm).EmptySlots, 0);
  EXPECT_EQ(Data().BankedDust, dust + 50);
}

TEST_F(LootGainsTest, OnlyALostCardOfTheWreckComesBack) {
  const UpgradeTemplate* card = nullptr;
  for (const auto& [name, each] : Database::Get()->UpgradeTemplates)
    if (!card && each->DisplayTier == 2) card = each;
  // Puts the card in the given status, tries a recovery for the wreck and returns the status it
  // ends up with. On the way it checks that the reported name is either empty or that of this
  // card.
  const auto statusAfter = [&](UpgradeStatus status, int wreck) {
    ThePlayer::Get()->UpdateUpgradeStatus(*card, status);
    const std::string name = LootGains::RecoverCard({.WreckID = wreck});
    EXPECT_EQ(name, name.empty() ? "" : card->UpgradeName);
    return ThePlayer::Get()->GetUpgradeStatusFor(*card);
  };
  // The wrecks on either side of the card's tier, 2, must leave it in recovery.
  for (const int other : {1, 3})
    EXPECT_EQ(statusAfter(UpgradeStatus::OwnedButInRecovery, other), UpgradeStatus::OwnedButInRecovery);
  EXPECT_EQ(statusAfter(UpgradeStatus::OwnedButInRecovery, 2), UpgradeStatus::Purchased);
  // The card was brought back just above, so nothing is left to recover and the name is empty.
  EXPECT_EQ(LootGains::RecoverCard({.WreckID = 2}), "");
}

}  // namespace omnira
