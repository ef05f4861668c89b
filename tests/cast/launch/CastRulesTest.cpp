/*
 * Asks the rules of a cast directly, without flying a hook: what an aim counts for, how far a
 * press reaches, when a wreck is clutched, how fast the hook returns and when a map is used up.
 * The rules take bonuses, counters and the laid-out nodes from the running game, so each test
 * changes those and asks again.
 */
#include "cast/launch/CastFixture.h"
#include "cast/launch/CastRules.h"
#include "cast/launch/Prestretch.h"
#include "focus/records/TreasureMap.h"

namespace omnira {

class CastRulesTest : public CastFixture {};

TEST_F(CastRulesTest, WhatAnAimCountsFor) {
  using enum ClinkAccuracy;
  const auto rate = [](ClinkAccuracy aim) { return CastRules::RateCast(aim).Accuracy; };
  for (const ClinkAccuracy aim : {Bad, OK, Good, Great, Excellent, Perfect}) EXPECT_EQ(rate(aim), aim);
  // A chance above 100 takes the luck out of the roll. It lifts Excellent to Perfect but leaves
  // Great alone.
  Give("SuperUpgradeChanceFlat", 101);
  EXPECT_EQ(rate(Excellent), Perfect);
  EXPECT_TRUE(CastRules::RateCast(Excellent).IsSuperUpgraded);
  EXPECT_FALSE(CastRules::RateCast(Perfect).IsSuperUpgraded);
  EXPECT_EQ(rate(Great), Great);
  ThePlayer::Get()->SetSimpleStat("CastsThisOmnira", 0);
  EXPECT_EQ(rate(Perfect), Good) << "the first one of a run";
  // Forcing beats the rule for the first cast of a run. It stops at Excellent, although the
  // upgrade chance given above is still there.
  Give("ForceSuperFlat", 1);
  EXPECT_EQ(rate(Bad), Excellent);
}

TEST_F(CastRulesTest, NearlyEveryPressHitsInTheFirstCasts) {
  ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 0);
  for (const auto& [casts, reach] : {std::pair{2, 300}, {3, 5}}) {
    Data().LifetimeCasts = casts;
    EXPECT_EQ(CastRules::CoyoteAmount(), reach) << casts;
  }
}

// Anything between a tenth beyond the hook and a tenth beyond the launcher's 250 m.
TEST_F(CastRulesTest, AClutchNeedsSomethingLeftToCatch) {
  Give("ClutchChanceFlat", 100);
  // With the hook at 100 the range begins at 110, and with 250 m of reach it ends at 275, so each
  // pair of depths lies just around one end.
  for (const auto& [depth, isClutched] : {std::pair{109, false}, {111, true}, {274, true}, {276, false}}) {
    Meet({{.HomeDepth = depth, .WreckName = "Home"}});
    EXPECT_EQ(CastRules::RollClutch("Home", 100), isClutched) << depth;
  }
}

TEST_F(CastRulesTest, EachClutchBonusIsForItsOwnWrecks) {
  Meet({{.HomeDepth = 200, .WreckName = "Home"}});
  for (const std::string kind : {"Coin", "Gem", "Fossil"}) {
    Give(kind + "ClutchChanceFlat", 100);
    for (const std::string wreck : {"Coin", "Gem", "Fossil", "Home"})
      EXPECT_EQ(CastRules::RollClutch(wreck, 100), wreck == kind) << kind << " for " << wreck;
    // Taken back so that the next kind is tried without this one's bonus.
    Give(kind + "ClutchChanceFlat", 0);
  }
}

TEST_F(CastRulesTest, OneWreckInAHundredIsClutchedAboveLevelEight) {
  Meet({{.HomeDepth = 200, .WreckName = "Home"}});
  for (const auto& [level, wanted] : {std::pair{8, 0}, {9, 100}}) {
    Data().CurrentAdvancementLevel = level;
    int clutched = 0;
    for (int roll = 0; roll < 10'000; ++roll) clutched += CastRules::RollClutch("Home", 100);
    // One percent of 10,000 rolls is 100, with a spread of about 10, so the allowed 40 is rarely
    // exceeded by chance. At level 8 the tolerance is 0 and a single clutch fails.
    EXPECT_NEAR(clutched, wanted, 0.4 * wanted) << level;
  }
}

TEST_F(CastRulesTest, WhoHasAscendedWaitsLessForADeepCatch) {
  const float usual = CastRules::RetractSpeed(2000);
  // Before the first ascension the depth makes no difference.
  EXPECT_EQ(CastRules::RetractSpeed(10), usual);
  Data().timesAscended = 1;
  // The steps lie above 400 and above 1200, so those two depths still get the lower bonus.
  for (const auto& [depth, more] : {std::pair{400.f, 0.f}, {401.f, 150.f}, {1200.f, 150.f}, {1201.f, 350.f}})
    EXPECT_EQ(CastRules::RetractSpeed(depth) - usual, more) << depth;
}

TEST_F(CastRulesTest, AMapGoesWithItsLastCharge) {
  ThePlayer::Get()->SetSimpleStat("CastsSinceLastMapFind", 7);
  Data().MapStack.clear();
  EXPECT_FALSE(CastRules::MaybeConsumeMap());
  EXPECT_EQ(Counter("CastsSinceLastMapFind"), 7);
  const auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Ice", .ChargesRemaining = 2});
  Data().MapStack = {map};
  // The first call takes one of two charges and leaves the map on the stack; the second removes it
  // but still returns it, so that the cast can use it.
  for (const std::size_t left : {1u, 0u}) {
    EXPECT_EQ(CastRules::MaybeConsumeMap(), map);
    EXPECT_EQ(Data().MapStack.size(), left);
  }
  EXPECT_EQ(Counter("CastsSinceLastMapFind"), 0);
}

// They meet when the line only creeps, and the marker is down at the end.
TEST_F(CastRulesTest, TheLineSlowsDownWhileTheMarkerComes) {
  Prestretch stretch = Prestretch::Roll(false);
  EXPECT_EQ(stretch.MarkerHeight(), stretch.StartHeight);
  float speed = 155;
  for (; !stretch.IsOver(); stretch.Elapsed += 0.1f) {
    // Compared with the step before, so the line may hold its speed but never gain any.
    EXPECT_LE(stretch.LineSpeed(), speed);
    speed = stretch.LineSpeed();
  }
  // This is the speed at the last step before the end, where the line has slowed to its creep.
  EXPECT_FLOAT_EQ(speed, 5);
  EXPECT_NEAR(stretch.MarkerHeight(), 0, 1);
}

}  // namespace omnira
