#pragma once

#include <memory>
#include <optional>

#include "foundation/RarityClass.h"
#include "missions/records/QuestPointer.h"

namespace omnira {

struct MessageBase;

enum class EventQuestStatus : int { Unstarted = 0, Completed = 1, InProgress = 2, Backgrounded = 3 };

// A quest of the season, found by its day and its place in that day's list.
struct EventQuestDefinition {
  RarityClass MissionRarity{};
  std::shared_ptr<MessageBase> BaseMessage;
  EventQuestStatus status{};
  int eXPProvided = 0;
  int MyDay = 0;
  int MyIndex = 0;
  int MySlot = 0;
  bool IsRecoverable = true;  // may still be offered on a later day
  int QuestProgressWhenBackground = -1;

  // Of the live player. None without a pointer, and with an error line where it points at nothing.
  static std::shared_ptr<EventQuestDefinition> GetQuestForPointer(
      const std::optional<QuestPointer>& questPointer);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("MissionRarity", self.MissionRarity);
    visit("BaseMessage", self.BaseMessage);
    visit("status", self.status);
    visit("eXPProvided", self.eXPProvided);
    visit("MyDay", self.MyDay);
    visit("MyIndex", self.MyIndex);
    visit("MySlot", self.MySlot);
    visit("IsRecoverable", self.IsRecoverable);
    visit("QuestProgressWhenBackground", self.QuestProgressWhenBackground);
  }
};

}  // namespace omnira
