#pragma once

#include "engine/routine/Routine.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// The words on the blessing button: how long until the next free blessing, and what one costs meanwhile.
class IdolCooldownButton final : public Component {
 public:
  enum class CDState : int { Uninited = 0, ShowingCountdown = 1, FreeBlessingReady = 2 };

  CDState MyState = CDState::ShowingCountdown;
  Ref<Caption> BlessingText;
  Ref<Sprite> ButtonSprite;

  void Tick();
  void TransitionToFreeBlessingReady();
  void TransitionToTick();

  void OnActivated() override { Start(TickEverySecond()); }

 private:
  Routine TickEverySecond();
};

}  // namespace omnira
