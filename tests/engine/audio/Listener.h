#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundOutput.h"

namespace engine {

// Hears what the game plays, for as long as it lives.
class Listener {
 public:
  struct Heard {
    std::string Name;
    VoiceSettings Settings;
    double FromSecond = 0;
    bool Sounding = true;
    bool AtItsEnd = false;  // set by a test
  };
  std::vector<Heard> Sounds;
  bool Paused = false;

  Listener() : before_(SoundOutput::Connect(std::make_unique<Output>(*this))) {}
  Listener(const Listener&) = delete;
  Listener& operator=(const Listener&) = delete;
  ~Listener() { SoundOutput::Connect(std::move(before_)); }

  // The names of what sounds now, in the order it was started.
  std::vector<std::string> Now() const {
    std::vector<std::string> names;
    for (const Heard& sound : Sounds)
      if (sound.Sounding) names.push_back(sound.Name);
    return names;
  }

 private:
  struct HeardVoice final : Voice {
    HeardVoice(Listener& listener, std::size_t index) : By(listener), Index(index) {}
    ~HeardVoice() override { By.Sounds[Index].Sounding = false; }
    void Set(const VoiceSettings& settings) override { By.Sounds[Index].Settings = settings; }
    bool Ended() const override { return By.Sounds[Index].AtItsEnd; }
    Listener& By;
    std::size_t Index;
  };

  struct Output final : SoundOutput {
    explicit Output(Listener& listener) : By(listener) {}
    std::unique_ptr<Voice> Start(const Clip& clip, const VoiceSettings& settings,
                                 double fromSecond) override {
      const std::size_t slash = clip.File.rfind('/') + 1;
      By.Sounds.push_back({clip.File.substr(slash, clip.File.rfind('.') - slash), settings, fromSecond});
      return std::make_unique<HeardVoice>(By, By.Sounds.size() - 1);
    }
    void SetPaused(bool paused) override { By.Paused = paused; }
    Listener& By;
  };

  std::unique_ptr<SoundOutput> before_;
};

}  // namespace engine
