/*
 * Drives the merchant's screen and the roll of her offers in a running game. Tests of prices and
 * odds call RaraOffer::Roll hundreds of times for one request and compare what came out, while
 * tests of the screen force a slot to a chosen kind and press its button through the simulated
 * player. Both work on the global Data(), so a state is opened first, then cards, pets or focus
 * places are changed, and then offers are rolled, because what she may bring depends on them.
 */
#include <map>
#include <set>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "columns/records/LootItemTemplate.h"
#include "events/tickets/GetTicketsGui.h"
#include "events/tickets/TicketMachineAnimator.h"
#include "focus/records/FocusItem.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/ads/AdManager.h"
#include "shell/input/DoubleTapShield.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/merchant/RaraGui.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using enum RaraOfferRollType;

class MerchantTest : public GameFixture {
 protected:
  static RaraGui& Merchant() { return *RaraGui::Get(); }
  static RaraSlot& Slot(int index) { return *Merchant().RaraSlots[index]; }
  // Overwrites whatever status her cards had, Purchased included, so that even in a state where
  // everything is owned they can be offered again.
  static void UnlockHerCards() {
    for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
      if (card->UpgradeCardType == CardType::Rara)
        Data().UpgradeStatus.Set(name, UpgradeStatus::RaraUnlocked);
  }

  // The wait lets the slots arrive before a test presses them.
  void Visit() {
    Merchant().ShowYourselfYouCoward();
    Seconds(1.5);
  }
  // Waits out the double tap shield before the press, so that several taps in a row on one slot
  // count as separate presses.
  void Tap(int slot) {
    Seconds(DoubleTapShield::Seconds);
    Player.Tap(Slot(slot).PurchaseButton->PurchaseButton->Object());
  }
  // Puts the wanted kind into slot 4 and hands over exactly its price, so a balance of 0 at the
  // end means that it was paid once. The kind is checked because a slot may roll something else
  // than it was asked for, as a focus without room does. The offer is copied before the sale and
  // returned, so callers can compare it with what arrived.
  RaraOffer Buy(RaraOfferRollType kind) {
    Slot(4).RollYouselfTo(kind, RarityClass::Rare);
    const RaraOffer offer = Slot(4).Offer.value();
    EXPECT_EQ(offer.MyRollType, kind);
    Data().BankedTickets = offer.MyCost;
    Tap(4);
    EXPECT_EQ(Data().BankedTickets, offer.MyCost) << "the first press inspects";
    // More presses than the purchase needs: those left over must not charge again.
    for (int press = 0; press < 3; ++press) Tap(4);
    EXPECT_EQ(Data().BankedTickets, 0);
    EXPECT_FALSE(Slot(4).PurchaseButton->PurchaseButton->Interactable()) << "it is sold";
    return offer;
  }

  // How often each kind was offered.
  std::map<RaraOfferRollType, int> RollVisits(int visits) {
    // Rolls the offers directly, with no opening or closing of the screen. It stops at the first
    // failure, so that one broken rule is not reported a thousand times.
    std::map<RaraOfferRollType, int> kinds;
    for (int visit = 0; visit < visits && !HasFailure(); ++visit) {
      Merchant().StatefulRollContentType(false);
      for (const Ref<RaraSlot>& slot : Merchant().RaraSlots) {
        const RaraOffer& offer = slot->Offer.value();
        ++kinds[offer.MyRollType];
        // Slot 0 holds the tickets and no other slot does, and tickets are the one kind that costs
        // nothing.
        EXPECT_EQ(offer.MyRollType == Tickets, slot == &Slot(0));
        EXPECT_EQ(offer.MyRollType == Tickets, offer.MyCost == 0);
      }
      const auto cards = Merchant().GetAlreadyShowing();
      // A set drops duplicates, so equal sizes mean that no card is showing twice.
      EXPECT_EQ(std::set(cards.begin(), cards.end()).size(), cards.size());
      if (visit % 50 == 0) Frames(1);
    }
    return kinds;
  }
};

TEST_F(MerchantTest, HasSixOffersAtEveryStageOfTheGame) {
  for (const char* state : {"new", "cast-ten", "before-reset"}) {
    Open(state);
    // The std::string makes this compare the text; two char pointers would compare addresses.
    if (state != std::string("new")) UnlockHerCards();
    const auto kinds = RollVisits(1000);
    for (const auto later : {Hook, Dust, Focus}) EXPECT_FALSE(kinds.contains(later)) << state;
  }
  Open("late-game");
  auto kinds = RollVisits(1000);
  EXPECT_FALSE(kinds.contains(UpgradeCard) || kinds.contains(PetExcelUpgrade)) << "everything is owned";

  // Each of these three changes opens one kind again: cards to sell, a pet that is not yet Excel,
  // and a free place for a focus.
  UnlockHerCards();
  Data().PetStatuses.At("Bluesky")->IsExcel = false;
  Data().FocusInventorySlots.Remove(1);
  kinds = RollVisits(1000);
  EXPECT_EQ(kinds.size(), 10u);
  // As many as there were visits: Bluesky is the one pet left, so its upgrade comes to one per
  // visit on average.
  EXPECT_EQ(kinds[PetExcelUpgrade], 1000);
}

TEST_F(MerchantTest, PricesFollowKindAndRarity) {
  using enum RarityClass;
  // What one request may give: the lowest and highest price, both included, the exact set of
  // quantities, and the rarity shown. That rarity can differ from the one requested, as a Relic
  // request for loot shows Epic.
  struct Deal {
    OfferRequest Request;
    int Cheapest, Dearest;
    std::set<int> Quantities;
    RarityClass Colors;
  };
  Open("before-reset");
  for (const Deal& deal : {Deal{{LootItems, Common}, 6, 9, {10, 15}, Common},
                           {{LootItems, Rare}, 10, 13, {4, 6}, Rare},
                           {{LootItems, Relic}, 18, 21, {3, 4, 5, 6}, Epic},
                           {{Egg, Rare}, 22, 29, {1}, Rare},
                           {{Food, Common}, 39, 55, {3}, Rare},
                           {{Toy, Epic}, 36, 51, {3}, Rare},
                           {{Hook, Epic}, 9, 12, {1}, Epic},
                           {{Hook, Relic}, 25, 25, {1}, Relic},
                           {{Dust, Relic}, 63, 80, {140, 150, 160}, Epic}}) {
    // The 300 rolls have to reach both ends of the price range and every listed quantity, so a
    // range that is too narrow fails just like one that is too wide.
    std::set<int> prices, quantities;
    for (int roll = 0; roll < 300; ++roll) {
      const RaraOffer offer = RaraOffer::Roll(deal.Request, {}).value();
      prices.insert(offer.MyCost);
      quantities.insert(offer.MyQuantity);
      // An assertion that ends the test, because a wrong colour would otherwise be reported on
      // each of the 300 rolls.
      ASSERT_EQ(offer.ShownRarity, deal.Colors);
    }
    EXPECT_EQ(std::pair(*prices.begin(), *prices.rbegin()), std::pair(deal.Cheapest, deal.Dearest));
    EXPECT_EQ(quantities, deal.Quantities);
  }
}

TEST_F(MerchantTest, AnEggCostsMoreTheDeeperItsHome) {
  Open("late-game");
  std::set<int> homes, margins;
  // Taking the home's number off the price has to leave 10 to 15, whatever the home: with a home
  // of 7 the egg would cost 17 to 22.
  for (int roll = 0; roll < 300; ++roll) {
    const RaraOffer offer = RaraOffer::Roll({Egg, RarityClass::Uncommon}, {}).value();
    const int home = offer.MyPotenialLootItem()->WreckHelper;
    homes.insert(home);
    margins.insert(offer.MyCost - home);
  }
  // With a single home the margins would prove nothing about the price following it.
  EXPECT_GT(homes.size(), 1u);
  EXPECT_EQ(margins, (std::set{10, 11, 12, 13, 14, 15}));
}

TEST_F(MerchantTest, AnEggBringsSomebodyNewWhileThereIsSomebody) {
  Open("late-game");
  // Leaves Cattenball as the one pet with no visit time, so it is the only somebody new that an
  // egg can bring.
  for (const auto& [name, pet] : Database::Get()->PetLookup)
    ThePlayer::Get()->SafeGetPetStatus(name)->VisitTimeRemaining = name == "Cattenball" ? 0 : 99;
  for (int roll = 0; roll < 100; ++roll) {
    const RaraOffer offer = RaraOffer::Roll({Egg, RarityClass::Common}, {}).value();
    // The egg names just a job; the pets that can hatch are in that job's output parameters.
    const JobTemplate& job = Database::Get()->GetJobByName(offer.MyPotenialLootItem()->BlueprintProvided);
    EXPECT_EQ(std::ranges::count(job.JobOutputParameters, "Cattenball"), 1) << job.JobFriendlyName;
  }
}

TEST_F(MerchantTest, AFocusCostsWhatItsRarityIsWorthAndOneInTwentyFiveIsARelic) {
  using enum RarityClass;
  Open("late-game");
  // Makes room first, since a focus is not offered when there is no place for it.
  Data().FocusInventorySlots.Remove(1);
  std::map<RarityClass, std::set<int>> prices;
  int relics = 0;
  for (const RarityClass rarity : {Common, Rare, Epic}) {
    for (int roll = 0; roll < 700; ++roll) {
      const RaraOffer offer = RaraOffer::Roll({Focus, rarity}, {}).value();
      // Filed under the rarity that came out, not the one asked for: Uncommon and Relic are
      // checked below although neither is requested.
      prices[offer.MyRarity].insert(offer.MyCost);
      relics += offer.MyRarity == Relic;
    }
  }
  // One in twenty-five of 2100 rolls is 84, with a standard deviation of about 9. The accepted 46
  // to 118 thus leaves roughly four deviations on either side.
  EXPECT_NEAR(relics, 82, 36);
  const std::tuple<RarityClass, int, int> cases[] = {
      {Uncommon, 60, 79}, {Rare, 100, 119}, {Epic, 200, 249}, {Relic, 600, 600}};
  for (const auto& [rarity, cheapest, dearest] : cases) {
    EXPECT_EQ(*prices[rarity].begin(), cheapest);
    EXPECT_EQ(*prices[rarity].rbegin(), dearest);
  }
}

TEST_F(MerchantTest, NowAndThenSheAsksForWhoEarnsMost) {
  Open("late-game");
  for (auto& [name, status] : Data().PetStatuses) {
    status->IsExcel = false;
    status->CachedPrimaryTotalGenRate = name == "Cattenball" ? 2 : 1;
  }
  // Cattenball earns 2 and the others 1, so it is the clear best. About three rolls in ten should
  // name it; chance moves that count by some 14, far less than the 70 allowed.
  int best = 0;
  for (int roll = 0; roll < 1000; ++roll)
    best += RaraOffer::Roll({PetExcelUpgrade, RarityClass::Epic}, {})->MyPotentialPetTemplate()->PetName ==
            "Cattenball";
  EXPECT_NEAR(best, 300, 70);
}

TEST_F(MerchantTest, WhatSheBringsGrowsWithTheGame) {
  Open("new");
  // Asks for the plan of a visit alone, without choosing any wares. The result is compared as a
  // whole set, so a kind that comes too early fails as well as one that is absent. The progress
  // made below adds up from step to step, and so does the expected set.
  const auto brought = [] {
    std::set<RaraOfferRollType> kinds;
    for (int visit = 0; visit < 500; ++visit)
      for (const OfferRequest& request : RaraOffer::PlanVisit()) kinds.insert(request.Kind);
    return kinds;
  };
  using Kinds = std::set<RaraOfferRollType>;
  Data().LifetimeCasts = 1;
  Kinds kinds{LootItems, Food, Toy, UpgradeCard, PetExcelUpgrade};
  EXPECT_EQ(brought(), kinds);
  ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  kinds.insert(Egg);
  EXPECT_EQ(brought(), kinds);
  Data().UpgradeStatus.Set("Cartography", UpgradeStatus::Purchased);
  kinds.insert(Hook);
  EXPECT_EQ(brought(), kinds);
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeBestIslandLevelReached, 10);
  kinds.insert({Dust, Focus});
  EXPECT_EQ(brought(), kinds);
}

TEST_F(MerchantTest, EveryKindIsBoughtOnceAndArrives) {
  Open("before-reset");
  UnlockHerCards();
  // Emptied so that the purchase of one focus below leaves a size of exactly 1.
  Data().FocusInventorySlots = {};
  Visit();
  const ThePlayer& player = *ThePlayer::Get();
  for (const auto kind : {LootItems, Food, Toy}) {
    // Cleared for each kind, so that the count afterwards is this offer's quantity and nothing
    // else.
    Data().Inventory = {};
    const RaraOffer offer = Buy(kind);
    EXPECT_EQ(player.GetInventoryCount(*offer.MyPotenialLootItem()), offer.MyQuantity);
  }
  const int dust = Buy(Dust).MyQuantity;
  EXPECT_EQ(Data().BankedDust, 100 + dust);
  const auto map = Buy(Hook).MyPotentialTreasureMap();
  EXPECT_EQ(player.GetTopMap(), map);
  Buy(Focus);
  EXPECT_EQ(Data().FocusInventorySlots.Size(), 1u);
  EXPECT_TRUE(player.HasFullyClaimedUpgrade(*Buy(UpgradeCard).MyPotentialUpgradeCard()));
  const std::string pet = Buy(PetExcelUpgrade).MyPotentialPetTemplate()->PetName;
  EXPECT_TRUE(Data().PetStatuses.At(pet)->IsExcel);
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem(pet));
  EXPECT_EQ(player.GetExcelPetCount(), 1);
  // Bought last, because the hatching it starts appears over the merchant, whose button the other
  // purchases need.
  Buy(Egg);
  EXPECT_TRUE(EggHatchAnimator::IsShown());
}

TEST_F(MerchantTest, AFocusIsOnlyPaidForWhereItHasRoom) {
  Open("late-game");
  Data().FocusInventorySlots = {};
  Visit();
  Slot(4).RollYouselfTo(Focus, RarityClass::Rare);
  // Fills the remaining places after the focus is already on offer, using that focus itself. The
  // loop ends when no key is free, which is reported as -1.
  for (int key; (key = ThePlayer::Get()->GetEmptySlotForIncomingFocus()) != -1;)
    Data().FocusInventorySlots.Set(key, Slot(4).Offer->MyPotentialFocus());
  Merchant().PurchaseSlot(Slot(4), false);
  EXPECT_TRUE(Slot(4).IsForSale());
  // With every place taken, a request for a focus turns into dust.
  Slot(4).RollYouselfTo(Focus, RarityClass::Rare);
  EXPECT_EQ(Slot(4).Offer->MyRollType, Dust);
}

TEST_F(MerchantTest, ClosingRerollsWhileRerollsRemain) {
  Open("cast-ten");
  Give("RaraRerollsFlat", 2);
  Merchant().ShowYourselfYouCoward();
  EXPECT_EQ(Slot(0).Offer->MyQuantity, 11);
  // Remembered to show that a reroll leaves the ticket offer in slot 0 alone.
  const int freeTickets = Slot(0).RollNumber();
  for (const char* label : {"Reroll (2)", "Reroll (1)", "Close"}) {
    EXPECT_EQ(Merchant().CloseButton->Object().FindBelow<Label>()->Text(), label);
    // The second press comes while the first is still being carried out. It must not use up
    // another reroll, or the next label would skip a number.
    for (int press = 0; press < 2; ++press) Player.Strike(Key::Escape);
    if (label == std::string("Close")) continue;
    Seconds(1.5);
    for (const Ref<RaraSlot>& slot : Merchant().RaraSlots) EXPECT_TRUE(slot->Object().Active());
  }
  Seconds(0.3);
  EXPECT_FALSE(RaraGui::IsShown());
  EXPECT_EQ(Slot(0).RollNumber(), freeTickets);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Counters::LifetimeRaraPulls), 1);
}

TEST_F(MerchantTest, RerollsBoughtFromHerCountAtOnce) {
  Open("cast-ten");
  Visit();
  // Places the card in the existing offer, which keeps its own price, rather than rolling until it
  // turns up.
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->Rank1Token == "RaraRerollsFlat") Slot(4).Offer->Ware = card;
  Data().BankedTickets = 999;
  Merchant().PurchaseSlot(Slot(4), true);
  EXPECT_TRUE(Merchant().CloseButton->Object().FindBelow<Label>()->Text().starts_with("Reroll"));
}

TEST_F(MerchantTest, APurchaseIsTakenUpAgainAfterTheMachine) {
  Open("cast-ten");
  // The tickets are in the machine and not in the bank, so the second tap below cannot pay and
  // leads there instead.
  Data().TicketMachineContents = 5000;
  Visit();
  Tap(4);
  Tap(4);
  Seconds(0.3);
  Player.Tap("UpgradeButton");
  Player.Tap("TicketMachineAnimator/CloseButton");
  Seconds(0.6);
  EXPECT_FALSE(Slot(4).IsForSale());
  // The full 5000 less one price: the purchase went through with no further press on the slot.
  EXPECT_EQ(Data().BankedTickets, 5000 - Slot(4).Offer->MyCost);
}

TEST_F(MerchantTest, ButNotForAnotherOfferNorTwiceNorAfterTheVisit) {
  Open("cast-ten");
  Visit();
  Data().BankedTickets = 5000;
  Slot(2).RollYouselfTo(Toy, RarityClass::Rare);
  // Two purchases are left waiting. Slot 1 then gets another offer and slot 2 is bought directly,
  // so neither may be carried out when its time comes; the one for slot 3 is cut off by closing.
  for (const int slot : {1, 2}) Merchant().ReceiveTicketBoostHint(Slot(slot), 0.5f);
  Slot(1).RollYouselfTo(Food, RarityClass::Rare);
  Merchant().PurchaseSlot(Slot(2), false);
  Seconds(1);
  Merchant().ReceiveTicketBoostHint(Slot(3), 0.1f);
  Merchant().CloseClick();
  Seconds(1);
  EXPECT_EQ(Data().BankedTickets, 5000 - Slot(2).Offer->MyCost);
}

TEST_F(MerchantTest, AnAdPaysOnceAVisitAlsoIfSheHasLeft) {
  Open("cast-ten");
  // The ad has to be ready before she opens, as the visit's ticket offer depends on it.
  AdManager::Get()->RefreshAd(AdPlacements::RadoziTicketsGet);
  Seconds(0.1);
  Visit();
  const int tickets = Slot(0).Offer->MyQuantity;
  EXPECT_GE(tickets, 14);
  Tap(0);
  Player.Tap("AdCard/Collect");
  Seconds(0.6);
  Tap(1);
  EXPECT_FALSE(Merchant().Object().FindBelow<TicketStreams>()->TicketMachineHinter->Object().Active())
      << "it would hide what she says";
  Seconds(3);
  EXPECT_EQ(Data().BankedTickets, tickets);
  // Each ticket received also puts 15 into the machine on top of the 100 there: 14 tickets would
  // make 310.
  EXPECT_EQ(Data().TicketMachineContents, 100 + 15 * tickets);
  Tap(0);
  EXPECT_TRUE(GetTicketsGui::IsShown());
  Player.Strike(Key::Escape);
  Player.Strike(Key::Escape);

  Visit();
  Tap(0);
  // Closes before the reward is collected; the tickets have to arrive all the same.
  Merchant().CloseClick();
  Player.Tap("AdCard/Collect");
  Seconds(0.5);
  EXPECT_EQ(Data().BankedTickets, tickets + Slot(0).Offer->MyQuantity);
}

TEST_F(MerchantTest, DadozudazRanksAreBoughtRecoveredAndCapped) {
  Open("before-reset");
  Give("DadozudazUnlockedFlat", 1);
  Visit();
  DadozudazDisplay& row = *Merchant().TrackDisplay;
  const UpgradeTemplate& humble = *Database::Get()->DadozudazTemplates.At(870001);
  // Sets rank and tickets before syncing the row, so that the row offers the next rank for just
  // that state, and returns both as they are after one press.
  const auto buyAt = [&](int rank, int tickets) {
    ThePlayer::Get()->SetDadozudazRank(humble.UpgradeID, rank);
    Data().BankedTickets = tickets;
    row.SyncTo(humble);
    row.BuyClick();
    return std::pair(ThePlayer::Get()->GetDadozudazRankFor(humble.UpgradeID), Data().BankedTickets);
  };
  const double value = BattlefieldFilter::Get()->AdvancedFilterTribelessValue(100, true);
  // The first rank costs 12 of the 20 tickets and raises the value by 4 percent.
  EXPECT_EQ(buyAt(0, 20), std::pair(1, 8));
  EXPECT_NEAR(BattlefieldFilter::Get()->AdvancedFilterTribelessValue(100, true) / value, 1.04, 1e-6);
  EXPECT_EQ(buyAt(13, 9999), std::pair(13, 9999)) << "594 tickets, and the island allows 529";
  EXPECT_FALSE(GetTicketsGui::IsShown());

  // A rank reached before is given back at once and free of charge: from 0 to 30 with all 5
  // tickets kept.
  Data().DadozudazRecoveryRanks.Set(humble.UpgradeID, 30);
  EXPECT_EQ(buyAt(0, 5), std::pair(30, 5));
  EXPECT_FALSE(row.Object().Active()) << "the last rank";
  // Here tickets are what is lacking, so the rank stays and the way to get more opens.
  EXPECT_EQ(buyAt(1, 15), std::pair(1, 15));
  EXPECT_TRUE(GetTicketsGui::IsShown());
}

TEST_F(MerchantTest, EveryDescriptionFits) {
  Open("late-game");
  UnlockHerCards();
  for (auto& [name, status] : Data().PetStatuses) status->IsExcel = false;
  Data().FocusInventorySlots.Remove(1);
  Visit();
  std::set<std::string> blemishes;
  const auto look = [&] {
    // One frame lets the new texts be laid out before they are examined.
    Frames(1);
    for (std::string& blemish : FindBlemishes(Merchant().Object())) blemishes.insert(std::move(blemish));
  };
  for (const auto& [id, dadozudaz] : Database::Get()->DadozudazTemplates) {
    // One below the last rank, where the row still has a next rank to describe.
    ThePlayer::Get()->SetDadozudazRank(id, dadozudaz->TechnologyRankCount - 1);
    Merchant().TrackDisplay->SyncTo(*dadozudaz);
    look();
  }
  for (int round = 0; round < 12; ++round) {
    for (const auto kind : {Egg, LootItems, Hook, Focus, UpgradeCard, PetExcelUpgrade}) {
      // Runs through the rarities 1 to 5; twelve rounds show each kind at least twice in each of
      // them.
      Slot(3).RollYouselfTo(kind, RarityClass(1 + round % 5));
      Merchant().SlotInspected(Slot(3));
      look();
    }
  }
  EXPECT_EQ(blemishes, std::set<std::string>());
}

TEST_F(MerchantTest, HerRelicsHaveANameAndNoCurse) {
  Open("late-game");
  Data().FocusInventorySlots.Remove(1);
  int relics = 0;
  for (int roll = 0; roll < 3000; ++roll) {
    const auto focus = RaraOffer::Roll({Focus, RarityClass::Epic}, {})->MyPotentialFocus();
    if (!focus || focus->RarityAndHenceInferredModCount != RarityClass::Relic) continue;
    ++relics;
    EXPECT_FALSE(focus->CustomName.empty() || Contains(focus->CustomName, "Cursed")) << focus->CustomName;
  }
  // At one in twenty-five, 3000 rolls give about 120, so this makes sure that the checks above ran
  // often enough.
  EXPECT_GT(relics, 50);
}

}  // namespace
}  // namespace omnira
