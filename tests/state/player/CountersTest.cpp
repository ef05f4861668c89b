/*
 * Checks the player's running totals: money in and out, highest values, distinct names, casts,
 * play time and the debug text. The fixture's constructor starts a fresh player; each test then
 * calls that player and reads the outcome from Data() or the stat getters. Gold events go into one
 * list, so their order is checked along with their amounts.
 */
#include <limits>

#include "engine/scene/SceneObject.h"
#include "shell/bus/EventPublisher.h"
#include "state/PlayerFixture.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

class CountersTest : public PlayerFixture {
 protected:
  CountersTest() {
    Begin();
    EventPublisher& events = *EventPublisher::Get();
    // The listeners join after Begin, so whatever is published during the setup stays out of
    // heard.
    events.GoldBanked.Add({&events, [this](double amount) { heard.emplace_back("banked", amount); }});
    events.GoldSpent.Add({&events, [this](double amount) { heard.emplace_back("spent", amount); }});
  }

  std::vector<std::pair<std::string, double>> heard;
};

TEST_F(CountersTest, GoldInGoldOut) {
  ThePlayer& player = Player();
  player.AddBankedGold(1'000'000, false);
  player.RemoveBankedGold(250'000, true);
  EXPECT_EQ(Data().BankedGold, 750'000);
  player.AddBankedGold(10'000, true);
  // NaN compares false with every number, so a plain test for amounts below zero would let it
  // through.
  for (const double refused : {-5.0, std::numeric_limits<double>::infinity(), std::nan("")}) {
    ExpectError("I've been asked to add a negative amount of gold so I'm ignoring it");
    player.AddBankedGold(refused, false);
  }
  // Only 760,000 is left by now. The bank stops at 0, yet the spending counter takes the full
  // request: 250,000 + 5,000,000 = 5,250,000.
  player.RemoveBankedGold(5'000'000, true);

  EXPECT_EQ(Data().BankedGold, 0);
  EXPECT_EQ(Data().LifetimeGoldEarned, 1'010'000);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-MostGoldInBank"), 1'000'000);
  EXPECT_EQ(player.GetDoubleStat("GoldSpentThisPrestige"), 5'250'000);
  // A new player starts with 1200 island points, and the gold spent is added one for one.
  // Technology points come to a hundredth of it.
  EXPECT_EQ(player.GetDoubleStat("IslandPointsGainedThisPrestige"), 5'251'200);
  EXPECT_DOUBLE_EQ(Data().TechnologyPoints, 52'500);
  EXPECT_NEAR(Data().LifetimeOmniraPointGainEvents, 144.2249570307, 1e-10);
  EXPECT_NEAR(Data().ActualOmniraPointsEarnedThisPrestige, 144.2249570307, 1e-10);
  // The deposit of 10,000 passed true and is not announced.
  EXPECT_EQ(heard, (std::vector<std::pair<std::string, double>>{
                       {"banked", 1'000'000}, {"spent", 250'000}, {"spent", 5'000'000}}));
}

TEST_F(CountersTest, MaximaOnlyRise) {
  ThePlayer& player = Player();
  EXPECT_FALSE(player.RegisterSimpleMaximumStat("Depth", -5));
  EXPECT_EQ(Data().SimpleStatCounters.At("Depth"), 0);
  EXPECT_TRUE(player.RegisterSimpleMaximumStat("Depth", 7));
  EXPECT_FALSE(player.RegisterSimpleMaximumStat("Depth", 7));
  player.IncrementSimpleMaximumStat("Depth");
  EXPECT_EQ(player.GetSimpleStat("Depth"), 8);
  EXPECT_TRUE(player.RegisterMaximumDoubleStat("Power", 0.5));
  EXPECT_FALSE(player.RegisterMaximumDoubleStat("Power", 0.5));

  EXPECT_EQ(player.RegisterStringStat("Combos", "Red Witch"), 1);
  EXPECT_EQ(player.RegisterStringStat("Combos", "Red Witch"), 1);
  // The answer 2 includes Red Witch from the ordinary calls, which counted once although it was
  // registered twice.
  EXPECT_EQ(player.RegisterLifetimeStringStat("Combos", "Bath Time"), 2);
  EXPECT_EQ(player.GetStringStatCount("Nothing"), 0);
}

TEST_F(CountersTest, OnlySomeCurrenciesCanBeHeld) {
  Data().BankedTickets = 5;
  Data().BankedResearch = 5;
  const std::pair<CurrencyType, bool> holds5[] = {
      {CurrencyType::Gold, false},    {CurrencyType::Love, false}, {CurrencyType::Ticket, true},
      {CurrencyType::Research, true}, {CurrencyType::Dust, true},  {CurrencyType::IslandPoints, false}};
  for (const auto& [currency, holds] : holds5)
    EXPECT_EQ(Player().CanAfford(5, currency), holds) << static_cast<int>(currency);
  EXPECT_TRUE(Player().CanAfford(0, CurrencyType::Gold));
  // Zero gold passes with an empty bank, but love is refused even at a price of zero.
  EXPECT_FALSE(Player().CanAfford(0, CurrencyType::Love));

  Player().RemoveTickets(8);
  Player().RemoveDust(101);
  // No debt is kept: 5 less 7.5 stops at 0, so the 2 added next stay whole. The spent counter
  // still records 7.5.
  Player().ConsumeResearch(7.5);
  Player().AddResearch(2);
  EXPECT_EQ(Data().BankedTickets, 0);
  EXPECT_EQ(Data().BankedDust, 0);
  EXPECT_EQ(Data().BankedResearch, 2);
  EXPECT_EQ(Player().GetDoubleStat("LIFETIME-ResearchSpent"), 7.5);
}

TEST_F(CountersTest, CastsCountForTheRunAndForLife) {
  Player().IncrementLifetimeCasts(3);
  Player().IncrementLifetimeCasts(1);
  EXPECT_EQ(Data().LifetimeCasts, 4);
  // These count the calls, two here, while LifetimeCasts adds up the amounts 3 + 1.
  for (const char* counter : {"CastsThisOmnira", "CastsAtThisIslandLevel", "LIFETIME-LTC"})
    EXPECT_EQ(Player().GetSimpleStat(counter), 2) << counter;
}

// A float would no longer grow by a frame.
TEST_F(CountersTest, PlayTimeGoesOnAfterAYear) {
  // At 31,536,000 seconds neighbouring floats lie 2 apart, so adding 1/60 would be rounded away.
  constexpr double year = 365.0 * 24 * 3600;
  Data().TotalActiveTime = year;
  for (int frame = 0; frame < 60; ++frame) Player().AddActiveTime(1.f / 60);
  EXPECT_NEAR(Data().TotalActiveTime, year + 1, 1e-3);
}

TEST_F(CountersTest, DevelopersSeeEverythingThatCounts) {
  Data().id = "me";
  Data().SimpleStatCounters = {{"BoxesOpened", 3}};
  Data().SimpleDoubleCounters = {{"BestTouchPower", 2.5}};
  Data().OmniraUpgradeStatus = {{"Hydra", true}};
  EXPECT_EQ(
      Player().GenerateDebugString(),
      "ID,me\nLifetime Casts,0\nLifetime Gold,0\nBanked Gold,0\nBanked Omnira,0\nBanked Tickets,0\n"
      "CastsSinceRara,3\nAdvancementLevel,1\nOmniraThisPrestige,124\nAcc-Touchpower0\nRerav Cooldown,0\n"
      "Next Forced Rerav,24\nSimpleStatBoxesOpened,3\nDoubleStatBestTouchPower,2.5\n"
      "OmniraUpgradeHydra,True\n");
}

}  // namespace omnira
