#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "shell/input/GameState.h"

namespace omnira {

// What the player is doing, for whoever asks. Whoever begins something else says so here.
class PlayerActivity final : public Manager<PlayerActivity> {
 public:
  static GameState CurrentState() { return Get()->state_; }
  static void TransitionTo(GameState newState) { Get()->state_ = newState; }

  // No screen is open, every press is allowed and the hook isn't out: a screen may come by itself now.
  static bool IsFree();
  // The same at home, with nothing left to open.
  static bool IsIdle();
  // At home with nothing open or under way. A lesson may point at what is to be pressed next.
  static bool IsAtHome();
  // From the press of the cast button until the hook is home again.
  static bool IsCasting();
  static bool IsHookOut();

 private:
  GameState state_ = GameState::ViewingHome;
};

}  // namespace omnira
