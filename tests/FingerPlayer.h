#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "cast/Caster.h"
#include "engine/scene/Random.h"
#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"

namespace omnira {

// Plays the game with a finger alone, one small thing at a time: follows what lessons point at, casts, opens
// boxes, answers letters, looks after pets, buys what it can pay for and fights for the next level. It reads
// the scene as a player sees it, and changes nothing but by pressing. The game may be left or restarted
// between any two turns.
//
//   FingerPlayer player(Loop());
//   player.PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
//
// To teach it another screen, add a line to its habits; another errand at home is a line in `PlanErrands`.
class FingerPlayer {
 public:
  explicit FingerPlayer(FrameLoop& loop, std::uint64_t seed = 1) : loop_(loop), whims_(seed) {}

  // The chance that a turn goes wrong: a tap on anything, the back key, a bad throw, an errand forgotten.
  double Carelessness = 0;
  // Called before each turn.
  std::function<void()> BetweenTurns;

  // Throws where it stands if it can't get to another cast for a long time, or runs out of casts.
  void PlayUntil(const std::function<bool()>& isDone, int mostCasts = 200);
  void Turn();

  // Between two casts.
  static bool IsHome();
  // What lies before it, in a line.
  static std::string Describe();

 private:
  bool Slips() { return whims_.Chance(Carelessness); }
  void Idle(double seconds);
  void Blunder();

  bool FollowLesson();
  void Use(SceneObject& screen);
  bool TapButton(SceneObject& below, std::string_view name, int turn);
  void TapInWorld(const SceneObject& object);

  void PlayCast();
  void RunErrand();
  void PlanErrands();
  void Throw();

  FrameLoop& loop_;
  StandIn finger_{loop_};
  Caster caster_{loop_};
  Random whims_;
  // Since the last throw: how often each habit was followed, and what is left to do at home, last first.
  std::map<std::string, int> presses_;
  std::vector<std::function<void()>> errands_;
  bool hasPlanned_ = false;
  bool letsHookPass_ = false;
  int throws_ = 0;
};

}  // namespace omnira
