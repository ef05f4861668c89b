#pragma once

#include "Orchestra.h"
#include "Score.h"
#include "Signal.h"

// Plays a sound from its score and makes it ready for the game: as loud as the others, without rumble, silent
// at both ends or, if it loops, without a seam.
class Studio {
 public:
  explicit Studio(const std::string& soundFont) : orchestra_(soundFont) {}
  Stereo Record(const Sound& sound);

 private:
  Stereo Play(const Layer& layer, double beat, Random& random);
  Orchestra orchestra_;
};
