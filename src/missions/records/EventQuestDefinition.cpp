/*
 * Resolves a day and an index to a shared quest of the live player, or to null when either leads
 * nowhere.
 */
#include "missions/records/EventQuestDefinition.h"

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "state/player/ThePlayer.h"

namespace omnira {

std::shared_ptr<EventQuestDefinition> EventQuestDefinition::GetQuestForPointer(
    const std::optional<QuestPointer>& questPointer) {
  if (!questPointer) return nullptr;
  const auto [day, index] = *questPointer;
  const auto* quests = ThePlayer::Get()->data.EventQuestLookup.Find(day);
  // The range check comes before the cast, which would turn -1 into a huge position.
  if (quests && index >= 0 && index < std::ssize(*quests)) return (*quests)[std::size_t(index)];
  Log::Error("Unable to reference event quest " + PlainText(day) + "/" + PlainText(index));
  return nullptr;
}

}  // namespace omnira
