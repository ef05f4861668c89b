#pragma once

#include <string_view>

#include "focus/records/FocusItem.h"

namespace omnira {

// Where the save keeps the focuses in the idol, among those of the inventory, whose keys count from 1.
enum class IdolSlotKey : int { Heart = 101, FirstAction, SecondAction, Soul, Mind };

// One of the idol's five sockets.
struct IdolSocket {
  IdolSlotKey Key;
  FocusSlot Takes;
  int UnlockLevel;  // of the island
  std::string_view BuffPrefix;
};

inline constexpr IdolSocket IdolSockets[] = {
    {IdolSlotKey::Heart, FocusSlot::Heart, 10, "HeartFocus"},
    {IdolSlotKey::FirstAction, FocusSlot::Action, 10, "FirstActionFocus"},
    {IdolSlotKey::SecondAction, FocusSlot::Action, 14, "SecondActionFocus"},
    {IdolSlotKey::Soul, FocusSlot::Soul, 18, "SoulFocus"},
    {IdolSlotKey::Mind, FocusSlot::Mind, 26, "MindFocus"}};

constexpr const IdolSocket& SocketOf(IdolSlotKey key) {
  return IdolSockets[int(key) - int(IdolSlotKey::Heart)];
}

}  // namespace omnira
