/*
 * Runs the forge screen, where a focus is picked, inspected and dropped on the anvil or a socket.
 * OnCreated makes the slots once; each showing then works out which are usable and fills those.
 * ValidInventorySlots is the shared list behind syncing, searching and press feedback, and
 * CurrentlyActiveItem is what the inspector and anvil show. A press selects a focus and hints at
 * its targets, and HintEndDrag takes the hints back.
 */
#include "focus/forge/FocusForgeGui.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/ui/Layouts.h"
#include "focus/forge/ForgeDragDrop.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Shaker.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// With all blessings and cards. A padlock on any other would never open.
constexpr int PlacesToBeHad = 20;

}  // namespace

void FocusForgeGui::OnCreated() {
  LayoutClass::Know<ForgeDragDrop>();
  // Places count from 1, not 0.
  for (int key = 1; key <= InventoryPlaces; ++key) {
    allInventorySlots_.push_back(&Layouts::Make<ForgeInventorySlot>(InventoryParent.Get()));
    allInventorySlots_.back()->BecomeInventoryPlace(key);
  }
  for (const IdolSocket& socket : IdolSockets) {
    // Sockets keep the order of IdolSockets, and HeartSlot relies on the first.
    sockets_.push_back(Layouts::Make("ForgeSocket", SocketParent.Get()).Find<ForgeInventorySlot>());
    sockets_.back()->BecomeSocket(socket);
  }
}

void FocusForgeGui::OnStep() {
  OwnedDustText->SetText("<style=Dust>" + PlainText(ThePlayer::Get()->data.BankedDust) + "</style>");
  if (DeveloperKeys::Pressed(Key{'k'})) GrantDebugRelic();
}

void FocusForgeGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  RefreshStats();
  // Ownership must be settled before SyncInventory, which fills just the valid slots.
  SyncInventorySlotOwnership();
  SyncInventory();
  Select(nullptr);
  // A press leaves the slots at 0.95, so each showing starts them at full size.
  for (const auto& slot : allInventorySlots_) slot->Object().SetLocalScale(1);
  for (const auto& socket : sockets_) socket->ReturnToStandardSize();
  if (Markers::Take(Markers::FocusStage1)) Lesson->Begin();
}

void FocusForgeGui::CloseClick() {
  // During the lesson the screen shakes and stays open.
  if (Lesson->IsUnderWay()) return ShakeCamera(0.5f, 0.2f, JuicePriority::VeryImportant);
  RefreshStats();
  Lesson->GoOnOutside();
  HideYourselfYouBraver();
}

void FocusForgeGui::SyncInventorySlotOwnership() {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const int owned = stats.AdvancedFilterTotalInventorySlots();
  Log::Info("totalExtra is " + PlainText(stats.AdvancedFilterBonusFocusInventorySlots()));
  ValidInventorySlots.clear();
  for (const auto& slot : allInventorySlots_) {
    // With 8 places owned, 1 to 8 are usable, 9 to 20 show a padlock and 21 to 24 are hidden. With
    // 22 owned, just 23 and 24 are hidden.
    slot->Object().SetActive(slot->InventoryIndexOfObservedItem <= std::max(owned, PlacesToBeHad));
    if (slot->InventoryIndexOfObservedItem <= owned)
      ValidInventorySlots.push_back(slot);
    else
      slot->ShowLocked();
  }
  SyncIdolSlots();
}

void FocusForgeGui::SyncIdolSlots() {
  // Old sockets leave the list first, so a repeated call adds none twice and the inventory places
  // stay in front.
  std::erase_if(ValidInventorySlots, [](const auto& slot) { return slot->Socket != nullptr; });
  for (const auto& slot : sockets_) {
    if (ThePlayer::Get()->data.CurrentAdvancementLevel >= slot->Socket->UnlockLevel)
      ValidInventorySlots.push_back(slot);
    else
      slot->ShowLocked();
  }
}

void FocusForgeGui::SyncInventory() {
  // Locked slots aren't in the list, so their padlocks are left alone.
  for (const auto& slot : ValidInventorySlots) slot->Resync();
}

void FocusForgeGui::RefreshStats() {
  const double multiplier = LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  // A multiplier of 2.34 reads as 2.3x.
  IncomeMultiText->SetText("<style=GoldRate>" + PlainText(RoundToPlaces(multiplier, 1)) + "x</style>");
}

void FocusForgeGui::NotifyFingerDown(ForgeInventorySlot& slot) {
  for (const auto& each : ValidInventorySlots) {
    // A tween from an earlier press would overwrite the new scale.
    tween::Kill(&each->Object());
    each->Object().SetLocalScale(0.95f);
  }
  // Comes before HintSlots, which reads the Slot of CurrentlyActiveItem; the pressed slot must
  // therefore hold a focus.
  Select(slot.ObservedItem);
  Anvil->HintDropwells();
  HintSlots();
  if (!slot.Socket) tween::ScaleTo(&slot.Object(), 1, 0.1f);
}

void FocusForgeGui::HintSlots() {
  for (const auto& slot : sockets_) {
    // While the lesson wants a well, no socket accepts the drop, even one that matches.
    if (!Lesson->WantsWell() && slot->Socket->Takes == CurrentlyActiveItem->Slot)
      slot->PrepareForIdolDrop();
    else
      slot->DontAcceptThisDrop();
  }
}

void FocusForgeGui::HintEndDrag() {
  Anvil->HintEndDrag();
  for (const auto& socket : sockets_) socket->ReturnToStandardSize();
  // The drop may have changed what the idol holds, so buffs and multiplier are worked out again.
  RefreshStats();
}

ForgeInventorySlot* FocusForgeGui::SlotOf(const std::shared_ptr<FocusItem>& focus) const {
  // Compares pointers, so a null focus would find the first empty slot.
  for (const auto& slot : ValidInventorySlots)
    if (slot->ObservedItem == focus) return slot.Get();
  return nullptr;
}

void FocusForgeGui::Select(std::shared_ptr<FocusItem> focus) {
  // Null clears the selection, and the inspector and anvil are told in either case.
  CurrentlyActiveItem = std::move(focus);
  SyncInspectorToFocus(CurrentlyActiveItem);
  Anvil->SyncForgeToFocus(CurrentlyActiveItem);
}

void FocusForgeGui::GrantDebugRelic() {
  FocusInventory::Put(Random::Rules().Range(1, 11),
                      FocusGenerator::GenerateNewFocusItem(28, RarityClass::Relic));
  ThePlayer::Get()->data.TicketMachineLevel = 15;
  ThePlayer::Get()->data.BankedTickets = 50'000;
  // Shows the new relic without reopening the screen.
  SyncInventory();
}

}  // namespace omnira
