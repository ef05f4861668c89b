/*
 * Drives the card rules and the collection screen on prepared saves, from the price of one card to
 * a scroll through the whole list. Rules are called directly and judged by the player's state,
 * while the screen tests open the collection, let simulated time pass and then tap or read what is
 * shown. The rows come from CardSuperscrollController, and a row may have no cell until the list
 * is scrolled near it, so a test must scroll before it touches a card.
 */
#include <algorithm>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ScrollView.h"
#include "events/tickets/GetTicketsGui.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/IslandElement.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/collection/SuperscrollCard.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

class CardsTest : public GameFixture {
 protected:
  static ListView& List() { return *CardCollectionGui::Get()->Cards->Object().Find<ListView>(); }
  void ScrollTo(float depth) {
    List().Object().Find<ScrollView>()->Content->SetAnchoredPosition({0, depth});
    Frames(1);
  }
  // Finds the card's index among the rows, then scrolls in steps of 300 until the list has a cell
  // for it. The depth has already moved on one step when the loop ends, so a card that turns up at
  // 600 is finally viewed at 1200. The cell is looked up again afterwards, since the last scroll
  // may have changed which cell holds the entry. The card must be among the normal rows, or there
  // is no cell to return.
  SuperscrollCard& ScrollToCard(std::string_view name) {
    const auto rows = CardSuperscrollController::InitNormals();
    const int entry =
        int(std::ranges::find(rows, name, &SuperscrollCardInfo::UpgradeCardName) - rows.begin());
    float depth = 0;
    for (; !List().CellOf(entry) && depth < 1e5; depth += 300) ScrollTo(depth);
    ScrollTo(depth + 300);
    return *List().CellOf(entry)->Find<SuperscrollCard>();
  }
};

TEST_F(CardsTest, EveryCardFitsItsFace) {
  Open("cast-ten");
  auto& panel = Layouts::Make<ShopOptionPanel>(Bossman::Get()->FlasherCanvas.Get());
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates) {
    panel.SyncTo(*card, true);
    EXPECT_EQ(FindBlemishes(panel.Object()), std::vector<std::string>()) << name;
  }
}

// The prices are one and a half times the cost: 15 gives 22.5 and becomes 22, 17 gives 25.5 and
// becomes 26, 25 gives 37.5 and becomes 38. Rounding halves up would turn the first into 23.
TEST_F(CardsTest, TicketPricesRoundToTheEvenNeighbour) {
  for (const auto& [cost, price] : {std::pair{15, 22}, {17, 26}, {25, 38}})
    EXPECT_EQ(CardRules::TicketPrice({.Ranks = {{.RankCost = double(cost)}}}), price);
}

// The tier stays three behind the completed levels and may go negative.
TEST_F(CardsTest, WhatIsThreeCompletedLevelsOldIsNoNews) {
  Open("new");
  for (const auto& [completed, familiar] : {std::pair{0, -3}, {10, 7}}) {
    ThePlayer::Get()->SetSimpleStat("LIFETIME-BestIslandLevelCompleted", completed);
    EXPECT_EQ(CardRules::FamiliarTier(), familiar);
  }
}

TEST_F(CardsTest, ACardForTicketsIsCountedAndAtWorkAtOnce) {
  Open("cast-ten");
  const UpgradeTemplate& card = Database::Get()->GetUpgradeByName("Bubble Bath");
  const int purchases = Counter("UpgradesPurchased");
  CardRules::GrantForTickets(card);
  EXPECT_TRUE(ThePlayer::Get()->HasFullyClaimedUpgrade(card));
  EXPECT_EQ(Counter("UpgradesPurchased"), purchases + 1);
  EXPECT_EQ(BattlefieldFilter::Get()->GetComputed(card.Rank1Token, true), card.Ranks[0].RankTokenValue);

  const int capacity = IslandManager::Get()->GetCurrentCapacity();
  Data().HighestIslandDevelopmentPurchased = int(IslandElement::Loft);
  // This card is made up on the spot, so its token alone has to do the work. The old capacity was
  // read before both changes, so the step of one is what they add together, and nothing here asks
  // the island to refresh.
  CardRules::GrantForTickets({.UpgradeName = "Platform", .Rank1Token = "HardpointAdd"});
  EXPECT_EQ(IslandManager::Get()->GetCurrentCapacity(), capacity + 1) << "the island shows its new part";
}

TEST_F(CardsTest, TheCollectionReachesAsFarAsThePlayerWithHeadingsOnLinesOfTheirOwn) {
  Open("new");
  const auto headings = [] {
    std::vector<std::string> texts;
    for (int i = 0; const auto& row : CardSuperscrollController::InitNormals()) {
      // The counter moves on for skipped rows too, so it gives the row's real column out of three.
      // A heading has to sit in the middle one.
      const int column = i++ % 3;
      if (row.SpecialIdentity.empty() || row.SpecialIdentity == "Spacer") continue;
      EXPECT_EQ(column, 1);
      texts.push_back(row.SpecialIdentity);
    }
    return texts;
  };
  EXPECT_EQ(headings(), (std::vector<std::string>{"Tier 1", "Keep going to\ndiscover more!"}));
  Data().UpgradeStatus.Set("Ice Pick", UpgradeStatus::DiscoveredAndInUpgradeDeck);
  EXPECT_EQ(headings().size(), 4u);
}

TEST_F(CardsTest, AnAscensionCanTakeAlongWhatLastsAndIsNoTicketDrop) {
  Open("new");
  // The save's own statuses go first, so the result depends only on the five owned cards and the
  // one that is merely discovered.
  Data().UpgradeStatus.Clear();
  for (const char* owned : {"Picnic Basket", "Welcome Mat", "Tidy Nest", "Ticket Drop II", "Eggxcel"})
    Data().UpgradeStatus.Set(owned, UpgradeStatus::Purchased);
  Data().UpgradeStatus.Set("Toy Chest", UpgradeStatus::DiscoveredAndInUpgradeDeck);
  std::vector<std::string> cards;
  for (const auto& row : CardSuperscrollController::InitAscensionLifetimes())
    if (row.SpecialIdentity.empty()) cards.push_back(row.UpgradeCardName);
  EXPECT_EQ(cards, std::vector<std::string>{"Picnic Basket"});
}

TEST_F(CardsTest, AMerchantsCardIsBoughtForTicketsWhateverTheGold) {
  Open("cast-ten");
  const UpgradeTemplate& card = Database::Get()->GetUpgradeByName("Bubble Bath");
  Data().BankedGold = 0;
  // One ticket short of the price of 21, so the tap leads to the ticket screen and takes nothing.
  Data().BankedTickets = 20;
  CardCollectionGui::Get()->ShowYourselfYouCoward();
  Seconds(0.5);
  const ShopOptionPanel& panel = *ScrollToCard(card.UpgradeName).SOP;
  EXPECT_EQ(panel.CostDisplay->Text(), "<style=Ticket>21</style>");
  Player.Tap(panel.PurchaseButton->Object());
  EXPECT_TRUE(GetTicketsGui::IsShown());
  EXPECT_EQ(Data().BankedTickets, 20);

  ScrollTo(0);
  // Enough for exactly two purchases, so the 21 left after two calls show that the second one
  // charged nothing.
  Data().BankedTickets = 42;
  for (int time = 0; time < 2; ++time) CardCollectionGui::Get()->JustBoughtTicketsSoPleaseBuy(card);
  EXPECT_EQ(Data().BankedTickets, 21);
  EXPECT_TRUE(ThePlayer::Get()->HasFullyClaimedUpgrade(card));
}

TEST_F(CardsTest, TheWholeCollectionPassesThroughAFewCells) {
  Open("late-game");
  CardCollectionGui::Get()->ShowYourselfYouCoward();
  const float height = List().Object().Find<ScrollView>()->Content->Size().Y;
  for (float depth = 0; depth < height; depth += 700) ScrollTo(depth);
  // The scroll covers the full height, yet the card objects stay within 24, so cells have to be
  // reused for new rows.
  EXPECT_LE(List().Object().AllBelow<SuperscrollCard>(true).size(), 24u);
}

TEST_F(CardsTest, TheLastTicketsBuyOne) {
  Open("cast-ten");
  const UpgradeTemplate& card = Database::Get()->GetUpgradeByName("Bubble Bath");
  // Exactly the price, so a purchase that brings the balance down to 0 must be allowed.
  Data().BankedTickets = CardRules::TicketPrice(card);
  // A card that is merely discovered must not raise the owned count, which takes in purchased ones
  // only.
  Data().UpgradeStatus.Set("Ice Pick", UpgradeStatus::DiscoveredAndInUpgradeDeck);
  const auto owned = std::ranges::count(Data().UpgradeStatus, UpgradeStatus::Purchased,
                                        [](const auto& entry) { return entry.second; });
  CardCollectionGui::Get()->ShowYourselfYouCoward();
  EXPECT_EQ(Shown("OwnedText")->Find<Label>()->Text(), "Owned: " + std::to_string(owned));
  CardCollectionGui::Get()->PlayerRequestedPurchaseOf(card);
  EXPECT_TRUE(ThePlayer::Get()->HasFullyClaimedUpgrade(card));
  EXPECT_EQ(Data().BankedTickets, 0);
}

}  // namespace
}  // namespace omnira
