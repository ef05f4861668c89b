#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Figure;
class SortingGroup;
}  // namespace engine

namespace omnira {

// The one way to show a pet as a living figure. It stands on its object's origin, is `Figure::Height` high
// and looks to the left. Its owner places, scales and destroys the object; on a canvas a `PetView` does.
class PetAnimationBuddy final : public Component {
 public:
  // In what it wears now, or as an Excel pet whatever it wears.
  static PetAnimationBuddy& ConstructBuddy(std::string_view petName, bool forceExcel,
                                           SceneObject* parent = nullptr);

  std::string MyPetName;
  // Where it stands in the world: at first in front of all that were made before it.
  Ref<SortingGroup> MainSortingGroup;

  void PlayBlink();
  void PlayDoubleBlink();
  void PlayJoggle();
  void PlayWave();
  void PlayDance();
  // It stands upright on its parent's origin again, and just breathes.
  void PlayMean();
  void StopDance() { PlayMean(); }  // never in play
  void PlayHappyEyes();
  bool IsAtRest() const;

  // Only its shape is seen.
  void GoDark();
  void GoAlpha(float opacity);  // never in play

  // It blinks and joggles now and then, for as long as it is there.
  Routine InspectionGuiIdleAnimation();

 private:
  Ref<Figure> figure_;
  Tween happyEyes_;
};

}  // namespace omnira
