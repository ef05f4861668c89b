/*
 * Keeps the player's focuses by key and works out what each is worth as dust. Both Give and the
 * short GiveSilently end in the GiveSilently that takes a dust amount, which either stores a copy
 * or pays, and then flushes. SacrificeValue sets that amount by default, and the forge pays by it
 * too.
 */
#include "focus/idol/FocusInventory.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira::FocusInventory {
namespace {

int PlainSacrificeValue(const FocusItem& focus) {
  if (focus.RarityAndHenceInferredModCount == RarityClass::Relic) return 200;
  if (!focus.IsIdentified) return 10;
  int dust = 12;
  // Each modifier adds five times the root of twice its required level. With levels 8 and 18 that
  // is 12 + 20 + 30 = 62.
  for (const RolledFocusMod& mod : focus.RolledMods)
    dust += RoundToInt(std::sqrt(2.0 * mod.Template.ModRequiredLevel) * 5);
  return dust;
}

// Compares modifiers by id and in order, and ignores their rolled values.
bool IsUntouched(const FocusItem& focus, const FocusItem& asItCame) {
  const auto idOf = [](const RolledFocusMod& mod) { return mod.Template.ModID; };
  return !focus.IsIdentified && focus.Slot == asItCame.Slot && focus.Variety == asItCame.Variety &&
         std::ranges::equal(focus.RolledMods, asItCame.RolledMods, {}, idOf, idOf);
}

}  // namespace

// The pointer is shared with the inventory, so changes made through it reach the stored focus.
std::shared_ptr<FocusItem> At(int key) {
  const auto* focus = ThePlayer::Get()->data.FocusInventorySlots.Find(key);
  return focus ? *focus : nullptr;
}

// A null focus empties the place.
void Put(int key, std::shared_ptr<FocusItem> focus) {
  ThePlayer::Get()->data.FocusInventorySlots.Set(key, std::move(focus));
}

bool Give(const FocusItem& focus) {
  if (GiveSilently(focus)) return true;
  GenericCentralNotification::SelfInstantiateAndGoWithText(FullNoticeWith(SacrificeValue(focus)));
  return false;
}

bool GiveSilently(const FocusItem& focus) {
  return GiveSilently(focus, SacrificeValue(focus));
}

bool GiveSilently(const FocusItem& focus, int dustInstead) {
  ThePlayer& player = *ThePlayer::Get();
  const int key = player.GetEmptySlotForIncomingFocus();
  const bool hasRoom = key != -1;
  if (hasRoom)
    Put(key, std::make_shared<FocusItem>(focus));
  else
    player.AddDust(dustInstead);
  player.Flush();
  return hasRoom;
}

std::string FullNoticeWith(int dustInstead) {
  return std::string(FullNotice) + "\n<style=Dust>+" + PlainText(dustInstead) + "</style>";
}

bool IsAllowedInIdol(const FocusItem& focus) {
  const ThePlayer& player = *ThePlayer::Get();
  return focus.GetLevelRequirement() <=
         std::max(player.data.CurrentAdvancementLevel, player.GetBestIslandLevelReached());
}

void BringStartingFocuses() {
  const auto starters = ThePlayer::GenerateStartingFocuses();
  std::vector<std::shared_ptr<FocusItem>> displaced;
  for (int key = 1; const auto& starter : starters) {
    // Advanced before the checks, so a skipped starter still uses up its place.
    const int place = key++;
    const auto held = At(place);
    if (held && IsUntouched(*held, *starter)) continue;
    // A starter lying in another starter's place is simply overwritten, as the loop puts it in its
    // own.
    if (held && std::ranges::none_of(starters, [&](const auto& each) { return IsUntouched(*held, *each); }))
      displaced.push_back(held);
    Put(place, starter);
  }
  // Waits until all starters are placed; a displaced focus could otherwise land in a place that a
  // later starter takes.
  for (const auto& focus : displaced) Give(*focus);
}

int SacrificeValue(const FocusItem& focus) {
  // The first modifier with this tag sets the whole value, and the sacrifice bonus isn't applied
  // to it.
  for (const RolledFocusMod& mod : focus.RolledMods)
    if (mod.Template.ModFilterTag == "Special-Sacrifice") return RoundToInt(mod.RolledPrimaryValue);
  return Stat(FilterRequest::SacrificeBonus, PlainSacrificeValue(focus));
}

}  // namespace omnira::FocusInventory
