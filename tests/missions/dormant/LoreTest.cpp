/*
 * Reads a message page by page in a running game, and compares the hints that the tutorial
 * schedule gives for named pulls.
 */
#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "missions/dormant/PulledMessageUI.h"
#include "missions/dormant/TutorialScheduler.h"

namespace omnira {

using LoreTest = GameFixture;

TEST_F(LoreTest, AMessageIsReadWithItsLastPage) {
  Open("cast-ten");
  int calls = 0;
  PulledMessageUI& reader = *PulledMessageUI::Get();
  reader.ShowFreshMessage(*Database::Get()->PullableMessages.At(1), {&reader, [&] { ++calls; }});
  // Each check comes before its tap, so the first two taps mustn't mark the message. Only the
  // third may do that, and it also runs the callback once and closes the reader.
  for (int page = 1; page <= 3; ++page) {
    Seconds(0.3);
    EXPECT_FALSE(ThePlayer::Get()->HasViewedMessage(1));
    Player.Tap("PulledMessageUI/ContinueButton");
  }
  EXPECT_TRUE(ThePlayer::Get()->HasViewedMessage(1));
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(PulledMessageUI::IsShown());
}

TEST_F(LoreTest, TheEarlierScheduleSharesOnePull) {
  Open("cast-ten");
  TutorialScheduler& schedule = *TutorialScheduler::Get();
  // The schedule has to be created first, as the hints below are looked up in it.
  schedule.CreatePullableSchedule();
  EXPECT_EQ(schedule.GetPullHint("Pull4b"), schedule.GetPullHint("Pull4a"));
  EXPECT_NE(schedule.GetPullHint("Pull5a"), schedule.GetPullHint("Pull4a"));
  EXPECT_EQ(schedule.GetPullHint("Pull2")->Nodes.at(1).TutorialPullables.size(), 3u);
  EXPECT_FALSE(schedule.GetPullHint("") || schedule.GetPredeterminedMapForCast("Pull1"));
}

}  // namespace omnira
