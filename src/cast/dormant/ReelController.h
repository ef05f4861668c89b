#pragma once

#include "cast/dormant/LineNode.h"
#include "cast/records/ClinkAccuracy.h"
#include "columns/dormant/InteractiveDepthCounter.h"
#include "engine/scene/Manager.h"
#include "engine/world/Particles.h"

namespace omnira {

// The smallest of the earlier reels: the line unspools, a press is rated by how near the hook is to its
// ghost, and the hook is reeled in along a gauge. No scene has one; whoever makes it also moves the hook and
// the ghost.
class ReelController final : public Manager<ReelController> {
 public:
  Widget<InteractiveDepthCounter> NewDepthCounter{this, "NewDepthCounter"};
  Widget<LineNode> Knot{this, "Knot"};
  bool WaitingForClink = true;
  int TargetDepth = 0;  // metres, where the way home begins
  float CurrentHookDepth = 999, CurrentGhostDepth = -1;
  float ReelVelocity = 0;  // metres a second
  bool ReelInwardsFlag = false;

  // It begins at a metre, whatever is asked for.
  void BeginUnspool(int depth);
  void NotifyCatchAttempt();
  void SwitchToUpMode(ClinkAccuracy clink, float StartVelocity);
  void EmitClinkParticles(float multi, int amount);
  void Breach() { NewDepthCounter->FadeAway(); }
  float GetPercentBallBandCatcherDiff() const { return CurrentHookDepth / CurrentGhostDepth; }
  static bool SinkDownExceededMax() { return true; }

 private:
  Routine SinkDown();
  Routine ReelRoutine(float startVelocity);
  float Acceleration() const;

  Widget<Particles> ClinkParticles{this, "ClinkParticles"};
  RoutineHandle sinkRoutine_;
};

}  // namespace omnira
