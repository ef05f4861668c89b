#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// How the island appears out of the white after a takeoff or an Omnira reset. After a reset, all that the
// player has kept parades by, ever faster. On an ordinary start it switches itself off.
class FromOmniraAnimator final : public Component {
 public:
  static void CheckOmniraBuffs();
  Routine UpgradeCelebratorRoutine();

  void OnFirstRun() override;
  void OnStep() override;

 private:
  Widget<Image> Darkener{this, "Darkener"};

  void ComeOutOfWhite(float seconds);
  Routine Parade();
  // Takes one item's turn.
  Routine FancyClaim(Ref<SceneObject> item, float scaleModifier);

  float itemSeconds_ = 1, fancyPitch_ = 1;
};

}  // namespace omnira
