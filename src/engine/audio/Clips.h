#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A sound ready to be played: 16-bit samples, the channels interleaved.
struct Clip {
  std::string File;
  int Channels = 1;
  int Rate = 44100;
  std::int64_t Frames = 0;

  double Seconds() const { return double(Frames) / Rate; }
  // Reads them from the file; good on any thread. Empty if that fails.
  std::vector<std::int16_t> Samples() const;
};

// All sounds by name, as baked from data/sound.
class Clips {
 public:
  // None where there is no such sound: one error line, the first time, and silence.
  static const Clip* Find(std::string_view name);
  // 0 where there is no such sound.
  static double Length(std::string_view name);
  static std::vector<std::string> Names();
};

}  // namespace engine
