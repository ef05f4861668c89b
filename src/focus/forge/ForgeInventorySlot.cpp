/*
 * Shows one place of the FocusInventory and answers whether a focus may go there. ObservedItem is
 * only what the last Resync found, so whoever changes the inventory has to resync the slot.
 * BecomeInventoryPlace or BecomeSocket gives the key that Resync reads and comes first. While a
 * focus is held, PrepareForIdolDrop or DontAcceptThisDrop sets the answer of a socket, and
 * ReturnToStandardSize takes back the look.
 */
#include "focus/forge/ForgeInventorySlot.h"

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Colors.h"
#include "foundation/Texts.h"

namespace omnira {
namespace {

constexpr float ChangeSeconds = 0.1f;

constexpr Color Grey(float brightness, float alpha = 1) {
  return {brightness, brightness, brightness, alpha};
}

}  // namespace

void ForgeInventorySlot::BecomeInventoryPlace(int key) {
  InventoryIndexOfObservedItem = key;
  Object().Name = "Slot" + PlainText(key);
}

void ForgeInventorySlot::BecomeSocket(const IdolSocket& socket) {
  BecomeInventoryPlace(int(socket.Key));
  // Only the address is kept, so the socket has to outlive the slot.
  Socket = &socket;
  SocketName->SetText(FocusItem{.Slot = socket.Takes}.GetSlotText());
  LockText->SetText("<style=Island>Lv. " + PlainText(socket.UnlockLevel) + "</style>");
}

void ForgeInventorySlot::ShowLocked() {
  // Cleared before ShowRarity, which hides the rarity background when there is no focus.
  ObservedItem = nullptr;
  LockParent->SetActive(true);
  Fronter->Object().SetActive(false);
  if (!Socket) Backer->SetColor(Grey(0.5f, 0.8f));
  ShowRarity();
}

void ForgeInventorySlot::Resync() {
  ObservedItem = FocusInventory::At(InventoryIndexOfObservedItem);
  LockParent->SetActive(false);
  Backer->SetColor({});
  ShowRarity();
  Fronter->Frame().SetAnchoredPosition({});
  Fronter->Object().SetActive(ObservedItem != nullptr);
  // An empty slot keeps its old picture, which is hidden along with Fronter.
  if (!ObservedItem) return;
  Log::Info("settin inv to " + ObservedItem->GetBaseSpriteName());
  Fronter->SetPicture(ObservedItem->GetBaseSpriteName());
  Unknown->SetActive(!ObservedItem->IsIdentified);
}

// Asks the inventory itself, so the answer is right even before a Resync.
bool ForgeInventorySlot::IsEmptyHanded() const {
  return !FocusInventory::At(InventoryIndexOfObservedItem);
}

// An inventory place takes any focus; a socket wants its own kind and one that is allowed in the
// idol.
bool ForgeInventorySlot::CanAccept(const FocusItem& potential) const {
  return !Socket || (potential.Slot == Socket->Takes && FocusInventory::IsAllowedInIdol(potential));
}

void ForgeInventorySlot::PrepareForIdolDrop() {
  acceptingDrops_ = true;
  // The answer to an earlier focus may still be in motion and would pull at the same colours and
  // size.
  StopTweens();
  tween::ColorTo(Backer.Get(), {}, ChangeSeconds);
  tween::ScaleTo(&Object(), 1.2f, 0.2f);
  SlotBG->SetColor({1, 0.92f, 0.02f});
  SlotBG->Object().SetActive(true);
  SlotBG->Object().SetLocalScale(1);
}

void ForgeInventorySlot::DontAcceptThisDrop() {
  acceptingDrops_ = false;
  StopTweens();
  tween::ColorTo(Backer.Get(), Grey(0.5f), ChangeSeconds);
  tween::ColorTo(LockImage.Get(), Grey(0.7f), ChangeSeconds);
}

// Leaves acceptingDrops_ alone, so the last answer still holds for a drop that is handled after
// the look was reset.
void ForgeInventorySlot::ReturnToStandardSize() {
  StopTweens();
  tween::ColorTo(Backer.Get(), {}, ChangeSeconds);
  tween::ColorTo(LockImage.Get(), {}, ChangeSeconds);
  tween::ScaleTo(&Object(), 1, ChangeSeconds);
  SlotBG->Object().SetLocalScale(0.75f);
  // Brings back the rarity colour that PrepareForIdolDrop painted over, or hides the background of
  // an empty slot.
  ShowRarity();
}

void ForgeInventorySlot::ShowRarity() {
  SlotBG->Object().SetActive(ObservedItem != nullptr);
  if (ObservedItem)
    SlotBG->SetColor(Helpers::GetParticleColorForRarity(ObservedItem->RarityAndHenceInferredModCount));
}

void ForgeInventorySlot::StopTweens() {
  tween::Kill(&Object());
  tween::Kill(Backer.Get());
  tween::Kill(LockImage.Get());
}

}  // namespace omnira
