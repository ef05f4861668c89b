/*
 * Checks how the goals of quests are read from the player's counters, put into words and judged. A
 * line of a letter names a kind of goal with a start and a target; the goal belonging to that kind
 * supplies the current count, and the letter combines its lines into one verdict. Resetting a
 * letter moves the start to the present count, which is what makes a quest begin at zero.
 */
#include <limits>

#include "missions/MailFixture.h"
#include "missions/dormant/MasterQuestTracker.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"

namespace omnira {
namespace {

using enum PerformanceMissionObservationTarget;

class PerformanceGoalTest : public MailFixture {
 protected:
  static MessageDefiner Line(PerformanceMissionObservationTarget kind, int start, int target) {
    return {.DefinerType = DefinerType::PerformanceGoal,
            .StartQuantityHint = start,
            .QuantityHint = target,
            .ObservationCategory = kind};
  }
};

TEST_F(PerformanceGoalTest, EachKindReadsItsCounter) {
  EXPECT_EQ(PerformanceGoal::All().size(), 45u);
  // These kinds have no goal of their own, and looking one up throws instead of returning an empty
  // goal.
  for (const auto kind : {None, LevelPetTo, RoomsBuilt}) EXPECT_THROW(PerformanceGoal::Of(kind), KeyNotFound);

  const std::pair<PerformanceMissionObservationTarget, const char*> counters[] = {
      {BoxesOpened, "BoxesOpened"},
      {SpecificBoxesOpened, "IceBoxesOpened"},
      {LIFETIME_BoxTouches, "LIFETIME-BoxTouches"},
      {LIFETIME_OpenSpecificBoxes, "LIFETIME-IceBoxesOpened"},
      {LIFETIME_PullSpecificTroves, "LIFETIME-IceTrovesPulled"},
      {LIFETIME_GainSpecificItems, "LIFETIME-IceCollected"}};
  // Each counter gets a value of its own, from 701 upwards, so a kind that read its neighbour's
  // counter would be noticed. For the specific kinds the hint "Ice" becomes part of the counter's
  // name.
  for (int value = 700; const auto& [kind, counter] : counters) {
    Me().SetSimpleStat(counter, ++value);
    EXPECT_EQ(PerformanceGoal::Of(kind).GetCurrentStatForGoal("Ice"), value) << counter;
  }

  Data().ComboInventory.Set("3-Stick", 4);
  EXPECT_EQ(PerformanceGoal::Of(LIFETIME_GetSpecificCombos).GetCurrentStatForGoal("3-Stick"), 4);
  // A combo that is not in the inventory counts as zero.
  EXPECT_EQ(PerformanceGoal::Of(LIFETIME_GetSpecificCombos).GetCurrentStatForGoal("Red Witch"), 0);

  // Halves go to the even number, so 4.5 becomes 4 and 5.5 becomes 6. An amount too large for an
  // int stops at the largest int.
  for (const auto& [spent, read] : {std::pair{4.5, 4}, {5.5, 6}, {1e40, std::numeric_limits<int>::max()}}) {
    Me().SetDoubleStat("GoldSpentThisPrestige", spent);
    EXPECT_EQ(PerformanceGoal::Of(GoldSpent).GetCurrentStatForGoal(""), read);
  }
}

TEST_F(PerformanceGoalTest, SaysWhatIsAskedAndHowFarItHasCome) {
  const PerformanceGoal& boxes = PerformanceGoal::Of(BoxesOpened);
  const MessageDefiner line = Line(BoxesOpened, 10, 25);
  // Progress is counted from the start of the line: 18 - 10 = 8 of 25 - 10 = 15. It is kept
  // between 0 and 15, also for the smallest int, where a plain int subtraction would overflow.
  for (const auto& [counter, text] : {std::pair{18, "8/15 Boxes Opened"},
                                      {std::numeric_limits<int>::min(), "0/15 Boxes Opened"},
                                      {900, "15/15 Boxes Opened"}}) {
    Me().SetSimpleStat("BoxesOpened", counter);
    EXPECT_EQ(boxes.GetFormattedPerformanceTextForDefiner(line, false, false, false), text);
  }
  // The counter still stands at 900 from the loop, yet with the first flag set the text shows a
  // quest that has not begun.
  EXPECT_EQ(boxes.GetFormattedPerformanceTextForDefiner(line, true, false, true),
            "0/15\n<size=60%>Boxes Opened</size>");
  EXPECT_EQ(PerformanceGoal::Of(SpecificBoxesOpened).GetDirectiveTextForMessage(1, "Pirate"),
            "Open a Pirate Box");
  EXPECT_EQ(PerformanceGoal::Of(SpecificBoxesOpened).GetDirectiveTextForMessage(7, "Pirate"),
            "Open 7 Pirate Boxes");
}

TEST_F(PerformanceGoalTest, ALetterIsMetWhenAllItsLinesAre) {
  MessageBase letter;
  // A letter without lines asks for nothing and is therefore met.
  EXPECT_TRUE(letter.CheckPerformanceValidity());
  letter.definers = {Line(Autocomplete, 1, 1),
                     Line(BoxesOpened, 10, 25),
                     {.DefinerType = DefinerType::Delivery, .ItemHint = Item("Stick"), .QuantityHint = 3}};
  // The first two rows each miss by a single stick or box, which shows that one open line is
  // enough to hold the letter back.
  for (const auto& [boxes, sticks, isMet] : {std::tuple{25, 2, false}, {24, 3, false}, {25, 3, true}}) {
    Me().SetSimpleStat("BoxesOpened", boxes);
    Data().Inventory.Set("Stick", sticks);
    EXPECT_EQ(letter.CheckPerformanceValidity(), isMet);
    // The check also stores its verdict in the letter, and takes it back to false when it no
    // longer holds.
    EXPECT_EQ(letter.HasCompletedPerformanceGoal, isMet);
  }
}

TEST_F(PerformanceGoalTest, TheFirstLineAloneIsCountedAnew) {
  Me().SetSimpleStat("BoxesOpened", 40);
  const MessageBase quest{.definers = {Line(BoxesOpened, 10, 25), Line(BoxesOpened, 10, 25)},
                          .HasCompletedPerformanceGoal = true};
  const auto spanOf = [](const MessageDefiner& line) {
    return std::pair(line.StartQuantityHint, line.QuantityHint);
  };
  MessageBase fresh = quest, boosted = quest;
  fresh.ResetPerformance();
  boosted.ResetPerformanceWithInitialBoost(3);
  // The span of 15 is kept and moved to the present count of 40, giving 40 to 55. With a boost of
  // 3 it starts at 37 and ends at 52, so three boxes count as opened already.
  EXPECT_EQ(spanOf(fresh.definers[0]), std::pair(40, 55));
  // The second line is left as it was, although it is the same goal.
  EXPECT_EQ(spanOf(fresh.definers[1]), std::pair(10, 25));
  EXPECT_EQ(spanOf(boosted.definers[0]), std::pair(37, 52));
  EXPECT_FALSE(fresh.HasCompletedPerformanceGoal || boosted.HasCompletedPerformanceGoal);
}

TEST_F(PerformanceGoalTest, TheOldReelsBarCountsGold) {
  MasterQuestTracker& bar = *MasterQuestTracker::Get();
  bar.AddGoldToQuest(50);
  EXPECT_EQ(bar.CurrentGoldText->Text(), "50/200");
  EXPECT_EQ(bar.CurrentGoldSlider->Value(), 0.25f);
  bar.DoReset();
  EXPECT_EQ(bar.CurrentGoldText->Text(), "0/200");
}

}  // namespace
}  // namespace omnira
