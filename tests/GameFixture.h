#pragma once

#include "engine/EngineFixture.h"
#include "engine/play/StandIn.h"
#include "foundation/Prelude.h"

namespace omnira {

// The whole game on a small phone, with an empty save folder and somebody to play it. A test loads the scene
// it is about.
class GameFixture : public EngineFixture {
 protected:
  GameFixture();
  ~GameFixture() override;
  // The program ends, and is started again.
  void StartAgain();
  // In place of a scene that the test is not about.
  static void LeaveEmpty(const char* scene);

  StandIn Player{Loop()};

 private:
  void Prepare();
};

}  // namespace omnira
