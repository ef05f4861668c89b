#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "upgrades/launcher/BoostCount.h"

namespace omnira {

struct CatapultRank;

// A number of the earlier rank panels, which counts up to its target. Sits on a text.
class RankNumber final : public Component {
 public:
  // At rest.
  int DisplayedNumber() const { return count_.AtRest; }
  void Show(int number);
  // A count that is running goes on at the new rate, in units a second.
  void CountTo(int target, float rate);
  bool IsBoosting() const { return boost_.Running(); }

 private:
  Label& Text() const { return Object().Get<Label>(); }

  BoostCount count_;
  RoutineHandle boost_;
};

// Sparks and a shake, strong ones for a major rank.
void CelebrateRank(const CatapultRank& rank, Particles& sparks);

}  // namespace omnira
