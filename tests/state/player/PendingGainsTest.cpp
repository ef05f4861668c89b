/*
 * Checks that gains still owed to the player outlive a stop of the game and are paid only once.
 * Each test opens a saved game, lets it owe something and calls Crash, which saves and starts the
 * game anew. Comparing what the player holds before and after tells whether the debt was paid.
 */
#include <functional>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/loot/Coinsplosion.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Time.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "prestige/perks/Perk.h"
#include "service/quiz/QuizPrize.h"
#include "state/player/PendingGains.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

class PendingGainsTest : public GameFixture {
 protected:
  // Right after a save, and without a word.
  void Crash() {
    ThePlayer::Get()->ForceFlush(true);
    // The time is read before the restart and fixed after it, so the game opens at the moment it
    // stopped and no absence comes into play.
    const double now = WallClock::Now();
    StartAgain();
    WallClock::Fix(now);
    Open();
  }
};

TEST_F(PendingGainsTest, WhatASaveOwesIsPaidAtTheNextStart) {
  SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 16, 15));
  Open("late-game");
  SendAllHome();
  // Each call looks the data up anew, since the game is restarted between two readings.
  const auto gold = [] { return Data().BankedGold; };
  const auto sticks = [] { return double(Data().Inventory.Get("Stick")); };
  const auto beans = [] { return double(Counter(Counters::LifetimeCoffeeBeansCollected)); };
  const auto love = [] { return double(ThePlayer::Get()->SafeGetPetStatus("Egghog")->CurrentLove); };
  const auto tickets = [] { return double(Data().BankedTickets); };
  const std::string potion = "Potion of Poking";
  // The tenth taken off leaves room for small differences. A shiny stick must bring fifty times
  // this.
  const double stick = 0.9 * Item("Stick").GetSingleValue();
  // Held is read before the promise and after the restart, and has to rise by Least or more.
  const struct {
    OwedGain Owed;
    std::function<double()> Held;
    double Least;
  } cases[] = {
      {{.Kind = GainKind::Gold, .Amount = 1e60}, gold, 1e60},
      {{.Kind = GainKind::BoxItem, .Name = "Stick"}, gold, stick},
      {{.Kind = GainKind::ShinyItem, .Name = "Stick"}, gold, 50 * stick},
      {{.Kind = GainKind::BubbleItem, .Name = "Stick"}, gold, 1},
      {{.Kind = GainKind::BoxItem, .Name = "Stick", .Amount = 1e50}, gold, 1e50},
      {{.Kind = GainKind::BubbleItem, .Name = "Stick", .Amount = 1e50}, gold, 1e50},
      {{.Kind = GainKind::Item, .Name = "Stick", .Amount = 3}, sticks, 3},
      {{.Kind = GainKind::Item, .Name = "Coffee Bean", .Amount = 3}, beans, 3},
      {{.Kind = GainKind::Food, .Name = "Food: Pizza", .Pet = "Egghog"}, love, 1},
      {{.Kind = GainKind::Toy, .Name = "Toy: Ball", .Pet = "Egghog"}, love, 1},
      {{.Kind = GainKind::SeasonXp, .Amount = 250}, [] { return double(Data().CurrentEventXP); }, 250},
      {{.Kind = GainKind::QuizPrize, .Name = "Stick", .Amount = 2, .Type = int(QuizPrizeType::FoodItems)},
       sticks,
       2},
      {{.Kind = GainKind::Tickets, .Amount = 14}, tickets, 14},
      {{.Kind = GainKind::Perk, .Amount = 5, .Type = int(PossiblePerk::Tickets)}, tickets, 5},
      {{.Kind = GainKind::Potion, .Name = potion}, [&] { return double(Data().ActiveBuffs.Has(potion)); }, 1},
      {{.Kind = GainKind::PotionOffer, .Name = potion},
       [] { return double(Data().ActiveMessages.size()); },
       1},
  };
  // A potion already active would read 1 both times, a rise of 0.
  Data().ActiveBuffs.Remove(potion);
  Data().ActiveMessages.clear();
  for (const auto& [owed, held, least] : cases) {
    SCOPED_TRACE("kind " + std::to_string(int(owed.Kind)));
    // The first case leaves 1e60 in the bank, and a double of that size would swallow the value of
    // a stick.
    Data().BankedGold = 0;
    const double before = held();
    PendingGains::Get()->Promise(owed);
    Crash();
    EXPECT_GE(held() - before, least);
    EXPECT_TRUE(Data().OwedGains.empty());
  }
}

TEST_F(PendingGainsTest, WhatTheGameNoLongerHasIsPassedOver) {
  Open("late-game");
  // An unknown item, an unknown pet and an unknown kind come first. The payable stick is last, so
  // it is reached only if none of them stops the paying.
  for (const OwedGain& gone : {OwedGain{.Kind = GainKind::Item, .Name = "Gone", .Amount = 1},
                               OwedGain{.Kind = GainKind::Food, .Name = "Food: Pizza", .Pet = "Gone"},
                               OwedGain{.Kind = GainKind(99)}})
    Data().OwedGains.push_back(std::make_shared<OwedGain>(gone));
  PendingGains::Get()->Promise({.Kind = GainKind::Item, .Name = "Stick", .Amount = 1});
  // The count is taken after Promise, so the extra stick must come from the restart.
  const int sticks = Data().Inventory.Get("Stick");
  Crash();
  EXPECT_EQ(Data().Inventory.Get("Stick"), sticks + 1);
}

TEST_F(PendingGainsTest, EachIsPaidOnceWhetherItArrivesOrThePlayerLeavesFirst) {
  Open("before-reset");
  SendAllHome();
  Data().BankedGold = 0;
  Coinsplosion::CreateOnScreen({}).Go(100);
  // The game stops while the coins are still under way, and the next start pays the 100.
  Crash();
  EXPECT_NEAR(Data().BankedGold, 100, 1);

  // This time the burst pays while the same game goes on. Reopening must not add another 100,
  // which the tolerance of 1 could not hide.
  Coinsplosion::CreateOnScreen({}).Go(100);
  StayAway(1);
  Seconds(3);
  EXPECT_NEAR(Data().BankedGold, 200, 1);
  Reopen();
  EXPECT_NEAR(Data().BankedGold, 200, 1);
}

}  // namespace
}  // namespace omnira
