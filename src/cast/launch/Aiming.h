#pragma once

#include "cast/launch/ArrowBooster.h"
#include "cast/launch/Prestretch.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class ClinkAccuracy : int;

// The cast button is held: a line climbs up the depth meter, and a marker comes down to meet it.
class Aiming final : public Component {
 public:
  Widget<ArrowBooster> InitialBooster{this, "InitialBooster"};

  // Brings up the meter as it is before a cast.
  void DoPrestrechPrep();
  // Until the two have passed each other: then the player has missed.
  Routine ReallyDoPrestretch(Prestretch stretch);
  float MarkerY() const;
  // What letting go now is worth.
  ClinkAccuracy RateAim() const;
  // The marker stays for a moment, with the catch window snapped onto it.
  void LockMarker();

 private:
  void ResetCatchWindow();
  void ClickRatchet(Prestretch& stretch);
  void LowerMarker(Prestretch& stretch);
  void TeachToRelease();

  float untilClick_ = 40;
};

}  // namespace omnira
