#pragma once

#include <memory>
#include <string>

#include "focus/records/FocusItem.h"

// The focuses that the player owns, by their keys: the inventory from 1 on, and the `IdolSlotKey`s.
namespace omnira::FocusInventory {

inline constexpr char FullNotice[] = "Focus inventory full";

// None where the place is empty.
std::shared_ptr<FocusItem> At(int key);
void Put(int key, std::shared_ptr<FocusItem> focus);

// Gives the player a copy, in the first empty place, and asks for a save. Where there is none it is paid as
// the dust of its sacrifice, and a notice says so. Answers whether it was kept.
bool Give(const FocusItem& focus);
// The same for who tells the player in a way of their own, and may pay other dust for one without a place.
bool GiveSilently(const FocusItem& focus);
bool GiveSilently(const FocusItem& focus, int dustInstead);
std::string FullNoticeWith(int dustInstead);

// A level that was reached once is enough: after a reset what lies in the idol can be taken out and put back.
bool IsAllowedInIdol(const FocusItem& focus);

// Into the first three places. What lies there moves on, unless it is one of them as it came.
void BringStartingFocuses();

// What the forge pays for it.
int SacrificeValue(const FocusItem& focus);

}  // namespace omnira::FocusInventory
