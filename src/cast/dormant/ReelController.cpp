/*
 * Rates a press by the ratio of hook depth to ghost depth and then reels the hook in.
 * NotifyCatchAttempt hands a good enough press to SwitchToUpMode, which ends the sinking and
 * starts ReelRoutine; that runs frame by frame until Breach fades the gauge. CurrentHookDepth,
 * CurrentGhostDepth and ReelInwardsFlag are set from outside.
 */
#include "cast/dormant/ReelController.h"

#include <algorithm>
#include <cmath>

#include "cast/launch/ClinkNotification.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Shaker.h"

namespace omnira {
namespace {

struct Clink {
  float Below;  // the part of the ghost's depth that the hook lacks
  ClinkAccuracy Accuracy;
  float ParticleSpeed;
  int ParticleCount;
  float StartSpeed;
};
// Must stay sorted by Below, as the first match is taken: with the last entry in front, a perfect
// press would count as Bad.
constexpr Clink Clinks[] = {
    {0.01f, ClinkAccuracy::Perfect, 5, 50, 4},   {0.015f, ClinkAccuracy::Excellent, 2, 30, 3},
    {0.02f, ClinkAccuracy::Great, 1.5f, 20, 2},  {0.03f, ClinkAccuracy::Good, 1, 10, 1.5f},
    {0.05f, ClinkAccuracy::OK, 1.5f, 50, 1.25f}, {0.1f, ClinkAccuracy::Bad, 1, 0, 1}};

}  // namespace

void ReelController::BeginUnspool(int /*depth*/) {
  TargetDepth = 1;
  sinkRoutine_ = Start(SinkDown());
}

Routine ReelController::SinkDown() {
  co_await Seconds{0.5};
}

void ReelController::NotifyCatchAttempt() {
  // A hook at 39 with its ghost at 40 gives 1 - 0.975 = 0.025, which is Good. From 0.1 on nothing
  // matches and the press has no effect.
  const float lack = 1 - std::abs(GetPercentBallBandCatcherDiff());
  const auto clink = std::ranges::find_if(Clinks, [&](const Clink& each) { return lack < each.Below; });
  if (clink == std::end(Clinks)) return;
  EmitClinkParticles(clink->ParticleSpeed, clink->ParticleCount);
  if (clink->Accuracy == ClinkAccuracy::Perfect) ShakeCamera(0.2f, 0.1f);
  SwitchToUpMode(clink->Accuracy, clink->StartSpeed);
}

void ReelController::EmitClinkParticles(float multi, int amount) {
  ClinkParticles->Pace = multi;
  ClinkParticles->Emit(amount);
}

void ReelController::SwitchToUpMode(ClinkAccuracy clink, float StartVelocity) {
  ClinkNotification::Show(clink, false, NewDepthCounter->GhostImage->Object().Position());
  WaitingForClink = false;
  sinkRoutine_.Stop();
  PlayerActivity::TransitionTo(GameState::Pulling);
  Start(ReelRoutine(StartVelocity));
}

// Change of speed per second. Without reeling the drag grows with the speed: at 10 it is -(10 * 2
// + 8) = -28.
float ReelController::Acceleration() const {
  constexpr float Gain = 30, Loss = 2, Friction = 8, SpeedCap = 1;
  if (!ReelInwardsFlag) return -(ReelVelocity * Loss + Friction);
  return ReelVelocity < SpeedCap ? Gain : -(ReelVelocity * Loss * 2.5f + Friction);
}

Routine ReelController::ReelRoutine(float startVelocity) {
  constexpr float MinReelVelocity = 10, MinDepth = 1, BreachDepth = 10;
  ReelVelocity = startVelocity;
  NewDepthCounter->DepthText->SetColor({0, 1, 0});
  for (auto depth = float(TargetDepth);;) {
    // The floor of 10 keeps the depth falling whatever the drag, so the loop ends: a frame of 0.02
    // seconds takes off at least 0.2.
    ReelVelocity = std::max(ReelVelocity + Acceleration() * Time::Delta(), MinReelVelocity);
    depth -= ReelVelocity * Time::Delta();
    for (const bool forHook : {true, false}) NewDepthCounter->SetDepth(forHook, depth, MinDepth, 1);
    if (depth < BreachDepth) break;
    co_await NextFrame{};
  }
  Breach();
}

}  // namespace omnira
