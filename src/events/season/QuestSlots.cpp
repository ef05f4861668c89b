/*
 * Moves the season's quests between the player's lookup by day and one slot for each rarity. A
 * slot holds a pointer made of day and index, through which QuestIn finds the quest. FindNext
 * chooses a quest, TakeUp starts its count and fills the slot, CheckIfDone and the progress calls
 * follow it, and Complete empties the slot. The goal is read from the first line of the quest's
 * message, so a quest needs one; IsSearch alone copes without.
 */
#include "events/season/QuestSlots.h"

#include "engine/scene/Log.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

const MessageDefiner& LineOf(const EventQuestDefinition& quest) {
  return quest.BaseMessage->definers.at(0);
}

const PerformanceGoal& GoalOf(const EventQuestDefinition& quest) {
  return PerformanceGoal::Of(LineOf(quest).ObservationCategory);
}

}  // namespace

// Gives a reference, through which TakeUp and Complete write the slot. Any rarity but Rare and
// Uncommon means the common slot.
std::optional<QuestPointer>& QuestSlots::Of(RarityClass rarity) {
  PlayerData& data = ThePlayer::Get()->data;
  if (rarity == RarityClass::Rare) return data.RareQuestPointer;
  return rarity == RarityClass::Uncommon ? data.UncommonQuestPointer : data.CommonQuestPointer;
}

std::shared_ptr<EventQuestDefinition> QuestSlots::QuestIn(RarityClass rarity) {
  return EventQuestDefinition::GetQuestForPointer(Of(rarity));
}

std::shared_ptr<EventQuestDefinition> QuestSlots::FindNext(int day, RarityClass rarity) {
  std::shared_ptr<EventQuestDefinition> latest;
  for (const auto& [questDay, quests] : ThePlayer::Get()->data.EventQuestLookup) {
    for (const auto& quest : quests) {
      const bool isOffered = questDay == day || (questDay < day && quest->IsRecoverable);
      const bool isOpen = quest->MissionRarity == rarity && quest->status != EventQuestStatus::Completed;
      // The strict comparison keeps the first match within a day. On day 5, with open recoverable
      // quests of days 3 and 4 and none of its own, day 4 wins.
      if (isOffered && isOpen && (!latest || questDay > latest->MyDay)) latest = quest;
    }
  }
  return latest;
}

// A quest that is already in progress matches neither case, so its count is not started over.
void QuestSlots::CountFromNow(EventQuestDefinition& quest) {
  if (quest.status == EventQuestStatus::Backgrounded) {
    quest.BaseMessage->ResetPerformanceWithInitialBoost(quest.QuestProgressWhenBackground);
  } else if (quest.status == EventQuestStatus::Unstarted) {
    Log::Info("resetting performance unstarted");
    quest.BaseMessage->ResetPerformance();
  }
}

std::shared_ptr<EventQuestDefinition> QuestSlots::ForEmptyCounters(const EventQuestDefinition& quest) {
  const auto copy = std::make_shared<EventQuestDefinition>(quest);
  // Copying the quest copies only the pointer to its message. Without a message of its own, the
  // subtraction below would change the original quest.
  copy->BaseMessage = std::make_shared<MessageBase>(*quest.BaseMessage);
  MessageDefiner& line = copy->BaseMessage->definers.at(0);
  const int counted = GoalOf(quest).GetCurrentStatForGoal(line.ObservationHint);
  // Start and goal move by the same amount, so the distance stays. With a counter at 120, a start
  // of 100 and a goal of 150 become -20 and 30: still 20 of 50 done once the counter reads 0.
  line.StartQuantityHint -= counted;
  line.QuantityHint -= counted;
  return copy;
}

void QuestSlots::TakeUp(EventQuestDefinition& quest) {
  // Goes by the old status, so it has to run before the status changes.
  CountFromNow(quest);
  quest.status = EventQuestStatus::InProgress;
  Of(quest.MissionRarity) = QuestPointer{quest.MyDay, quest.MyIndex};
  ThePlayer::Get()->Flush();
}

void QuestSlots::Complete(EventQuestDefinition& quest) {
  Log::Info("setting " + quest.BaseMessage->UpperText + " to complete");
  quest.status = EventQuestStatus::Completed;
  Of(quest.MissionRarity).reset();
  ThePlayer::Get()->Flush();
}

bool QuestSlots::IsSearch(const EventQuestDefinition& quest) {
  return quest.BaseMessage && !quest.BaseMessage->definers.empty() &&
         LineOf(quest).ObservationCategory == PerformanceMissionObservationTarget::HiddenItemsFound;
}

bool QuestSlots::CheckIfDone(EventQuestDefinition& quest) {
  quest.BaseMessage->CheckPerformanceValidity();
  // A search also counts as done once its day's object is found, even if the goal itself is not
  // marked as reached.
  return quest.BaseMessage->HasCompletedPerformanceGoal ||
         (IsSearch(quest) && ThePlayer::Get()->HasFoundHiddenObject(quest.MyDay));
}

int QuestSlots::ProgressOf(const EventQuestDefinition& quest) {
  return GoalOf(quest).GetStatProgress(LineOf(quest));
}

std::string QuestSlots::ProgressTextOf(const EventQuestDefinition& quest) {
  return GoalOf(quest).GetFormattedPerformanceTextForDefiner(LineOf(quest), false, false, true);
}

}  // namespace omnira
