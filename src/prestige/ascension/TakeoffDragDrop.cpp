/*
 * Moves a piece with the pointer and settles it on release: within reach of the target it glides
 * there and tells TakeoffRunner to go on, otherwise it returns home. AllowMovement is the lock for
 * this, and TakeoffRunner opens it for each new piece. A press only changes the size.
 */
#include "prestige/ascension/TakeoffDragDrop.h"

#include "engine/input/PointerEvent.h"
#include "engine/tween/Tween.h"
#include "prestige/ascension/TakeoffRunner.h"

namespace omnira {
namespace {

constexpr Vec2 Home{0, -400};
constexpr float Reach = 150;

}  // namespace

void TakeoffDragDrop::GoHome() {
  rt->SetAnchoredPosition(Home);
}

void TakeoffDragDrop::OnPointerDown(PointerEvent&) {
  tween::ScaleTo(&Object(), 1.3f, 0.1f);
}

void TakeoffDragDrop::OnPointerUp(PointerEvent&) {
  tween::ScaleTo(&Object(), 1, 0.1f);
}

void TakeoffDragDrop::OnBeginDrag(PointerEvent&) {
  OneshotSource->PlayOnce("UpClip");
}

void TakeoffDragDrop::OnDrag(PointerEvent& event) {
  if (AllowMovement) rt->SetAnchoredPosition(rt->AnchoredPosition() + event.Movement);
}

void TakeoffDragDrop::OnEndDrag(PointerEvent&) {
  // A release while the piece still glides must not start a second glide.
  if (!AllowMovement) return;
  OneshotSource->PlayOnce("DownClip");
  AllowMovement = false;
  const Vec2 goal = target->AnchoredPosition();
  // At 149 units from the target it lands, at 150 it goes back. After a landing, movement stays
  // locked until the next HandOver.
  if ((rt->AnchoredPosition() - goal).Length() < Reach) {
    tween::MoveAnchoredTo(rt.Get(), goal, 0.2f).OnEnd({this, [] {
                                                         TakeoffRunner::Get()->dragSpinner = false;
                                                       }});
  } else {
    tween::MoveAnchoredTo(rt.Get(), Home, 0.1f).OnEnd({this, [this] { AllowMovement = true; }});
  }
}

}  // namespace omnira
