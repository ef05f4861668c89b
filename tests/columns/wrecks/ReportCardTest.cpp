/*
 * Follows a wreck's report from its points through its grade to the reward. A WreckReport can be
 * looked at without recording a grade; showing the card is what brings a reward on its way. The
 * reward is settled by closing the card, by showing another one or by reopening the game. The
 * tests set the recorded best grade themselves, because it decides which reward is still to come.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ReportCard.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"

namespace omnira {
namespace {

class ReportCardTest : public GameFixture {
 protected:
  ReportCardTest() {
    Open("late-game");
    ThePlayer::Get()->SetSimpleStat(Best, 0);
  }
  static const AugmentedWreckTemplate& Pirate() { return *Database::Get()->GetWreckByName("Pirate"); }
  static constexpr char Best[] = "LIFETIME-BestPirateReportCard";
};

TEST_F(ReportCardTest, AWreckAddsUpAndIsGraded) {
  using Line = WreckReport::Line;
  // A line earns its share of the maximum in whole points: 6 of 8 at 310 give 232, not 232.5. The
  // four lines come to 757, and 64 + 757 + 100 = 921.
  const int total = 64 + Line::Of(6, 8, 310).Score + Line::Of(2, 3, 240).Score + Line::Of(9, 12, 260).Score +
                    Line::Of(5, 10, 340).Score + 100;
  EXPECT_EQ(total, 921);
  // With nothing to collect the share would be 0 / 0; the line has to give 0 points instead.
  EXPECT_EQ(Line::Of(0, 0, 240).Score, 0);
  for (const auto& [score, grade] :
       {std::pair{0, "C"}, {503, "C"}, {504, "B-"}, {921, "A"}, {1224, "S"}, {9999, "S*"}})
    EXPECT_EQ(ReportCard::GetSimpleTextForGrade(WreckReport::GradeFor(score, 2)), grade);
  EXPECT_EQ(ReportCard::GetSimpleTextForGrade(0), "?");
  EXPECT_EQ(ReportCard::GetSimpleTextForGrade(11), "S*");
}

TEST_F(ReportCardTest, BeforeTheFirstResetNoGradeAboveBPlusCounts) {
  ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 0);
  const WreckReport report = WreckReport::On(Pirate());
  EXPECT_TRUE(report.GradeText().ends_with(">B+")) << report.GradeText();
  EXPECT_EQ(ReportCard::PeekAtGradeFor(Pirate()), 4);
  EXPECT_FALSE(report.NextReward->IsEarned);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Best), 0) << "a peek records nothing";
}

TEST_F(ReportCardTest, HomeGivesPointsForNothingButCountsNoCardThatNobodyOwns) {
  // With no upgrade owned, the points checked below can't come from the count.
  Data().UpgradeStatus.Clear();
  const WreckReport::Line upgrades = WreckReport::On(*Database::Get()->GetWreckByName("Home")).Upgrades;
  EXPECT_EQ(upgrades.Count, 0);
  EXPECT_GT(upgrades.Score, 0);
}

TEST_F(ReportCardTest, TheFirstSPaysTicketsOnce) {
  ThePlayer::Get()->SetSimpleStat(Best, 5);
  const int tickets = Data().BankedTickets;
  ReportCard& card = *ReportCard::Get();
  card.ShowYourselfYouCoward(Pirate());
  // The first request just hurries the card on to its close button; the tickets come with the
  // second.
  card.CloseRequest();
  ASSERT_TRUE(FramesUntil([&] { return card.CloseButton->Object().Active(); }));
  EXPECT_EQ(FindBlemishes(card.Object()), std::vector<std::string>());
  EXPECT_EQ(Data().BankedTickets, tickets);
  card.CloseRequest();
  EXPECT_EQ(Data().BankedTickets, tickets + RoundToInt(Pirate().GetGradeSReward()));
  EXPECT_FALSE(WreckReport::On(Pirate()).NextReward);
}

TEST_F(ReportCardTest, TheNextOnePaysWhatTheLastStillOwes) {
  ThePlayer::Get()->SetSimpleStat(Best, 5);
  const int tickets = Data().BankedTickets;
  ReportCard::Get()->ShowYourselfYouCoward(Pirate());
  // Pirate's card was never closed, so showing the next one has to settle it. Ice adds no tickets
  // of its own here.
  ReportCard::Get()->ShowYourselfYouCoward(*Database::Get()->GetWreckByName("Ice"));
  EXPECT_EQ(Data().BankedTickets, tickets + RoundToInt(Pirate().GetGradeSReward()));
}

TEST_F(ReportCardTest, WhoIsGradedSAtOnceIsPaidForAFirst) {
  ThePlayer::Get()->SetSimpleStat(Best, 4);
  const int tickets = Data().BankedTickets;
  // Each further showing settles the one before, yet the tickets may rise once, not three times.
  for (int card = 0; card < 3; ++card) ReportCard::Get()->ShowYourselfYouCoward(Pirate());
  EXPECT_EQ(Data().BankedTickets, tickets + RoundToInt(Pirate().GetGradeSReward()));
  EXPECT_FALSE(WreckReport::On(Pirate()).NextReward);
}

TEST_F(ReportCardTest, EachWreckBeyondItAddsPoints) {
  const auto score = [] { return WreckReport::On(Pirate()).TotalScore; };
  const auto newest = [] { return Database::Get()->GetLauncherBasedHeadwreck(true).WreckID; };
  const int before = score(), beyond = newest();
  Data().CurrentAdvancementLevel = 10;
  // Without a real drop the next check would merely compare 0 with 0. Three wrecks fewer, for
  // example, must cost 75 points.
  ASSERT_LT(newest(), beyond);
  EXPECT_EQ(before - score(), 25 * (beyond - newest()));
}

TEST_F(ReportCardTest, WhoQuitsWhileItIsReadOutKeepsTheReward) {
  ThePlayer::Get()->SetSimpleStat(Best, 5);
  // Fixed before the card is shown, so that it doesn't matter when exactly the tickets arrive.
  const int tickets = Data().BankedTickets + RoundToInt(Pirate().GetGradeSReward());
  ReportCard::Get()->ShowYourselfYouCoward(Pirate());
  Reopen();
  EXPECT_EQ(Data().BankedTickets, tickets);
}

TEST_F(ReportCardTest, AGradeIsSavedOnlyTogetherWithItsReward) {
  ThePlayer::Get()->SetSimpleStat(Best, 5);
  const int tickets = Data().BankedTickets;
  ReportCard::Get()->ShowYourselfYouCoward(Pirate());
  ThePlayer::Get()->ForceFlush(true);
  StartAgain();  // killed, without a word
  Open();
  // Either the grade and the tickets both reached the save or neither did. The test accepts both
  // outcomes and rejects a mixture, which would lose the reward or pay it twice.
  const bool isRecorded = ThePlayer::Get()->GetSimpleStat(Best) > 5;
  EXPECT_EQ(Data().BankedTickets, tickets + (isRecorded ? RoundToInt(Pirate().GetGradeSReward()) : 0));
}

TEST_F(ReportCardTest, RewardsArePaidInWhatTheirTextsSay) {
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks) {
    if (!wreck->BaseWreck->IsProperWreck) continue;
    // The two rewards must stay on different sides of 1000.
    EXPECT_GT(wreck->BaseWreck->GradeAReward, 1000) << id;
    EXPECT_LE(wreck->GetGradeSReward(), 1000) << id;
  }
}

}  // namespace
}  // namespace omnira
