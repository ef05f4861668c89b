/*
 * Lets an option grow into view with its item, and shrink away either alone or while the item
 * flies off.
 */
#include "events/dormant/LongSoakButton.h"

#include "columns/records/LootItemTemplate.h"
#include "engine/tween/Tween.h"
#include "shell/juice/Ephemerals.h"
#include "shell/screens/Bossman.h"

namespace omnira {

void LongSoakButton::BeginHidden() {
  Object().SetLocalScale(0);
}

void LongSoakButton::DisplayWithLit(const LootItemTemplate& lit, float delay) {
  SyncedLit = &lit;
  LitSprite->Object().SetActive(true);
  LitSprite->SetPicture(lit.SpriteName);
  tween::ScaleTo(&Object(), 1, 0.2f).With(Ease::OutBack).Delay(delay);
}

void LongSoakButton::DisappearUnselected() {
  tween::ScaleTo(&Object(), 0, 0.1f);
}

void LongSoakButton::DisappearChosen(Vec3 pot) {
  // A copy flies, because the button with its own picture shrinks at the same time.
  SceneObject& copy = CopyInPlace(LitSprite->Object(), *Bossman::Get()->FlasherCanvas);
  tween::MoveTo(&copy, pot, 0.8f).With(Ease::InOutSine).OnEnd({&copy, &SceneObject::Destroy});
  tween::ScaleTo(&copy, 4, 0.4f).With(Ease::OutSine);
  // Growing fills the first half of the 0.8 second flight and shrinking the second, so the copy is
  // at nothing when the end of the move destroys it.
  tween::ScaleTo(&copy, 0, 0.4f).With(Ease::InSine).Delay(0.4f);
  LitSprite->Object().SetActive(false);
  DisappearUnselected();
}

}  // namespace omnira
