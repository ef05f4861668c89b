#pragma once

#include <string>

#include "Score.h"
#include "Signal.h"

// Plays one note of a voice that needs no sound font: struck wood, glass and metal, plain tones, noise, and
// the cheers of small creatures.
Samples Synthesise(const std::string& voice, const Tone& tone, const Settings& settings, Random& random);
