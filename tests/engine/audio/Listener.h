/*
 * Replaces the connected sound output with one that plays nothing and records what was started.
 * Output adds a HeardSound per voice, and the voice then writes its settings and its end into that
 * entry, through a list it shares with the Listener. Destroying the Listener connects the former
 * output again, so nested Listeners must go in the reverse order of their making.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/audio/SoundOutput.h"

namespace engine {

struct HeardSound {
  std::string Name;
  VoiceSettings Settings;
  double FromSecond = 0;
  bool Sounding = true;
  bool AtItsEnd = false;  // set by a test
};

// Hears what the game plays, for as long as it lives.
class Listener {
  // Voices may outlive the listener.
  const std::shared_ptr<std::vector<HeardSound>> sounds_ = std::make_shared<std::vector<HeardSound>>();

 public:
  std::vector<HeardSound>& Sounds = *sounds_;
  bool Paused = false;

  // before_ is declared last, so the list already exists when the new output becomes reachable.
  Listener() : before_(SoundOutput::Connect(std::make_unique<Output>(*this))) {}
  Listener(const Listener&) = delete;
  Listener& operator=(const Listener&) = delete;
  ~Listener() { SoundOutput::Connect(std::move(before_)); }

  // The names of what sounds now, in the order it was started.
  std::vector<std::string> Now() const {
    std::vector<std::string> names;
    for (const HeardSound& sound : Sounds)
      if (sound.Sounding) names.push_back(sound.Name);
    return names;
  }

 private:
  struct HeardVoice final : Voice {
    // Takes the last entry as its own, so that entry must be pushed first. An index stays right
    // when the vector grows; a pointer into it would not.
    explicit HeardVoice(std::shared_ptr<std::vector<HeardSound>> sounds)
        : Sounds(std::move(sounds)), Index(Sounds->size() - 1) {}
    ~HeardVoice() override { (*Sounds)[Index].Sounding = false; }
    void Set(const VoiceSettings& settings) override { (*Sounds)[Index].Settings = settings; }
    bool Ended() const override { return (*Sounds)[Index].AtItsEnd; }
    std::shared_ptr<std::vector<HeardSound>> Sounds;
    std::size_t Index;
  };

  struct Output final : SoundOutput {
    explicit Output(Listener& listener) : By(listener) {}
    std::unique_ptr<Voice> Start(const Clip& clip, const VoiceSettings& settings,
                                 double fromSecond) override {
      // Without a slash rfind gives npos, and adding 1 wraps to 0. "sounds/KeyTry.ogg" gives start
      // 7 and length 13 - 7 = 6, hence "KeyTry".
      const std::size_t name = clip.File.rfind('/') + 1;
      By.Sounds.push_back({clip.File.substr(name, clip.File.rfind('.') - name), settings, fromSecond});
      return std::make_unique<HeardVoice>(By.sounds_);
    }
    void SetPaused(bool paused) override { By.Paused = paused; }
    Listener& By;
  };

  std::unique_ptr<SoundOutput> before_;
};

}  // namespace engine
