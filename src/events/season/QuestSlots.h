#pragma once

#include <memory>
#include <optional>
#include <string>

#include "missions/records/EventQuestDefinition.h"

// The player works on one quest of the season for each rarity at a time.
namespace omnira::QuestSlots {

inline constexpr RarityClass Rarities[] = {RarityClass::Common, RarityClass::Uncommon, RarityClass::Rare};

std::optional<QuestPointer>& Of(RarityClass rarity);
std::shared_ptr<EventQuestDefinition> QuestIn(RarityClass rarity);

// The first open one of that day, or else of the latest day before it that may be caught up on.
std::shared_ptr<EventQuestDefinition> FindNext(int day, RarityClass rarity);
// One that was put back goes on where it was.
void CountFromNow(EventQuestDefinition& quest);
// A copy that has come as far for a player whose counters are all 0.
std::shared_ptr<EventQuestDefinition> ForEmptyCounters(const EventQuestDefinition& quest);
// Into its slot.
void TakeUp(EventQuestDefinition& quest);
// Out of its slot for good.
void Complete(EventQuestDefinition& quest);

// Whether it asks for the day's hidden object.
bool IsSearch(const EventQuestDefinition& quest);
// Looks at its goal anew.
bool CheckIfDone(EventQuestDefinition& quest);
int ProgressOf(const EventQuestDefinition& quest);
std::string ProgressTextOf(const EventQuestDefinition& quest);

}  // namespace omnira::QuestSlots
