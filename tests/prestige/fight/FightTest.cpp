/*
 * Drives the rules of a fight by plain calls, with no scene around them. Pets join and bring their
 * jumps, Begin opens the ring, and from then on taps spend jumps, gold fills the ring and Pass
 * lets time drain it. The fight is won as soon as gold exceeds the requirement, and lost some time
 * after the last jump if it hasn't.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "prestige/fight/Fight.h"

namespace omnira {
namespace {

using Stage = Fight::Stage;

// A power of two, so that steps add up without rounding: 64 of them are exactly one second.
constexpr float Frame = 1.0f / 64;

// With so many pets.
Fight Begun(Fight fight, int pets = 3) {
  while (pets-- > 0) fight.Join();
  fight.Begin();
  return fight;
}

// Rounds up to whole frames: 2.9 seconds become 186 steps, or 2.90625 seconds.
void Play(Fight& fight, float seconds) {
  for (float left = seconds; left > 0; left -= Frame) fight.Pass(Frame);
}

TEST(FightTest, MoreThanIsRequiredWins) {
  Fight fight = Begun({.WinRequirement = 100});
  fight.NotifyGoldAdded(100);
  EXPECT_EQ(fight.Now, Stage::Fighting);
  EXPECT_EQ(fight.Progress(), 1);
  fight.NotifyGoldAdded(0.5);
  EXPECT_EQ(fight.Now, Stage::Won);
  fight.NotifyGoldAdded(50);
  EXPECT_EQ(fight.CurrentValue, 100.5) << "it is over";
  EXPECT_TRUE(fight.Tap().empty());
}

TEST(FightTest, GoldAndTapsCountFromTheBeginning) {
  Fight fight{.WinRequirement = 100, .BaseDecrement = 10};
  fight.Join();
  EXPECT_TRUE(fight.Tap().empty());
  fight.NotifyGoldAdded(1000);
  Play(fight, 10);
  // Neither the gold nor the ten seconds before Begin leave a trace, and the one pet still has its
  // four jumps.
  EXPECT_EQ(fight.CurrentValue, 0);
  EXPECT_EQ(fight.GenerationEventsRemaining, 4);
  EXPECT_EQ(fight.Now, Stage::Entrance);
}

TEST(FightTest, TheDrainWaitsForTheFirstJumpThenGrowsByATenthEachSecondAndStopsAtNothing) {
  Fight fight = Begun({.WinRequirement = 100, .BaseDecrement = 10});
  Play(fight, 30);
  EXPECT_EQ(fight.CurrentValue, 0);
  EXPECT_NEAR(fight.Decrement(), 1, 0.01) << "the reading cost nothing";
  fight.Tap();
  fight.NotifyGoldAdded(40);
  Play(fight, 4);
  EXPECT_NEAR(fight.Decrement(), 5, 0.01);
  // The rate starts at a tenth of the base, 1, and gains 1 each second. Over four seconds it
  // averages 3 and takes 12 of the 40.
  EXPECT_NEAR(fight.CurrentValue, 40 - 4 * (1 + 5) / 2, 0.1);
  Play(fight, 10);
  EXPECT_EQ(fight.CurrentValue, 0);
}

TEST(FightTest, WhoJumpsAtOnceHasAMomentBeforeTheDrainGrows) {
  Fight fight = Begun({.WinRequirement = 100, .BaseDecrement = 10});
  fight.Tap();
  fight.NotifyGoldAdded(4);
  Play(fight, 1);
  // In the test above the rate grew right after a late jump, so this moment runs from the
  // beginning of the fight, not from the jump.
  EXPECT_NEAR(fight.CurrentValue, 4 - 1, 0.01);
  EXPECT_NEAR(fight.Decrement(), 1, 0.01);
}

TEST(FightTest, OneThatCantBeWonHoldsBelowItsGoalAndEndsWithTheJumps) {
  Fight fight = Begun({.WinRequirement = 100, .CanBeWon = false}, 1);
  fight.NotifyGoldAdded(1000);
  EXPECT_EQ(fight.CurrentValue, 97);
  while (!fight.Tap().empty()) fight.NotifyGoldAdded(1000);
  Play(fight, 2);
  EXPECT_EQ(fight.Now, Stage::Lost);
}

TEST(FightTest, GoldThatIsOnItsWayAfterTheLastJumpMayStillWin) {
  for (const bool isInTime : {true, false}) {
    Fight fight = Begun({.WinRequirement = 100}, 1);
    for (int jump = 0; jump < 4; ++jump) fight.Tap();
    // One pet's four jumps are all spent at time zero, so gold has about a second and a half left
    // to arrive.
    Play(fight, isInTime ? 1.45f : 1.55f);
    fight.NotifyGoldAdded(101);
    EXPECT_EQ(fight.Now, isInTime ? Stage::Won : Stage::Lost);
  }
}

TEST(FightTest, ThePetThatIsMostDueJumps) {
  Fight fight = Begun({});
  EXPECT_EQ(fight.GenerationEventsRemaining, 12);
  for (const float taps : fight.cd) EXPECT_TRUE(taps >= 3 && taps <= 14);
  // Each number counts the taps until that pet is due. The lowest jumps, the first one on a tie,
  // and draws a new count from 10 to 14 while the others go down by one: 5, 3, 3 becomes 4, new,
  // 2.
  fight.cd = {5, 3, 3};
  EXPECT_EQ(fight.Tap(), std::vector{1});
  EXPECT_EQ(fight.cd[0], 4);
  EXPECT_TRUE(fight.cd[1] >= 10 && fight.cd[1] <= 14);
  EXPECT_EQ(fight.cd[2], 2);
  EXPECT_EQ(fight.Tap(), std::vector{2});
  EXPECT_EQ(fight.GenerationEventsRemaining, 10);
}

TEST(FightTest, AnEchoSpendsJumpsOfItsOwn) {
  struct Case {
    int Double, Triple;
    std::size_t Jumpers;
  };
  for (const Case& each : {Case{0, 0, 1}, {100, 0, 2}, {0, 100, 3}, {100, 100, 4}}) {
    Fight fight = Begun({.DoubleChance = each.Double, .TripleChance = each.Triple});
    // A double adds one jumper and a triple two, so both together make four, and each jumper is
    // paid for from the twelve.
    EXPECT_EQ(fight.Tap().size(), each.Jumpers);
    EXPECT_EQ(fight.GenerationEventsRemaining, 12 - int(each.Jumpers));
    while (!fight.Tap().empty()) continue;
    EXPECT_EQ(fight.GenerationEventsRemaining, 0);
  }
}

TEST(FightTest, PetsJumpByThemselvesNowAndThen) {
  Fight fight = Begun({.AutotapSeconds = 2}, 1);
  // The first jump of its own comes after about three seconds, one more than the interval; the
  // next follows two seconds later.
  Play(fight, 2.9f);
  EXPECT_EQ(fight.GenerationEventsRemaining, 4);
  Play(fight, 0.2f);
  EXPECT_EQ(fight.GenerationEventsRemaining, 3);
  Play(fight, 2);
  EXPECT_EQ(fight.GenerationEventsRemaining, 2);
}

}  // namespace
}  // namespace omnira
