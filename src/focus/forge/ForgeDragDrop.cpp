/*
 * Lets the finger carry the picture of a focus and decides what a release does. OnBeginDrag fills
 * drag_, OnDrag moves the picture and hints the nearest well, and OnEndDrag empties drag_ and then
 * drops into that well, swaps with a near slot or springs back. While drag_ is empty, the later
 * events of a refused drag do nothing. The picture stays a child of its slot: a swap exchanges the
 * focuses in the FocusInventory and both slots read them anew.
 */
#include "focus/forge/ForgeDragDrop.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/tween/Tween.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/WorldOrder.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"

namespace omnira {
namespace {

// In world units.
constexpr float WellReach = 0.5f, SlotReach = 0.4f;
constexpr float SinkSeconds = 0.2f;

// None where all are out of reach.
template <class T>
T* Nearest(const std::vector<Ref<T>>& targets, const SceneObject& picture, float reach) {
  T* nearest = nullptr;
  for (const Ref<T>& target : targets) {
    const float distance = (target->Object().Position() - picture.Position()).Flat().Length();
    // The reach shrinks to the best distance so far. With a reach of 0.5 and targets at 0.45, 0.3
    // and 0.4, the second wins; of two equally near, the earlier one does.
    if (distance >= reach) continue;
    reach = distance;
    nearest = target.Get();
  }
  return nearest;
}

// The back key may have closed it under the finger, or another screen may have come over it.
bool IsForgeInFront() {
  return ScreenStack::IsOnTop(*FocusForgeGui::Get());
}

void Swap(ForgeInventorySlot& a, ForgeInventorySlot& b) {
  // Kept aside because the next line overwrites its place. An empty place gives null, which turns
  // the swap into a plain move.
  const auto focus = FocusInventory::At(a.InventoryIndexOfObservedItem);
  FocusInventory::Put(a.InventoryIndexOfObservedItem, FocusInventory::At(b.InventoryIndexOfObservedItem));
  FocusInventory::Put(b.InventoryIndexOfObservedItem, focus);
  a.Resync();
  b.Resync();
}

}  // namespace

void ForgeDragDrop::OnCreated() {
  aboveAll_ = &Object().Add<OwnSorting>(Sorting(Layers::AfterCanvas));
  aboveAll_->SetEnabled(false);
}

void ForgeDragDrop::OnDeactivated() {
  if (drag_) EndDrag();
  // A sinking or springing picture may be stopped halfway, so its place, size, alpha and freedom
  // to move are restored here instead of by the tweens' ends.
  GoHome();
  tween::Kill(&Group());
  Group().SetAlpha(1);
}

void ForgeDragDrop::OnFocus(bool gained) {
  if (!gained && drag_) CancelDrag();
}

void ForgeDragDrop::OnPointerDown(PointerEvent&) {
  tween::ScaleTo(&Object(), 1.3f, 0.1f);
  FocusForgeGui::Get()->NotifyFingerDown(MySlot());
}

void ForgeDragDrop::OnBeginDrag(PointerEvent&) {
  const FocusForgeGui& forge = *FocusForgeGui::Get();
  // During the lesson only the ghost's focus may be dragged.
  if (!allowMovement_ || !forge.Lesson->LetsDrag(MySlot())) return;
  // The wells are listed once; one that is switched on later is no target for this drag.
  drag_ = Drag{.TargetDropwells = forge.Anvil->ShownDropwells()};
  aboveAll_->SetEnabled(true);
  Jukebox::Get()->Play("click_organic_nav_23");
}

void ForgeDragDrop::OnDrag(PointerEvent& event) {
  if (!drag_) return;
  drag_->Way = drag_->Way + event.Movement;
  // The way is in canvas units, but the picture moves in those of its slot, which may be scaled:
  // 60 units at a scale of 1.2 become 50. Working from the whole way lets the picture stay under
  // the finger when the scale changes during the drag.
  Frame().SetAnchoredPosition(drag_->Way * (1 / MySlot().Object().LocalScale().X));
  HintNearestWell();
}

void ForgeDragDrop::OnPointerUp(PointerEvent&) {
  tween::ScaleTo(&Object(), 1, 0.1f);
  FocusForgeGui::Get()->HintEndDrag();
}

void ForgeDragDrop::OnEndDrag(PointerEvent&) {
  if (!drag_) return;
  // Asked before EndDrag, because CancelDrag ends the drag itself.
  if (Input::Cancelled() || !IsForgeInFront()) return CancelDrag();
  const Ref<ForgeOpDropwell> well = EndDrag().CurrentlyHintedDropwell;
  Jukebox::Get()->Play("click_organic_nav_24");
  // Each way out of a drop leads to SpringBack or GoHome, which allow movement again. A new way
  // has to do the same, or the picture could no longer be dragged.
  allowMovement_ = false;

  FocusForgeGui& forge = *FocusForgeGui::Get();
  if (well) forge.ReturnToStandardObs();
  // A well that is locked or too dear counts as no well, and the drop goes on to the slots.
  if (well && well->IsAcceptingDrops() && well->IsAffordable())
    DropInto(*well);
  else
    DropOntoNearestSlot();
  forge.HintEndDrag();
}

ForgeInventorySlot& ForgeDragDrop::MySlot() const {
  return *Object().FindAbove<ForgeInventorySlot>();
}

void ForgeDragDrop::HintNearestWell() {
  ForgeOpDropwell* well = Nearest(drag_->TargetDropwells, Object(), WellReach);
  // Without this, each movement over the same well would start its hint again.
  if (drag_->CurrentlyHintedDropwell == well) return;
  if (const auto left = std::exchange(drag_->CurrentlyHintedDropwell, well)) left->CalmDown();
  if (well)
    well->HintReception();
  else
    FocusForgeGui::Get()->ReturnToStandardObs();
}

// Needs a running drag, as it takes the value out of drag_ unchecked.
ForgeDragDrop::Drag ForgeDragDrop::EndDrag() {
  aboveAll_->SetEnabled(false);
  return *std::exchange(drag_, std::nullopt);
}

void ForgeDragDrop::CancelDrag() {
  EndDrag();
  GoHome();
  FocusForgeGui::Get()->ReturnToStandardObs();
  FocusForgeGui::Get()->HintEndDrag();
}

void ForgeDragDrop::DropInto(ForgeOpDropwell& well) {
  FocusForgeGui& forge = *FocusForgeGui::Get();
  if (!forge.Lesson->LetsDropOn(well.Object())) return SpringBack();
  // Done before the picture sinks, while the slot still observes the dropped focus.
  forge.Anvil->DoOperation(well, MySlot());
  tween::MoveTo(&Object(), well.Object().Position(), SinkSeconds);
  tween::ScaleTo(&Object(), 0.7f, SinkSeconds);
  tween::FadeTo(&Group(), 0, SinkSeconds).OnEnd({this, [this] {
                                                   // Out of sight by now, the picture jumps home and
                                                   // fades in again with whatever the slot shows.
                                                   GoHome();
                                                   tween::FadeTo(&Group(), 1, SinkSeconds);
                                                 }});
}

void ForgeDragDrop::DropOntoNearestSlot() {
  FocusForgeGui& forge = *FocusForgeGui::Get();
  ForgeInventorySlot& home = MySlot();
  // The home slot may itself be the nearest; the swap then changes nothing.
  ForgeInventorySlot* target = Nearest(forge.ValidInventorySlots, Object(), SlotReach);
  if (!target || !target->IsAcceptingDrops() || !forge.Lesson->LetsDropOn(target->Object()))
    return SpringBack();
  if (!target->CanAccept(*home.ObservedItem)) {
    // Only a socket refuses in CanAccept, so Socket is set here. If the kind matches, the level
    // was what stood in the way.
    if (target->Socket->Takes == home.ObservedItem->Slot) forge.HintLevelReqFailure();
    return SpringBack();
  }
  // The other focus has to fit where this one came from: a focus dragged out of a socket can't
  // trade places with one of another kind.
  if (target->ObservedItem && !home.CanAccept(*target->ObservedItem)) return SpringBack();

  Swap(home, *target);
  GoHome();
  forge.Lesson->GhostCheck();
}

void ForgeDragDrop::SpringBack() {
  tween::MoveAnchoredTo(&Frame(), {}, 0.1f).OnEnd({this, [this] { allowMovement_ = true; }});
}

void ForgeDragDrop::GoHome() {
  // Running tweens would otherwise carry the picture away again after it was set down.
  tween::Kill(&Object());
  Object().SetLocalScale(1);
  Frame().SetAnchoredPosition({});
  allowMovement_ = true;
}

}  // namespace omnira
