#include "Orchestra.h"

#include <algorithm>
#include <cmath>
#include <fluidsynth.h>
#include <map>
#include <stdexcept>

namespace {

constexpr int DrumBank = 128;
constexpr double LongestTailSeconds = 8;

struct Instrument {
  int Program;
  int DrumKey = 0;  // the one key that is this drum
};

const std::map<std::string, Instrument, std::less<>> instruments = {
    {"celesta", {8}},    {"glockenspiel", {9}}, {"vibraphone", {11}}, {"marimba", {12}},
    {"guitar", {24}},    {"doublebass", {32}},  {"bass", {33}},       {"pizzicato", {45}},
    {"harp", {46}},      {"strings", {48}},     {"choir", {52}},      {"brass", {61}},
    {"clarinet", {71}},  {"flute", {73}},       {"panflute", {75}},   {"ocarina", {79}},
    {"kalimba", {108}},  {"steeldrum", {114}},  {"taiko", {116}},     {"kick", {0, 36}},
    {"rim", {0, 37}},    {"clap", {0, 39}},     {"conga", {0, 63}},   {"lowconga", {0, 64}},
    {"shaker", {0, 70}},
};

struct Key {
  double Time;
  int Number, Velocity;  // 0 lets go
};

// Letting go comes first, so that a repeated key sounds again.
std::vector<Key> KeysOf(std::span<const Tone> tones, int drumKey) {
  std::vector<Key> keys;
  for (const Tone& tone : tones) {
    const int number = drumKey ? drumKey : int(std::lround(tone.Key));
    keys.push_back({tone.Start, number, std::clamp(int(std::lround(tone.Loudness * 100)), 1, 127)});
    keys.push_back({tone.Start + tone.Length, number, 0});
  }
  std::sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) {
    return a.Time != b.Time ? a.Time < b.Time : a.Velocity == 0 && b.Velocity != 0;
  });
  return keys;
}

}  // namespace

struct Orchestra::Synth {
  fluid_settings_t* Settings = new_fluid_settings();
  fluid_synth_t* Player = nullptr;
  int Font = -1;

  explicit Synth(const std::string& soundFont) {
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid_settings_setnum(Settings, "synth.sample-rate", Rate);
    fluid_settings_setnum(Settings, "synth.gain", 0.5);
    fluid_settings_setint(Settings, "synth.reverb.active", 0);
    fluid_settings_setint(Settings, "synth.chorus.active", 0);
    Player = new_fluid_synth(Settings);
    Font = fluid_synth_sfload(Player, soundFont.c_str(), 1);
  }
  Synth(const Synth&) = delete;
  Synth& operator=(const Synth&) = delete;
  ~Synth() {
    delete_fluid_synth(Player);
    delete_fluid_settings(Settings);
  }

  void PlayUntil(Stereo& sound, double time) {
    const std::size_t from = sound.Size(), to = std::size_t(time * Rate);
    if (to <= from) return;
    sound.Resize(to);
    fluid_synth_write_float(Player, int(to - from), sound.Left.data(), int(from), 1, sound.Right.data(),
                            int(from), 1);
  }
};

Orchestra::Orchestra(const std::string& soundFont) : synth_(std::make_unique<Synth>(soundFont)) {
  if (synth_->Font < 0) throw std::runtime_error("no sound font: " + soundFont);
}
Orchestra::~Orchestra() = default;

bool Orchestra::Has(const std::string& instrument) {
  return instruments.contains(instrument);
}

Stereo Orchestra::Play(const std::string& instrument, std::span<const Tone> tones, float tune) {
  const auto [program, drumKey] = instruments.at(instrument);
  fluid_synth_t* player = synth_->Player;
  fluid_synth_system_reset(player);
  fluid_synth_program_select(player, 0, unsigned(synth_->Font), drumKey ? DrumBank : 0, program);
  fluid_synth_set_gen(player, 0, GEN_FINETUNE, tune * 100);

  Stereo sound;
  std::map<int, int> fingers;  // on each key: one struck again before it was let go stays down
  for (const auto& [time, key, velocity] : KeysOf(tones, drumKey)) {
    synth_->PlayUntil(sound, time);
    if (velocity > 0) {
      ++fingers[key];
      fluid_synth_noteon(player, 0, key, velocity);
    } else if (--fingers[key] == 0) {
      fluid_synth_noteoff(player, 0, key);
    }
  }
  const double latest = double(sound.Size()) / Rate + LongestTailSeconds;
  for (double time = double(sound.Size()) / Rate;
       time < latest && fluid_synth_get_active_voice_count(player) > 0;)
    synth_->PlayUntil(sound, time += 0.1);
  return sound;
}
