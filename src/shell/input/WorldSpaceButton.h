#pragma once

#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/widgets/Refusal.h"

namespace omnira {

// A button that stands in the world. Its object is a `FingerTappable`.
class WorldSpaceButton final : public Component {
 public:
  Event<> ButtonTap;
  Refusal WhenRefused;
  Ref<Label> TextToGrey;  // while it can't be pressed

  void SetClickable(bool newValue);

  void OnCreated() override;

 private:
  void TakeTap(SceneObject& tapped);

  bool clickable_ = true;
};

}  // namespace omnira
