#pragma once

#include <memory>
#include <string>

#include "foundation/RarityClass.h"
#include "missions/records/PerformanceMissionObservationTarget.h"

namespace omnira {
class SeededRandom;
struct MessageBase;
}  // namespace omnira

// The quests of a season, which never come to the mailbox. All their chance is the generator's.
namespace omnira::SeasonQuests {

std::shared_ptr<MessageBase> GenerateLoginQuest();
std::shared_ptr<MessageBase> GenerateFakeEventQuest(SeededRandom& seededRandom, RarityClass questQuality);
std::shared_ptr<MessageBase> GenerateFakeEventQuestWithObjective(SeededRandom& seededRandom,
                                                                 RarityClass questQuality,
                                                                 PerformanceMissionObservationTarget obsRoll);
// The wreck, item or combo that a goal of that kind is about, if it is about one.
std::string GetGenericHintForObs(PerformanceMissionObservationTarget obsRoll, SeededRandom& seededRandom);

}  // namespace omnira::SeasonQuests
