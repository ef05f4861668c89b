#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "upgrades/launcher/BoostCount.h"

namespace omnira {

// One of the things that the launcher can do, as a number that counts up when a purchase raises it.
class LauncherStatPanel final : public Component {
 public:
  Widget<Label> CurrentStatHeader{this, "CurrentStatHeader"}, CurrentStatValue{this, "CurrentStatValue"};
  Widget<Particles> GoParticles{this, "GoParticles"};
  std::string appendedToken;  // follows the number
  Callback<> Ticked;          // the number has moved

  void SyncToRank(int startValue);
  // Takes about a second; longer ways that come on top of it go faster.
  void SyncBoost(int newPrimary, bool isMajor);
  void ForceFinishAnimation();
  bool IsBoosting() const { return boost_.Running(); }

  void OnDeactivated() override { ForceFinishAnimation(); }

 private:
  void Write(int number);

  BoostCount count_;
  RoutineHandle boost_;
};

}  // namespace omnira
