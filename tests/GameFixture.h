#pragma once

#include "engine/EngineFixture.h"
#include "engine/play/StandIn.h"
#include "foundation/Prelude.h"
#include "state/player/ThePlayer.h"

namespace omnira {

// The whole game on a small phone, with an empty save folder and somebody to play it. A test loads the scene
// it is about, or opens the main one:
//
//   Open("late-game");
//   Player.Tap("CastButton");
//   StayAway(3600);
//   EXPECT_EQ(Data().PowerCharges, 5);
class GameFixture : public EngineFixture {
 protected:
  GameFixture();
  ~GameFixture() override;
  // The program ends, and is started again.
  void StartAgain();
  // In place of a scene that the test is not about.
  static void LeaveEmpty(const char* scene);

  // The main scene after its first frame, with the player who was saved last or a new one.
  void Open();
  // With a player from the `ReadyStates`.
  void Open(std::string_view readyState);
  // Quits and opens again, so much later.
  void Reopen(double secondsLater = 0);
  // In the background. Ends after the first frame back.
  void StayAway(double seconds) { Player.StayAway(seconds); }

  // Nobody is on the island, earns or gives a bonus, and nobody comes by.
  static void SendAllHome();

  // The live record. A change counts at once; what the start works out from it needs a `Reopen`.
  static PlayerData& Data() { return ThePlayer::Get()->data; }

  StandIn Player{Loop()};

 private:
  void Prepare();
};

}  // namespace omnira
