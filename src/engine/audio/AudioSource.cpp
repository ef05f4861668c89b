/*
 * Play requests are only noted down here; the late step gives each noted sound a voice or retunes
 * the one it has, then lets go of those that ended.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Mixer.h"

namespace engine {

void AudioSource::Play(double fromSecond) {
  // Replacing the whole sound also drops its voice, which silences it.
  own_ = {.Clip = Clips::Find(Clip), .FromSecond = fromSecond};
}

void AudioSource::PlayOnce(std::string_view clip, float volume) {
  if (const engine::Clip* found = Clips::Find(clip)) others_.push_back({.Clip = found, .Volume = volume});
}

void AudioSource::Stop() {
  own_ = {};
  others_.clear();
}

void AudioSource::OnLateStep() {
  if (own_.Clip) StartOrTune(own_, Loop);
  // A loop waits until there is something to hear it on.
  if (own_.Voice ? own_.Voice->Ended() : !Loop) own_ = {};
  for (Sound& sound : others_) StartOrTune(sound, false);
  // A sound that got no voice in this step is dropped, not started late.
  std::erase_if(others_, [](const Sound& sound) { return !sound.Voice || sound.Voice->Ended(); });
}

void AudioSource::StartOrTune(Sound& sound, bool loop) const {
  // The volumes multiply: a source at 0.5 and a sound at 0.5 in an unchanged group give 0.25.
  const VoiceSettings settings{volume_ * sound.Volume * Mixer::Gain(Group), Pitch, LowPassHz, loop};
  if (sound.Voice) {
    sound.Voice->Set(settings);
  } else if (SoundOutput* output = SoundOutput::Current()) {
    sound.Voice = output->Start(*sound.Clip, settings, sound.FromSecond);
  }
}

}  // namespace engine
