#include <algorithm>
#include <cstdlib>
#include <map>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/records/EventQuestDefinition.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"

namespace omnira {
namespace {

// No letter and no season may ask for something that playing doesn't count. Some of it is rare, so this runs
// with the whole games, where OMNIRA_WHOLE_GAME is set.
class WholeGameQuestsTest : public GameFixture {
 protected:
  using Kind = PerformanceMissionObservationTarget;

  void SetUp() override {
    if (!std::getenv("OMNIRA_WHOLE_GAME")) GTEST_SKIP() << "OMNIRA_WHOLE_GAME isn't set";
  }

  void WriteQuests() {
    const auto add = [this](const MessageBase& quest) {
      Unmoved.emplace(quest.definers[0].ObservationCategory, quest.definers[0]);
    };
    for (int round = 0; round < 100; ++round) {
      add(*TaskLetters::GenerateZuridar());
      add(*TaskLetters::GenerateZazezu());
    }
    EventControllerForJinglesTwentyOne::GenerateQuestLookupAndCopyToPlayerData();
    for (const auto& [day, quests] : Data().EventQuestLookup)
      for (const auto& quest : quests)
        if (quest->IsRecoverable) add(*quest->BaseMessage);  // the login and the search have no counter
  }

  // One quest that has moved speaks for its kind.
  void CrossOff() {
    for (auto quest = Unmoved.begin(); quest != Unmoved.end();) {
      const Kind kind = quest->first;
      const auto next = Unmoved.upper_bound(kind);
      const PerformanceGoal& goal = PerformanceGoal::Of(kind);
      if (std::any_of(quest, next, [&](const auto& each) { return goal.GetStatProgress(each.second) > 0; }))
        Unmoved.erase(kind);
      quest = next;
    }
  }

  std::multimap<Kind, MessageDefiner> Unmoved;
};

TEST_F(WholeGameQuestsTest, EveryKindIsCountedByPlaying) {
  Open("second-run");
  WriteQuests();
  FingerPlayer finger(Loop());
  finger.SecondsOfRest = 8;
  finger.SecondsOfPatience = 360;

  for (int cast = 0; cast < 250 && !Unmoved.empty(); ++cast) {
    const int casts = Data().LifetimeCasts;
    finger.PlayUntil([casts] { return Data().LifetimeCasts > casts && FingerPlayer::IsHome(); });
    CrossOff();
    EXPECT_FALSE(Data().ActiveQuest && Data().ActiveQuest->IsMilestone())
        << "they lead to the first reset only";
  }
  for (auto quest = Unmoved.begin(); quest != Unmoved.end(); quest = Unmoved.upper_bound(quest->first))
    ADD_FAILURE() << "never counted: " << PerformanceGoal::Of(quest->first).Counter;
}

}  // namespace
}  // namespace omnira
