#pragma once

#include <memory>
#include <span>
#include <string>

#include "Signal.h"

// The instruments of a General MIDI sound font.
class Orchestra {
 public:
  explicit Orchestra(const std::string& soundFont);
  ~Orchestra();

  static bool Has(const std::string& instrument);
  // Plays the tones until the last one has faded away. `tune` moves drums, too, by semitones.
  Stereo Play(const std::string& instrument, std::span<const Tone> tones, float tune);

 private:
  struct Synth;
  std::unique_ptr<Synth> synth_;
};
