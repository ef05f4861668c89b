#pragma once

#include <string_view>

#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"
#include "pets/island/PetAnimationBuddy.h"

namespace omnira {

// A living pet on a canvas: it stands on the lower edge of its widget, as large as fits, and blinks by
// itself.
//
//   PetView Author size 240 240              Widget<PetView> Author{this, "Author"};
//
//   Author->Show("Egghog").PlayWave();
class PetView final : public Drawable {
 public:
  // Each takes the place of the pet before. In what it wears now:
  PetAnimationBuddy& Show(std::string_view petName) { return Build(petName, false); }
  PetAnimationBuddy& ShowExcel(std::string_view petName) { return Build(petName, true); }
  PetAnimationBuddy& ShowSilhouette(std::string_view petName);
  // A silhouette until the player has discovered it.
  PetAnimationBuddy& ShowAsKnown(std::string_view petName);
  void Clear();

  // None while it is empty.
  PetAnimationBuddy* Buddy() const { return buddy_.Get(); }

  void Settle() override;
  void OnStep() override;

 private:
  PetAnimationBuddy& Build(std::string_view petName, bool forceExcel);

  Ref<SceneObject> stand_;
  Ref<PetAnimationBuddy> buddy_;
  float untilBlink_ = 0;
};

}  // namespace omnira
