/*
 * Switches a pip on or off; the jump is decided first, while its old state can still be read.
 */
#include "shell/widgets/Pips.h"

#include "engine/tween/Tween.h"

namespace omnira {

void Pips::Light(SceneObject& pip, bool isLit, bool animate) {
  if (isLit && animate && !pip.ActiveSelf()) tween::PunchScale(&pip, {0.8f, 0.8f, 0.8f}, 0.3f, 10, 0);
  pip.SetActive(isLit);
}

}  // namespace omnira
