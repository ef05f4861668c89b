#pragma once

#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class ReactionType : int { Rotate = 0, Punch = 1, None = 2 };

// Something in the world that a finger can tap. Its object has a `Collider`.
class FingerTappable final : public Component {
 public:
  Event<SceneObject&> OnTap;  // with its own object
  ReactionType reaction = ReactionType::None;

  void Tap();
  // Play never calls these.
  bool IsRegged() const { return !OnTap.Empty(); }
  int GetListenerCount() const { return OnTap.Count(); }

 private:
  void React();

  Tween reacting_;
};

}  // namespace omnira
