#pragma once

#include "engine/scene/Manager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/juice/JuicePriority.h"

namespace omnira {

// Washes the whole window with a colour that fades again.
class Flasher final : public Manager<Flasher> {
 public:
  Widget<Image> FlashSprite{this, "FlashSprite"};

  // Refused unless it is more important than the one under way.
  void RequestFlash(Color to, float timeToApex, float holdTime, float timeAfterApex,
                    JuicePriority priority = JuicePriority::Important, float delay = 0);
  void RequestFlash(Color to, float time, JuicePriority priority = JuicePriority::Important,
                    float delay = 0) {
    RequestFlash(to, time, 0.05f, 2 * time, priority, delay);
  }

 private:
  Tween flash_;
  JuicePriority priority_ = JuicePriority::Important;
};

}  // namespace omnira
