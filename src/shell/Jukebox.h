#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Plays the game's sounds and music by name.
class Jukebox : public Manager<Jukebox> {
 public:
  void Init() { NotBuilt("Jukebox::Init"); }
  void Play(std::string_view /*clip*/, float /*volume*/ = 1) { NotBuilt("Jukebox::Play"); }
  void PlayRandom(std::string_view /*group*/, float /*pitchVariance*/ = 0, float /*volume*/ = 1) {
    NotBuilt("Jukebox::PlayRandom");
  }
  // Each one soon after another sounds a little higher.
  void PlayCentralNotificationAscendant() { NotBuilt("Jukebox::PlayCentralNotificationAscendant"); }
};

}  // namespace omnira
