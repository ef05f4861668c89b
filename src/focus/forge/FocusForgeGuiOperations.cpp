/*
 * Carries out a forge operation on the focus in a slot and shows the result 0.2 seconds later.
 * DoOperation changes the player's data at once and flushes it; ShowOutcome, or the callback in
 * Sacrifice, later brings the noise, the notices and the refreshed slot. In between, the slot
 * still observes the old focus, so the callbacks carry it as a shared pointer and find its slot
 * again by identity.
 */
#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Rolls.h"
#include "shell/dialogs/Notices.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr float SecondsOfWork = 0.2f, FlashSeconds = 0.2f;

struct Noise {
  ForgeOperation Op;
  const char* Clip;
  float PitchVariance;
};

constexpr Noise Noises[] = {{ForgeOperation::Twist, "Builder_Game_Magic_Ticking_1", 0.2f},
                            {ForgeOperation::Imbue, "Ambient_Game_Level_Up_Fairy_Flutes_3", 0.1f},
                            {ForgeOperation::Sync, "Ambient_Game_Level_Up_Fairy_Flutes_3", 0.1f},
                            {ForgeOperation::Ascend, "Ambient_Game_Pickup_Item_Magic_Block_1", 0.1f},
                            {ForgeOperation::Excise, "Ambient_Game_Power_Up_Tool_Upgrade_3", 0.1f},
                            {ForgeOperation::Sacrifice, "Ambient_Game_Pickup_Item_Junk_Part_1", 0.1f}};

void PlayNoiseOf(ForgeOperation op) {
  Jukebox& jukebox = *Jukebox::Get();
  for (const Noise& noise : Noises)
    if (noise.Op == op) return jukebox.PlayWithVariantPitch(noise.Clip, noise.PitchVariance);
  // Operations without a row above, such as Identify, get one of two glistens, the first more
  // often.
  jukebox.PlayWithVariantPitch(Random::Looks().Range(1, 101) < 75 ? "Ambient_Game_Level_Up_Simple_Glisten_1"
                                                                  : "Ambient_Game_Level_Up_Simple_Glisten_2",
                               0.2f);
}

}  // namespace

// Paid and done in one, so that no save holds half of it. The player sees it when the work looks done.
void FocusForgeGui::DoOperation(const ForgeOpDropwell& well, const ForgeInventorySlot& slot) {
  // A shared pointer of its own keeps the focus alive after its place in the inventory is emptied.
  const auto focus = slot.ObservedItem;
  const ForgeOperation op = well.SyncedOp;
  Inspector->ShowWork();
  // Leaves before the free roll and the payment, since here the synced cost is what the player
  // gains.
  if (op == ForgeOperation::Sacrifice) return Sacrifice(slot, well.SyncedCost);

  if (Forge::RollFree(*focus))
    Notices::AnnounceLuck("Free!");
  else
    ThePlayer::Get()->RemoveDust(well.SyncedCost);
  const Forge::Outcome outcome = Forge::Perform(op, *focus);
  if (outcome == Forge::Outcome::Shattered) FocusInventory::Put(slot.InventoryIndexOfObservedItem, nullptr);
  ThePlayer::Get()->Flush();
  AfterEvenIfHidden(SecondsOfWork, [this, op, focus, outcome] { ShowOutcome(op, focus, outcome); });
}

void FocusForgeGui::Sacrifice(const ForgeInventorySlot& slot, int dust) {
  ThePlayer& player = *ThePlayer::Get();
  const bool isDouble = Forge::RollDoubleDust();
  // A focus worth 40 dust banks 80 on a lucky roll and 40 otherwise.
  player.data.BankedDust += isDouble ? 2 * dust : dust;
  FocusInventory::Put(slot.InventoryIndexOfObservedItem, nullptr);
  player.Flush();

  // Lifted by the last line of the callback, so whatever is added there must still reach that
  // line.
  qzInputModule::Get()->SetFullBlock(true);
  AfterEvenIfHidden(SecondsOfWork, [this, focus = slot.ObservedItem, isDouble] {
    if (isDouble) Notices::AnnounceLuck("Double <style=Dust>Dust</style>");
    PlayNoiseOf(ForgeOperation::Sacrifice);
    ShowGone(focus);
    RefreshStats();
    qzInputModule::Get()->SetFullBlock(false);
  });
}

void FocusForgeGui::ShowOutcome(ForgeOperation op, const std::shared_ptr<FocusItem>& focus,
                                Forge::Outcome outcome) {
  RefreshStats();
  // A shattered focus has a noise and a message of its own and skips the rest, the ghost check
  // included.
  if (outcome == Forge::Outcome::Shattered) return ShowShattered(focus);
  if (outcome == Forge::Outcome::ShatterAvoided) Notices::AnnounceLuck("Shatter Avoided!");
  PlayNoiseOf(op);
  if (ForgeInventorySlot* slot = SlotOf(focus)) slot->Resync();

  // The finger may be on another focus by now, whose wells stay.
  const bool isIdentifying = op == ForgeOperation::Identify;
  if (focus == CurrentlyActiveItem) {
    SyncInspectorToFocus(focus);
    // After an identification the inspector tells the new modifiers while the wells are left
    // without a focus.
    SyncForgeToFocus(isIdentifying ? nullptr : focus);
  }
  if (isIdentifying) GhostCheck();
}

void FocusForgeGui::ShowShattered(const std::shared_ptr<FocusItem>& focus) {
  ShowGone(focus);
  Inspector->Tell("<font=qzBorder><color=red><size=130%>Shattered!</font></color></size>");
  Flasher::Get()->RequestFlash({1, 0, 0, 0.5f}, FlashSeconds, JuicePriority::VeryImportant);
  Jukebox::Get()->PlayWithVariantPitch("Ambient_Game_Explosion_Magical_Gem_Break_1", 0.1f);
}

void FocusForgeGui::ShowGone(const std::shared_ptr<FocusItem>& focus) {
  if (ForgeInventorySlot* slot = SlotOf(focus)) slot->Resync();
  // Another focus selected in the meantime stays selected.
  if (focus == CurrentlyActiveItem) Select(nullptr);
}

// Compares pointers, not contents, so two focuses that are alike aren't mixed up. It must run
// before the slot's Resync when the focus is lost, as the slot forgets it then. A null focus would
// match the first empty slot.
ForgeInventorySlot* FocusForgeGui::SlotOf(const std::shared_ptr<FocusItem>& focus) const {
  for (const auto& slot : ValidInventorySlots)
    if (slot->ObservedItem == focus) return slot.Get();
  return nullptr;
}

}  // namespace omnira
