/*
 * Moves a pet along its platform in an endless loop: plan a walk, take it in steps, make a
 * gesture, check for a bubble, rest. Each walk is planned from the room the neighbours leave, and
 * goalX_ announces where it will end, so that others can plan around it. StartWander replaces a
 * running loop, and StandStill ends it.
 */
#include <algorithm>
#include <cmath>

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "foundation/Transforms.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/island/NeoHardpoint.h"
#include "pets/island/PetAnimationBuddy.h"
#include "pets/records/PetTemplate.h"

namespace omnira {
namespace {

constexpr float MinWalkDistance = 1.2f, MaxWalkDistance = 2, MoveSpeed = 0.65f;
constexpr float MinIdleSeconds = 2.5f, MaxIdleSeconds = 4.5f;
constexpr float StepSeconds = 0.36f, StepDegrees = 10, StepHeight = 0.2f;
// Visitors come no nearer to each other, so that none hides another.
constexpr float ElbowRoom = 1.05f;

}  // namespace

void CreatureIslandActor::ResumeWander() {
  StartWander(Random::Looks().Range(0.f, 2.f));
}

void CreatureIslandActor::StartWander(float delaySeconds) {
  if (InLevelUpMode || isDancing_) return;
  if (wandering_.Running()) StandStill();
  wandering_ = Start(DoWander(delaySeconds));
}

void CreatureIslandActor::StandStill() {
  wandering_.Stop();
  // The walk is given up, so neighbours need no longer keep clear of its end.
  goalX_ = Object().Position().X;
  if (DynamicMySprite) DynamicMySprite->PlayMean();
}

Routine CreatureIslandActor::DoWander(float initialDelay) {
  co_await Seconds{initialDelay};
  // Face, Step and Gesture use the figure without a check, so no walk may begin before it exists.
  co_await Until{[this] { return bool(DynamicMySprite); }};
  while (true) {
    co_await WalkTo(PlanWalk());
    Gesture();
    CheckBubble();
    co_await Seconds{Random::Looks().Range(MinIdleSeconds, MaxIdleSeconds)};
    CheckBubble();
  }
}

// Its platform, up to where its neighbours are or are going.
CreatureIslandActor::Span CreatureIslandActor::RoomToWalk() const {
  const Span platform{HomeHardpoint->GetMinX(), HomeHardpoint->GetMaxX()};
  const float x = Object().Position().X;
  Span room = platform;
  for (const auto& [name, other] : IslandManager::Get()->LiveActors) {
    if (other == this || other->HomeHardpoint != HomeHardpoint) continue;
    // Of a neighbour's place and goal, the nearer one counts. For a pet at 0, one at 3 heading for
    // 2 sets the limit at 2 - 1.05 = 0.95.
    const float otherX = other->Object().Position().X;
    if (otherX < x)
      room.Min = std::max(room.Min, std::max(otherX, other->goalX_) + ElbowRoom);
    else
      room.Max = std::min(room.Max, std::min(otherX, other->goalX_) - ElbowRoom);
  }
  if (room.Min <= room.Max) return room;
  // Neighbours on both sides can be so close that the limits cross. Limits of 1 and 0.5 give the
  // single point 0.75, kept on the platform.
  const float between = std::clamp((room.Min + room.Max) / 2, platform.Min, platform.Max);
  return {between, between};
}

// Answers where the next walk ends. It turns round at the ends, and now and then without a reason.
float CreatureIslandActor::PlanWalk() {
  const auto [min, max] = RoomToWalk();
  const float x = Object().Position().X;
  const float way = Random::Looks().Range(MinWalkDistance, MaxWalkDistance) * wanderDirection_;
  const bool mustTurn = x + way < min || x + way > max;
  const bool mayTurn = x - way > min && x - way < max;
  // A free turn needs room for the whole walk behind it, and then happens about one time in three.
  const bool turns = mustTurn || (mayTurn && Random::Looks().Range(0, 70) % 3 == 0);
  const float target = std::clamp(turns ? x - way : x + way, min, max);
  // With nowhere to go the pet just looks the other way.
  Face(target == x ? -wanderDirection_ : std::copysign(1.f, target - x));
  return target;
}

Routine CreatureIslandActor::WalkTo(float target) {
  const float start = Object().Position().X;
  // The factor 2 halves the pace: 1.5 units give 13 steps of 0.36 seconds, about 4.7 seconds in
  // all.
  const int steps = RoundToInt(2 * std::abs(target - start) / MoveSpeed / StepSeconds);
  // A walk too short for one step is dropped, which also keeps the division below from meeting
  // zero.
  if (steps == 0) co_return;
  goalX_ = target;
  for (float walked = 0; walked < float(steps);) {
    co_await NextFrame{};
    walked = std::min(walked + Time::Delta() / StepSeconds, float(steps));
    SetLocalX(Object(), Lerp(start, target, walked / float(steps)));
    // The fraction is the progress within a step, and the whole part picks the foot. The last call
    // has fraction 0, which leaves the figure upright on the ground.
    Step(walked - std::floor(walked), int(walked) % 2 == 0 ? 1 : -1);
  }
}

// Figures look to the left unless they are mirrored.
void CreatureIslandActor::Face(float direction) {
  wanderDirection_ = direction;
  DynamicMySprite->Object().SetLocalScale({-direction, 1, 1});
}

void CreatureIslandActor::Step(float progress, float foot) {
  const bool hovers = MyTemplate->PetName == "Maglev";
  const float lift = std::sin(progress * Pi);
  SceneObject& rig = DynamicMySprite->Object();
  rig.SetLocalRotation(hovers ? 0 : foot * StepDegrees * lift);
  SetLocalY(rig, lift * StepHeight * (hovers ? 0.25f : 1));
}

void CreatureIslandActor::Gesture() {
  const int roll = Random::Looks().Range(1, 101);
  // Of a hundred rolls about 6 wave, 25 blink twice, 20 blink once and the rest do nothing.
  if (roll >= 95) return DynamicMySprite->PlayWave();
  if (roll >= 70) return DynamicMySprite->PlayDoubleBlink();
  if (roll >= 50) DynamicMySprite->PlayBlink();
}

}  // namespace omnira
