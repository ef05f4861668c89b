#include "engine/sdl/Speakers.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <dlfcn.h>
#include <future>
#include <map>
#include <thread>
#include <utility>
#include <vector>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;
using namespace std::chrono_literals;

// A first sound that lies in the file cache is there within this time and starts at once.
constexpr auto PatienceForFiles = 2ms;
// Stopping a source in the middle of its sound clicks, so it is faded and only stopped after this time.
constexpr auto FadeTime = 100ms;
// The device takes no voice above full loudness, so all are turned down and the whole is turned up again.
constexpr float LoudestGain = 8;
// The device's filter knows no cutoff, only how much is left of all tones and how much of the high ones.
constexpr float LowToneHz = 150, HighToneHz = 5000;
constexpr float OpenLowPassHz = 20000;

// The opened device with its sources and the sounds it holds. Lives as long as the output or a voice of it.
class Sounder {
 public:
  Sounder(ALCdevice* device, ALCcontext* context) : device_(device), context_(context) {}
  Sounder(const Sounder&) = delete;
  Sounder& operator=(const Sounder&) = delete;
  ~Sounder() {
    for (auto& [clip, buffer] : buffers_) buffer.wait();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
  }

  ALCdevice* Device() const { return device_; }

  // Files are read beside the game. Answers buffer 0 if that fails.
  std::shared_future<ALuint> BufferOf(const Clip& clip) {
    auto& buffer = buffers_[&clip];
    if (!buffer.valid()) buffer = std::async(std::launch::async, Load, &clip).share();
    return buffer;
  }

  ALuint TakeSource() {
    StopFaded();
    ALuint source = 0;
    if (!free_.empty()) {
      source = free_.back();
      free_.pop_back();
    } else {
      alGetError();
      alGenSources(1, &source);
      if (alGetError() != AL_NO_ERROR) return 0;
      alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
      alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
    }
    return source;
  }

  void GiveBack(ALuint source) {
    alSourcef(source, AL_GAIN, 0);
    fading_.push_back({source, Clock::now() + FadeTime});
  }

 private:
  struct Fading {
    ALuint Source;
    Clock::time_point Until;
  };

  static ALuint Load(const Clip* clip) {
    const std::vector<std::int16_t> samples = clip->Samples();
    if (samples.empty()) return 0;
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, clip->Channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 ALsizei(samples.size() * sizeof samples[0]), clip->Rate);
    return buffer;
  }

  void StopFaded() {
    const auto now = Clock::now();
    std::erase_if(fading_, [&](const Fading& fading) {
      if (fading.Until > now) return false;
      alSourceStop(fading.Source);
      alSourcei(fading.Source, AL_BUFFER, 0);
      free_.push_back(fading.Source);
      return true;
    });
  }

  ALCdevice* device_;
  ALCcontext* context_;
  std::map<const Clip*, std::shared_future<ALuint>> buffers_;
  std::vector<ALuint> free_;
  std::vector<Fading> fading_;
};

class SpeakerVoice final : public Voice {
 public:
  SpeakerVoice(std::shared_ptr<Sounder> sounder, ALuint source, const Clip& clip, double fromSecond)
      : sounder_(std::move(sounder)),
        source_(source),
        buffer_(sounder_->BufferOf(clip)),
        fromSecond_(std::fmod(fromSecond, clip.Seconds())) {
    buffer_.wait_for(PatienceForFiles);
  }
  ~SpeakerVoice() override {
    sounder_->GiveBack(source_);
    if (filter_) alDeleteFilters(1, &filter_);
  }

  void Set(const VoiceSettings& settings) override {
    if (settings != settings_) Apply(settings);
    if (!started_ && buffer_.wait_for(0s) == std::future_status::ready) Begin();
  }

  bool Ended() const override {
    if (!started_) return false;
    ALint state = AL_STOPPED;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED;
  }

 private:
  void Begin() {
    started_ = true;
    alSourcei(source_, AL_BUFFER, ALint(buffer_.get()));
    alSourcef(source_, AL_SEC_OFFSET, float(fromSecond_));
    alSourcePlay(source_);
  }

  void Apply(const VoiceSettings& settings) {
    settings_ = settings;
    alSourcef(source_, AL_GAIN, std::clamp(settings.Gain / LoudestGain, 0.0f, 1.0f));
    alSourcef(source_, AL_PITCH, std::max(settings.Pitch, 0.01f));
    alSourcei(source_, AL_LOOPING, settings.Loop);
    FilterAbove(settings.LowPassHz);
  }

  void FilterAbove(float hz) {
    if (hz >= OpenLowPassHz) {
      alSourcei(source_, AL_DIRECT_FILTER, AL_FILTER_NULL);
      return;
    }
    if (!filter_) {
      alGenFilters(1, &filter_);
      alFilteri(filter_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    }
    const auto left = [hz](float tone) { return 1 / (1 + (tone / hz) * (tone / hz)); };
    const float all = hz > 0 ? left(LowToneHz) : 0;
    alFilterf(filter_, AL_LOWPASS_GAIN, all);
    alFilterf(filter_, AL_LOWPASS_GAINHF, all > 0 ? left(HighToneHz) / all : 0);
    alSourcei(source_, AL_DIRECT_FILTER, ALint(filter_));
  }

  std::shared_ptr<Sounder> sounder_;
  ALuint source_;
  ALuint filter_ = 0;
  std::shared_future<ALuint> buffer_;
  double fromSecond_;
  bool started_ = false;
  VoiceSettings settings_{.Gain = -1};
};

class Speakers final : public SoundOutput {
 public:
  explicit Speakers(std::shared_ptr<Sounder> sounder) : sounder_(std::move(sounder)) {}

  std::unique_ptr<Voice> Start(const Clip& clip, const VoiceSettings& settings, double fromSecond) override {
    const ALuint source = sounder_->TakeSource();
    if (!source) return nullptr;
    auto voice = std::make_unique<SpeakerVoice>(sounder_, source, clip, fromSecond);
    voice->Set(settings);
    return voice;
  }

  void SetPaused(bool paused) override {
    (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(sounder_->Device());
  }

 private:
  std::shared_ptr<Sounder> sounder_;
};

std::unique_ptr<SoundOutput> Connect() {
  ALCdevice* device = alcOpenDevice(nullptr);
  // Many gains at once add up beyond full loudness, and not every device turns them down unasked.
  constexpr ALCint Wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
  ALCcontext* context = device ? alcCreateContext(device, Wishes) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    return nullptr;
  }
  alListenerf(AL_GAIN, LoudestGain);
  return std::make_unique<Speakers>(std::make_shared<Sounder>(device, context));
}

void SayNothing(const char*, int, const char*, int, const char*, ...) {}

// What looks for a device tells the terminal of each that isn't there. The game may write there meanwhile.
void SearchQuietly() {
  setenv("ALSOFT_LOGLEVEL", "0", 0);
  void* const library = dlopen("libasound.so.2", RTLD_LAZY);
  void* const setHandler = library ? dlsym(library, "snd_lib_error_set_handler") : nullptr;
  if (setHandler) reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(SayNothing);
}

}  // namespace

std::future<std::unique_ptr<SoundOutput>> OpenSpeakers() {
  SearchQuietly();
  std::packaged_task<std::unique_ptr<SoundOutput>()> connect(Connect);
  auto speakers = connect.get_future();
  std::thread(std::move(connect)).detach();
  return speakers;
}

}  // namespace engine
