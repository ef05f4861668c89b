#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// "Press me first": a button swells and wobbles because the player has pressed something else.
inline void Nudge(SceneObject& button) {
  const auto settle = [&button] {
    button.SetLocalScale(1);
    button.SetLocalRotation(0);
  };
  tween::PunchScale(&button, {0.5f, 0.5f, 0.5f}, 0.5f);
  tween::ShakeRotation(&button, 20, 0.6f).OnEnd({&button, settle});
}

}  // namespace omnira
