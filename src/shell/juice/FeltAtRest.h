#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// For what trembles around the origin of its parent: the eye sees it move, but the finger finds it, and all
// below, where it rests. Nobody misses a button because the picture shakes.
class FeltAtRest final : public Drawable {
 public:
  void Shape(DrawScope& scope) override {
    if (!scope.ForFinger) return;
    const Vec2 away = Object().Parent()->ToWorld().ApplyTurn(Object().LocalPosition().Flat());
    scope.ToWindow = scope.ToWindow * Affine::At(away * -1, 0, {1, 1});
  }
};

}  // namespace omnira
