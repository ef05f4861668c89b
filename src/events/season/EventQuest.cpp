/*
 * Wraps the letters that SeasonQuests writes into quests with a rarity, a reward and a place in
 * the season. The three generators differ in where the letter comes from, and all pass it through
 * AsQuest, which sets the usual reward. Day and index are taken as given, so the caller must keep
 * them in step with its own lists.
 */
#include "events/season/EventQuest.h"

#include <utility>

#include "missions/quests/SeasonQuests.h"

namespace omnira {
namespace {

std::shared_ptr<EventQuestDefinition> AsQuest(std::shared_ptr<MessageBase> letter, RarityClass rarity,
                                              int day, int index) {
  // Any rarity other than Rare and Uncommon gets 30.
  const int eXP = rarity == RarityClass::Rare ? 200 : rarity == RarityClass::Uncommon ? 60 : 30;
  return std::make_shared<EventQuestDefinition>(EventQuestDefinition{.MissionRarity = rarity,
                                                                     .BaseMessage = std::move(letter),
                                                                     .eXPProvided = eXP,
                                                                     .MyDay = day,
                                                                     .MyIndex = index});
}

}  // namespace

std::shared_ptr<EventQuestDefinition> EventQuest::GenerateLoginQuest(int questDay, int myIndex) {
  const auto quest = AsQuest(SeasonQuests::GenerateLoginQuest(), RarityClass::Common, questDay, myIndex);
  // Replaces the 30 that AsQuest gives a Common quest. No random generator is involved, so this
  // quest doesn't disturb the draws for the others.
  quest->eXPProvided = 50;
  quest->IsRecoverable = false;
  return quest;
}

std::shared_ptr<EventQuestDefinition> EventQuest::GenerateQuestForcedObjective(
    SeededRandom& seededRandom, RarityClass MissionMagitude, int questDay, int myIndex,
    PerformanceMissionObservationTarget obj) {
  // The caller's generator is advanced here, so the order of these calls decides what each quest
  // becomes.
  return AsQuest(SeasonQuests::GenerateFakeEventQuestWithObjective(seededRandom, MissionMagitude, obj),
                 MissionMagitude, questDay, myIndex);
}

std::shared_ptr<EventQuestDefinition> EventQuest::GenerateEventQuest(SeededRandom& seededRandom,
                                                                     RarityClass MissionMagitude,
                                                                     int questDay, int myIndex) {
  return AsQuest(SeasonQuests::GenerateFakeEventQuest(seededRandom, MissionMagitude), MissionMagitude,
                 questDay, myIndex);
}

}  // namespace omnira
