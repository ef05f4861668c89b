/*
 * Works out what a dadozudaz gives and costs at each rank, and when it can be bought, is maxed or
 * is known. Values and prices need only a template and a rank. Buying and the other questions also
 * depend on the player and the loaded data, so those tests begin a small world that holds a single
 * definition.
 */
#include "shell/bus/EventPublisher.h"
#include "state/PlayerFixture.h"
#include "state/records/Counters.h"
#include "upgrades/records/DadozudazRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

class DadozudazRulesTest : public PlayerFixture {
 protected:
  const UpgradeTemplate dadozudaz_{.UpgradeID = 7,
                                   .UpgradeName = "Humble",
                                   .UpgradeRequirementValue = 3,
                                   .StartCost = 10,
                                   .RankCostAscentRate = 1.5,
                                   .DadozudazEffectFactor = 2,
                                   .DadozudazEffectStart = 1.04,
                                   .DadozudazSecondaryEffectStart = 3,
                                   .DadozudazSecondaryFlatEffectMod = 2};
};

TEST_F(DadozudazRulesTest, EachRankGivesAndCostsMore) {
  // The factor is 1 at rank 0, then 1.04 plus a hundredth of (rank - 1) squared: rank 4 gives 1.04
  // + 0.09 = 1.13. The second value gains 2 for each rank after the first, so rank 4 gives 3 + 6 =
  // 9. The price is 10 * 1.5^rank, rounded: 22.5 becomes 22 and 50.625 becomes 51.
  const struct {
    int Rank;
    double Factor, Second;
    int Price;
  } ranks[] = {{0, 1, 3, 10}, {1, 1.04, 3, 15}, {2, 1.05, 5, 22}, {4, 1.13, 9, 51}};
  for (const auto& [rank, factor, second, price] : ranks) {
    EXPECT_NEAR(DadozudazRules::GetDadozudazFilterValueForRank(dadozudaz_, rank), factor, 1e-9) << rank;
    EXPECT_EQ(DadozudazRules::GetSecondaryDadozudazFilterValueForRank(dadozudaz_, rank), second) << rank;
    EXPECT_EQ(DadozudazRules::GetPriceAtRank(dadozudaz_, rank), price) << rank;
  }
}

TEST_F(DadozudazRulesTest, TheNextOneIsPaidAndLostOnesComeBackForNothing) {
  using enum DadozudazRules::Purchase;
  DataSets world = SmallWorld();
  world.DadozudazDefinitions = {dadozudaz_};
  // The data is moved into the game, so the definition has to be added beforehand.
  Begin(std::move(world));
  const auto buyWith = [this](int tickets) {
    Data().BankedTickets = tickets;
    return DadozudazRules::Buy(dadozudaz_);
  };
  int changes = 0;
  // Counts announcements: a refused purchase must stay silent and a paid one speak exactly once.
  EventPublisher::Get()->SimpleStringEvent.Add({&Player(), [&](std::string_view) { ++changes; }});
  EXPECT_EQ(buyWith(9), TooFewTickets);
  EXPECT_EQ(changes, 0);
  EXPECT_EQ(buyWith(10), Bought);
  EXPECT_EQ(changes, 1) << "the island earns more at once";
  EXPECT_EQ(Player().GetDadozudazRankFor(7), 1);
  EXPECT_EQ(Data().BankedTickets, 0);
  Player().SetSimpleStat(Counters::LifetimeBestIslandLevelReached, 1);
  // At rank 3 the price is 33.75, rounded to 34, and paying it brings rank 4.
  Player().SetDadozudazRank(7, 3);
  EXPECT_EQ(buyWith(34), Bought);
  EXPECT_EQ(buyWith(1000), Locked) << "51 tickets, and the first level allows 47";

  // A rank kept for recovery goes before both price and limit: without a ticket the rank jumps
  // from 4 straight to 9, and the entry is used up.
  Data().DadozudazRecoveryRanks.Set(7, 9);
  EXPECT_EQ(buyWith(0), Bought);
  EXPECT_EQ(Player().GetDadozudazRankFor(7), 9);
  EXPECT_FALSE(Data().DadozudazRecoveryRanks.Has(7));
}

TEST_F(DadozudazRulesTest, IsMaxedWhereNoIslandLevelAllowsMore) {
  DataSets world = SmallWorld();
  UpgradeTemplate dear = dadozudaz_;
  // Even the first rank costs a million, more than the levels of this world allow, so it counts as
  // maxed at rank 0.
  dear.StartCost = 1e6;
  dear.TechnologyRankCount = 30;
  world.DadozudazDefinitions = {dear};
  Begin(std::move(world));
  EXPECT_TRUE(DadozudazRules::IsMaxed(dear));
  EXPECT_TRUE(DadozudazRules::AreAllMaxed());
  // Only the local copy gets cheaper, and IsMaxed goes by the template it is given.
  dear.StartCost = 1;
  EXPECT_FALSE(DadozudazRules::IsMaxed(dear));
  // Reaching TechnologyRankCount is the other way to be maxed, however low the price.
  Player().SetDadozudazRank(dear.UpgradeID, 30);
  EXPECT_TRUE(DadozudazRules::IsMaxed(dear));
}

TEST_F(DadozudazRulesTest, IsKnownToWhoHasBeenHigher) {
  DataSets world = SmallWorld();
  world.DadozudazDefinitions = {dadozudaz_};
  Begin(std::move(world));
  // The requirement of 3 has to be exceeded: level 3 is not enough, level 4 is.
  for (const auto& [level, known] : {std::pair{3, 0u}, {4, 1u}}) {
    Player().SetSimpleStat(Counters::LifetimeBestIslandLevelReached, level);
    EXPECT_EQ(DadozudazRules::Known().size(), known) << "level " << level;
  }
}

}  // namespace
}  // namespace omnira
