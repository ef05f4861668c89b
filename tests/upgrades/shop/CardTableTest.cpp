/*
 * Plays the shop's card table without its screen. The constructor sorts cards by the statuses in
 * Data(), so those it should see are set beforehand; NextAction then says what is due, and Play
 * carries it out until nothing is. Purchases and rerolls move cards between slots, pile and
 * discards and write the new statuses back, which is where the tests look for them.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/CardTable.h"

namespace omnira {
namespace {

using enum UpgradeStatus;
using enum CardTable::Action;

class CardTableTest : public GameFixture {
 protected:
  // Starts with no cards at all, so each test knows exactly which exist, and with gold enough for
  // several.
  CardTableTest() {
    Open("cast-ten");
    Data().UpgradeStatus.Clear();
    Data().BankedGold = 1e5;
  }
  static const UpgradeTemplate& Card(const char* name) { return Database::Get()->GetUpgradeByName(name); }
  static void Put(UpgradeStatus status, std::initializer_list<const char*> cards) {
    for (const char* card : cards) Data().UpgradeStatus.Set(card, status);
  }
  static UpgradeStatus StatusOf(const UpgradeTemplate* card) {
    return ThePlayer::Get()->GetUpgradeStatusFor(*card);
  }
  static int Count(UpgradeStatus status) {
    return int(
        std::ranges::count(Data().UpgradeStatus, status, [](const auto& each) { return each.second; }));
  }
  // All that is due, in its order.
  static std::vector<CardTable::Action> Play(CardTable& table) {
    // The loop ends because each step changes the table. An action that is not handled here would
    // be returned for ever.
    std::vector<CardTable::Action> actions;
    for (CardTable::Action next; (next = table.NextAction()) != None; actions.push_back(next)) {
      if (next == Admit) table.AdmitPendingCard();
      if (next == Swap) table.DoDiscardSwap();
      if (next == Deal) table.DrawToSlot();
    }
    return actions;
  }
  using Actions = std::vector<CardTable::Action>;
};

TEST_F(CardTableTest, EachCardIsLaidWhereItsStatusSays) {
  Put(DiscoveredAndInUpgradeDeck, {"Firm Handshake", "Tidy Nest", "Gone From The Game"});
  Put(DiscoveredAndInDiscardDeck, {"Oiled Winch"});
  Put(DiscoveredAndPendingDeckAdd, {"Snack Break", "Bubble Bath"});  // the second is the merchant's by now
  Put(RaraUnlocked, {"Velvet Rope"});
  Put(Purchased, {"Wider Hook"});
  Data().SlotOneUpgradeName = "Tidy Nest";
  const CardTable table(2);
  // Firm Handshake, Tidy Nest and Oiled Winch, which came back from the discards. The name without
  // a template is not counted.
  EXPECT_EQ(table.DrawDeck.GetCount(), 3);
  EXPECT_EQ(table.PendingCards.GetCount(), 1);
  EXPECT_TRUE(table.DiscardDeck.IsEmpty());
  EXPECT_EQ(StatusOf(&Card("Oiled Winch")), DiscoveredAndInUpgradeDeck);
  // Nothing lies on a new table, so the remembered slot is cleared and its card is back in the
  // pile.
  EXPECT_EQ(Data().SlotOneUpgradeName, "");
}

TEST_F(CardTableTest, NewCardsJoinThePileBeforeTwoAreDealt) {
  Put(DiscoveredAndInUpgradeDeck, {"Firm Handshake", "Tidy Nest", "Wider Hook", "Oiled Winch"});
  Put(DiscoveredAndPendingDeckAdd, {"Snack Break", "Cartography"});
  CardTable table(0);
  EXPECT_EQ(Play(table), (Actions{Admit, Admit, Deal, Deal}));
  EXPECT_EQ(Data().SlotOneUpgradeName, "Cartography") << "nobody waits for treasure maps";
  EXPECT_EQ(Data().SlotTwoUpgradeName, table.Slots[1]->UpgradeName);
  // Dealt cards keep the status of the pile: all six have it, though two have left the pile
  // itself.
  EXPECT_EQ(Count(DiscoveredAndInUpgradeDeck), 6);
  EXPECT_EQ(table.DrawDeck.GetCount(), 4);
}

TEST_F(CardTableTest, OneIsBoughtAndTheOtherComesRoundOnceThePileIsEmpty) {
  Put(DiscoveredAndInUpgradeDeck, {"Firm Handshake", "Tidy Nest", "Wider Hook"});
  CardTable table(0);
  Play(table);
  // Copies both pointers, because Buy empties the slots.
  const auto [other, bought] = table.Slots;
  table.Buy(1);
  EXPECT_EQ(StatusOf(bought), Purchased);
  EXPECT_EQ(StatusOf(other), DiscoveredAndInDiscardDeck);
  EXPECT_EQ(Data().BankedGold, 1e5 - bought->Ranks[0].RankCost);
  EXPECT_EQ(Data().SlotOneUpgradeName + Data().SlotTwoUpgradeName, "");

  // One of the three cards is still in the pile. It is dealt, and then the discards have to become
  // the new pile before the second slot can be filled.
  EXPECT_EQ(Play(table), (Actions{Deal, Swap, Deal}));
  EXPECT_EQ(table.Slots[1], other);
  EXPECT_EQ(StatusOf(other), DiscoveredAndInUpgradeDeck);
  table.Buy(0);
  Play(table);
  table.Buy(0);  // alone
  EXPECT_FALSE(table.HasCards());
  EXPECT_EQ(Count(Purchased), 3);
}

TEST_F(CardTableTest, ACardWithFurtherRanksStaysInItsSlot) {
  // Made here and not part of the database. Buying its first rank leaves a second, so neither it
  // nor its neighbour moves.
  const UpgradeTemplate card{.UpgradeName = "Ladder", .Ranks = {{.RankIndex = 1}, {.RankIndex = 2}}};
  CardTable table(0);
  table.Slots = {&Card("Tidy Nest"), &card};
  table.Buy(1);
  EXPECT_EQ(table.Slots[1], &card);
  EXPECT_TRUE(table.DiscardDeck.IsEmpty());
}

TEST_F(CardTableTest, ARerollPutsAllCardsBackIntoThePile) {
  Put(DiscoveredAndInUpgradeDeck,
      {"Firm Handshake", "Tidy Nest", "Wider Hook", "Oiled Winch", "Snack Break"});
  CardTable table(1);
  Play(table);
  table.Buy(0);
  Play(table);
  ASSERT_TRUE(table.CanReroll());
  table.Reroll();
  // Five cards less the one bought, with slots and discards gathered in.
  EXPECT_EQ(table.DrawDeck.GetCount(), 4);
  EXPECT_FALSE(table.CanReroll());
  EXPECT_EQ(Play(table), (Actions{Deal, Deal}));

  Data().UpgradeStatus.Clear();
  EXPECT_FALSE(CardTable(1).CanReroll()) << "an empty table";
}

TEST_F(CardTableTest, ReceivesOnlyWhatWaitsForTheShop) {
  CardTable table(0);
  Put(DiscoveredAndPendingDeckAdd, {"Tidy Nest"});
  Put(Purchased, {"Oiled Winch"});
  Put(RaraUnlocked, {"Bubble Bath"});
  // The purchased card and the merchant's are ignored, and the second Tidy Nest does not count
  // again.
  for (const char* card : {"Tidy Nest", "Oiled Winch", "Bubble Bath", "Tidy Nest"}) table.Receive(Card(card));
  EXPECT_EQ(table.PendingCards.GetCount(), 1);
}

}  // namespace
}  // namespace omnira
