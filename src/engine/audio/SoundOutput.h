#pragma once

#include <future>
#include <memory>

#include "engine/audio/Clips.h"

namespace engine {

// How a voice sounds at this moment.
struct VoiceSettings {
  float Gain = 1;
  float Pitch = 1;
  float LowPassHz = 22000;
  bool Loop = false;

  friend bool operator==(const VoiceSettings&, const VoiceSettings&) = default;
};

// One sound that is being played. Letting go of it silences it.
class Voice {
 public:
  virtual ~Voice() = default;
  virtual void Set(const VoiceSettings& settings) = 0;
  virtual bool Ended() const = 0;
};

// Where sounds are heard. Without one the game is silent.
class SoundOutput {
 public:
  virtual ~SoundOutput() = default;
  // The clip stays where it is for as long as the program runs. Answers none if no more voices can be had.
  virtual std::unique_ptr<Voice> Start(const Clip& clip, const VoiceSettings& settings,
                                       double fromSecond) = 0;
  // In the background all voices stand still; coming back they go on.
  virtual void SetPaused(bool paused) = 0;

  static SoundOutput* Current();
  static void PauseCurrent(bool paused) {
    if (SoundOutput* output = Current()) output->SetPaused(paused);
  }
  // Answers the one that was there before.
  static std::unique_ptr<SoundOutput> Connect(std::unique_ptr<SoundOutput> output);
  // The game is silent until this one is there. If it comes to none, one log line says so.
  static void ConnectLater(std::future<std::unique_ptr<SoundOutput>> output);
  static bool IsAwaited();
};

}  // namespace engine
