#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Rolls.h"
#include "shell/dialogs/Notices.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr float FlashSeconds = 0.2f;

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
  jukebox.PlayWithVariantPitch(Random::Looks().Range(1, 101) < 75 ? "Ambient_Game_Level_Up_Simple_Glisten_1"
                                                                  : "Ambient_Game_Level_Up_Simple_Glisten_2",
                               0.2f);
}

}  // namespace

void FocusForgeGui::DoOperation(const ForgeOpDropwell& well, const ForgeInventorySlot& slot) {
  constexpr float SecondsOfWork = 0.2f;
  const auto focus = slot.ObservedItem;
  const ForgeOperation op = well.SyncedOp;
  const int dust = well.SyncedCost;
  Inspector->ShowWork();
  if (op == ForgeOperation::Sacrifice)
    qzInputModule::Get()->SetFullBlock(true);
  else if (Forge::RollFree(*focus))
    Notices::AnnounceLuck("Free!");
  else
    ThePlayer::Get()->RemoveDust(dust);

  const PendingGains::Gain work = PendingGains::Get()->Promise([focus, op, dust] {
    FocusForgeGui& forge = *Get();
    if (op == ForgeOperation::Sacrifice)
      forge.Sacrifice(focus, dust);
    else
      forge.Work(op, focus);
    forge.RefreshStats();
    ThePlayer::Get()->Flush();
  });
  AfterEvenIfHidden(SecondsOfWork, [work] { work.Pay(); });
}

void FocusForgeGui::Sacrifice(const std::shared_ptr<FocusItem>& focus, int dust) {
  if (Forge::RollDoubleDust()) {
    Notices::AnnounceLuck("Double <style=Dust>Dust</style>");
    dust *= 2;
  }
  PlayNoiseOf(ForgeOperation::Sacrifice);
  ThePlayer::Get()->data.BankedDust += dust;
  TakeAway(focus);
  qzInputModule::Get()->SetFullBlock(false);
}

void FocusForgeGui::Work(ForgeOperation op, const std::shared_ptr<FocusItem>& focus) {
  const Forge::Outcome outcome = Forge::Perform(op, *focus);
  if (outcome == Forge::Outcome::Shattered) return Shatter(focus);
  if (outcome == Forge::Outcome::ShatterAvoided) Notices::AnnounceLuck("Shatter Avoided!");
  PlayNoiseOf(op);
  if (ForgeInventorySlot* slot = SlotOf(focus)) slot->Resync();

  // The finger may be on another focus by now, whose wells stay.
  const bool isIdentifying = op == ForgeOperation::Identify;
  if (focus == CurrentlyActiveItem) {
    SyncInspectorToFocus(focus);
    SyncForgeToFocus(isIdentifying ? nullptr : focus);
  }
  if (isIdentifying) GhostCheck();
}

void FocusForgeGui::Shatter(const std::shared_ptr<FocusItem>& focus) {
  TakeAway(focus);
  Inspector->Tell("<font=qzBorder><color=red><size=130%>Shattered!</font></color></size>");
  Flasher::Get()->RequestFlash({1, 0, 0, 0.5f}, FlashSeconds, JuicePriority::VeryImportant);
  Jukebox::Get()->PlayWithVariantPitch("Ambient_Game_Explosion_Magical_Gem_Break_1", 0.1f);
}

void FocusForgeGui::TakeAway(const std::shared_ptr<FocusItem>& focus) {
  if (ForgeInventorySlot* slot = SlotOf(focus)) {
    FocusInventory::Put(slot->InventoryIndexOfObservedItem, nullptr);
    slot->Resync();
  }
  if (focus == CurrentlyActiveItem) Select(nullptr);
}

ForgeInventorySlot* FocusForgeGui::SlotOf(const std::shared_ptr<FocusItem>& focus) const {
  for (const auto& slot : ValidInventorySlots)
    if (slot->ObservedItem == focus) return slot.Get();
  return nullptr;
}

}  // namespace omnira
