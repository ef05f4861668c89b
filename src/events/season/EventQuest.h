#pragma once

#include <memory>

#include "missions/records/EventQuestDefinition.h"
#include "missions/records/PerformanceMissionObservationTarget.h"

namespace omnira {

class SeededRandom;

// Makes the quests of a season. The same draws give every player the same ones.
struct EventQuest {
  static std::shared_ptr<EventQuestDefinition> GenerateLoginQuest(int questDay, int myIndex);
  static std::shared_ptr<EventQuestDefinition> GenerateQuestForcedObjective(
      SeededRandom& seededRandom, RarityClass MissionMagitude, int questDay, int myIndex,
      PerformanceMissionObservationTarget obj);
  static std::shared_ptr<EventQuestDefinition> GenerateEventQuest(SeededRandom& seededRandom,
                                                                  RarityClass MissionMagitude, int questDay,
                                                                  int myIndex);
};

}  // namespace omnira
