/*
 * Puts a part into its first state at once, then tweens it from there.
 */
#include "shell/juice/Entrances.h"

namespace omnira {

Tween PopUp(SceneObject& object, float seconds, float scale) {
  object.SetActive(true);
  object.SetLocalScale(0);
  return tween::ScaleTo(&object, scale, seconds).With(Ease::OutBack);
}

Tween TypeOut(Label& label, float seconds) {
  label.SetVisibleCharacters(0);
  return tween::ShowCharactersTo(&label, label.Block.CharacterCount(), seconds);
}

void Bounce(SceneObject& object) {
  // A hop under way is finished first, or its place in mid-air would become the place to land on.
  tween::Complete(&object);
  tween::JumpLocalTo(&object, object.LocalPosition(), 30, 1, 0.8f).With(Ease::OutBounce);
}

}  // namespace omnira
