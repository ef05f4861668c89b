/*
 * Follows a quest from its letter through acceptance and progress to the reward, with the sign on
 * the island as witness. The tests change the counters in the player's state, let a little more
 * than a second pass and then read the sign, the active quest and the mailbox. Milestones follow
 * one another by an index in the save, and coming home fills in one that is missing. Other quests
 * count from the moment they are accepted.
 */
#include "Shortcuts.h"
#include "cast/launch/ComeHome.h"
#include "missions/MailFixture.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/ActiveQuestDisplay.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "shell/input/qzInputModule.h"
#include "state/records/Buff.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

class QuestsTest : public MailFixture {
 protected:
  static const Label& Sign() { return *ActiveQuestDisplay::Get()->QuestText; }
  static void Spend(double gold) { Me().SetDoubleStat("GoldSpentThisPrestige", gold); }
  // The namespace has to be written out: inside the class the plain name would find this very
  // method, which takes no argument.
  static void ComeHome() { omnira::ComeHome(true); }
  // Gives a question mark unless there is exactly one letter, so a comparison also fails on a
  // second or a missing letter.
  static std::string OnlyLetter() { return Letters().size() == 1 ? Letters()[0]->TutorialHelperID : "?"; }
};

TEST_F(QuestsTest, TheFirstMilestoneCountsAllGoldSpentAndPaysAnEgg) {
  Me().SetSimpleStat("LIFETIME-EggsHatched", 2);
  Me().SetSimpleStat("EggsHatched", 2);
  // The sign rounds to whole gold, so 1200.7 reads as 1201.
  Spend(1200.7);
  Mailbox().DoInitialMessageBehaviour();
  EXPECT_EQ(qzInputModule::Get()->OnlyButton(), &Mailbox().MainButton->Object());
  OpenMailbox();
  EXPECT_EQ(View().Object().FindBelow<ItemDefinerPair>()->TheText->Text().substr(0, 11), "1201/5000 \n");
  Tap("MessageActionButton");
  EXPECT_EQ(Sign().Text().substr(0, 11), "1201/5000 \n");

  // Rounding makes this read 5000/5000, yet the quest is not complete: it is judged by the exact
  // amount, which is still 0.4 short.
  Spend(4999.6);
  Seconds(1.1);
  EXPECT_EQ(Sign().Text().substr(0, 9), "5000/5000");
  EXPECT_TRUE(Letters().empty());
  Spend(5000);
  Seconds(1.1);
  EXPECT_EQ(Sign().Text(), "<color=#55FF55>Quest Complete!");
  EXPECT_FALSE(Data().ActiveQuest);

  OpenMailbox();
  EXPECT_EQ(View().MyDisplayedMessage->UpperText, "Great Job!");
  Tap("MessageActionButton");
  EXPECT_EQ(Data().CurrentMilestoneQuestIndex, 1);
  EXPECT_EQ(OnlyLetter(), "Milestone-1") << "the egg closes its own letter and no other";
  EXPECT_EQ(Sign().Text(), "No Active Quest");
  EXPECT_TRUE(EggHatchAnimator::IsShown());
}

TEST_F(QuestsTest, OneThatIsMetAlreadyCompletesAtOnce) {
  // Without income the banked gold changes only through the reward, which allows the exact
  // comparison below.
  StopIncome();
  // Kept so that the end of the test can tell that the sign is back at its usual size after the
  // celebration.
  const float usualSize = Sign().Block.Look.Size;
  // The goal is met before its letter is even written, so accepting it must lead straight to the
  // completion letter.
  Me().SetSimpleStat("MuseumPulls", 1);
  Mailbox().GoNextMilestone();
  OpenMailbox();
  Tap("MessageActionButton");
  ASSERT_TRUE(View().MyDisplayedMessage->IsQuestCompletion);

  const double gold = Data().BankedGold;
  Tap("MessageActionButton");
  EXPECT_EQ(OnlyLetter(), "Milestone-2");
  Tap("MessageActionButton");
  Seconds(2);
  EXPECT_EQ(Data().BankedGold, gold + 10'100);
  EXPECT_EQ(Data().ActiveQuest->TutorialHelperID, "Milestone-2");
  EXPECT_EQ(Sign().Block.Look.Size, usualSize);
}

TEST_F(QuestsTest, AnyOtherCountsFromWhenItIsAcceptedAndOutlastsARestart) {
  const Letter quest = TaskLetters::GenerateZuridar();
  const MessageDefiner line = quest->definers[0];
  const std::string counter(PerformanceGoal::Of(line.ObservationCategory).Counter);
  // The target is stored as an absolute count, so the work asked for is the difference: a line
  // from 10 to 25 needs 15.
  const int needed = line.QuantityHint - line.StartQuantityHint;
  Read(quest);
  // Raised after the letter was written but before it is accepted. If counting began with the
  // writing, these 500 would finish the quest at once.
  Me().SetSimpleStat(counter, 500);
  Tap("MessageTickerMessage/AffirmButton");
  // One short of the goal. The restart follows here, so the quest must still be active and
  // remember its starting point of 500.
  Me().SetSimpleStat(counter, 500 + needed - 1);
  Reopen();
  Seconds(1.1);
  ASSERT_TRUE(Data().ActiveQuest);

  Give("VictoryRushDurationFlat", 5);
  Me().SetSimpleStat(counter, 500 + needed);
  Seconds(1.1);
  ASSERT_EQ(Letters().size(), 1u);
  EXPECT_EQ(Letters()[0]->AuthorHint, "Portrait_Zuridar");
  EXPECT_EQ(Letters()[0]->RewardDefinion->MessageRewardDoubleHint,
            quest->RewardDefinion->MessageRewardDoubleHint);
  // The bonus of 5 is in minutes and gives a buff of 300 seconds; the tolerance covers the time
  // that has passed since.
  EXPECT_NEAR(Data().ActiveBuffs.At("VictoryRush")->ExpiryValue, 300, 2);
}

TEST_F(QuestsTest, TheLastMilestoneSaysWhatBringsReravUntilHeMakesHisOffer) {
  ActiveQuestDisplay::Get()->ReceiveNewQuest(MilestoneMissionGenerator::GetMilestone(2));
  EXPECT_EQ(Sign().Text(), "Spend Gold until Rerav writes");
  Mailbox().AddMessage(ReravLetters::GenerateReravPrestige());
  Seconds(1.1);
  EXPECT_EQ(Sign().Text(), "0/1 Accept Rerav's Offer");
}

TEST_F(QuestsTest, NobodyIsAskedToBuyCardsThatTheShopDoesNotHave) {
  const auto asksForCards = [] {
    // The subject is random, so sixty letters are drawn before concluding that none asks for
    // cards.
    for (int letter = 0; letter < 60; ++letter)
      if (TaskLetters::GenerateZazezu()->definers[0].ObservationCategory ==
          PerformanceMissionObservationTarget::UpgradesPurchased)
        return true;
    return false;
  };
  // With every card bought there is nothing left for the shop to offer.
  for (auto& [card, status] : Data().UpgradeStatus) status = UpgradeStatus::Purchased;
  EXPECT_FALSE(asksForCards());
  for (const char* card : {"Firm Handshake", "Tidy Nest", "Snack Break", "Treasure Polish", "False Bottom"})
    Data().UpgradeStatus.Set(card, UpgradeStatus::DiscoveredAndInUpgradeDeck);
  EXPECT_TRUE(asksForCards());
}

TEST_F(QuestsTest, AMilestoneThatWentMissingIsMadeUpFor) {
  ComeHome();
  // The second return must not add another copy of the letter.
  ComeHome();
  EXPECT_EQ(OnlyLetter(), "Milestone-0");

  Letters().clear();
  Data().CurrentMilestoneQuestIndex = 1;
  // At twelve casts the gap is still left alone, and from the thirteenth it is filled. The index
  // stands at 1, so the letter that comes is the following one, Milestone-2.
  Data().LifetimeCasts = 12;
  ComeHome();
  EXPECT_TRUE(Letters().empty());
  Data().LifetimeCasts = 13;
  ComeHome();
  ComeHome();
  EXPECT_EQ(OnlyLetter(), "Milestone-2");

  Letters().clear();
  Data().CurrentMilestoneQuestIndex = 0;
  Me().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  ComeHome();
  EXPECT_TRUE(Letters().empty()) << "later runs have none";
}

}  // namespace
}  // namespace omnira
