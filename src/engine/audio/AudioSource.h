#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/SoundOutput.h"
#include "engine/scene/Component.h"

namespace engine {

// A loudspeaker in the scene. `Play` plays its own clip, `PlayOnce` lets others sound at the same time. All
// of them follow its volume, pitch and low-pass at every moment, and end when its object is deactivated or
// gone.
//
// What is started in a frame is heard from the end of that frame on, as the source is set by then.
class AudioSource final : public Component {
 public:
  std::string Clip;
  std::string Group;  // of the `Mixer`; none bypasses it
  float Pitch = 1;
  float LowPassHz = 22000;
  bool Loop = false;

  float Volume() const { return volume_; }
  void SetVolume(float volume) { volume_ = volume; }

  // Cuts off what `Play` started before.
  void Play(double fromSecond = 0);
  void PlayOnce(std::string_view clip, float volume = 1);
  // Silences everything that sounds here.
  void Stop();

  void OnLateStep() override;
  void OnDeactivated() override { Stop(); }
  void OnDestroyed() override { Stop(); }

 private:
  struct Sound {
    const engine::Clip* Clip = nullptr;
    double FromSecond = 0;
    float Volume = 1;
    std::unique_ptr<engine::Voice> Voice = nullptr;
  };
  void StartOrTune(Sound& sound, bool loop) const;

  float volume_ = 1;
  Sound own_;
  std::vector<Sound> others_;
};

}  // namespace engine
