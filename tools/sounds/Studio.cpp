#include "Studio.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "Effects.h"
#include "Synth.h"

namespace {

constexpr float EvenLoudness = -20;
constexpr float SilentLoudness = -90;
constexpr float HighestPeak = 0.89f;
constexpr float SilenceBelow = 0.0003f;
constexpr double LastFadeSeconds = 0.01;

double BeatsOf(const Part& part) {
  double longest = 0;
  for (const Layer& layer : part.Layers) {
    double beats = layer.Set.At;
    for (const Note& note : layer.Notes) beats += note.Steps * layer.Set.Step * layer.Set.Repeat;
    longest = std::max(longest, beats);
  }
  return longest;
}

// The notes in their order, each a little off if the player is human.
std::vector<Tone> InOrder(const Layer& layer, double beat, Random& random) {
  const Settings& set = layer.Set;
  std::vector<Tone> tones;
  double time = set.At * beat;
  for (std::size_t n = 0; n < layer.Notes.size() * std::size_t(set.Repeat); ++n) {
    const Note& note = layer.Notes[n % layer.Notes.size()];
    const double length = note.Steps * set.Step * beat;
    for (std::size_t i = 0; i < note.Keys.size(); ++i) {
      const float late = set.Human > 0 ? Between(0, set.Human, random) : 0;
      const float loudness = set.Human > 0 ? Between(.8f, 1, random) : 1;
      tones.push_back({time + double(i) * set.Strum + late, set.Hold > 0 ? double(set.Hold) : length,
                       note.Keys[i], note.Loudness * loudness});
    }
    time += length;
  }
  return tones;
}

// The same notes thrown about, like coins or drops; the first one comes at once.
std::vector<Tone> Scattered(std::vector<Tone> tones, const Settings& set, double beat, Random& random) {
  std::vector<Tone> scattered;
  for (int i = 0; i < int(set.Times); ++i) {
    Tone tone = tones[random() % tones.size()];
    tone.Start = (set.At + (i == 0 ? 0 : Between(0, set.Over, random))) * beat;
    tone.Key += Between(-set.Spread, set.Spread, random);
    tone.Loudness *= Between(.3f, 1, random);
    scattered.push_back(tone);
  }
  return scattered;
}

// What rings on past the end of a loop sounds into its beginning.
void Fold(Stereo& sound, std::size_t size) {
  for (Samples* side : {&sound.Left, &sound.Right})
    for (std::size_t i = size; i < side->size(); ++i) (*side)[i % size] += (*side)[i];
  sound.Resize(size);
}

void FadeEnd(Stereo& sound) {
  const auto loud = [](float sample) { return std::abs(sample) > SilenceBelow; };
  std::size_t end = 0;
  for (const Samples* side : {&sound.Left, &sound.Right})
    end = std::max(end, std::size_t(std::find_if(side->rbegin(), side->rend(), loud).base() - side->begin()));
  sound.Resize(end);
  const std::size_t fade = std::min(end, std::size_t(LastFadeSeconds * Rate));
  for (Samples* side : {&sound.Left, &sound.Right})
    for (std::size_t i = 0; i < fade; ++i) (*side)[end - 1 - i] *= float(i) / float(fade);
}

void Amplify(Stereo& sound, float gain) {
  for (Samples* side : {&sound.Left, &sound.Right})
    for (float& sample : *side) sample *= gain;
}

// Lines and sounds are all brought to one loudness first: a level says how much one differs from the others.
void SetLevel(Stereo& sound, float level) {
  const float loudness = Loudness(sound);
  if (loudness < SilentLoudness) throw ScoreError("nothing is heard");
  Amplify(sound, FromDecibels(EvenLoudness + level - loudness));
}

void LimitPeak(Stereo& sound) {
  float peak = 0;
  for (const Samples* side : {&sound.Left, &sound.Right})
    for (const float sample : *side) peak = std::max(peak, std::abs(sample));
  if (peak > HighestPeak) Amplify(sound, HighestPeak / peak);
}

}  // namespace

Stereo Studio::Play(const Layer& layer, double beat, Random& random) {
  const Settings& set = layer.Set;
  std::vector<Tone> tones = InOrder(layer, beat, random);
  if (tones.empty()) return {};
  if (set.Times > 0) tones = Scattered(std::move(tones), set, beat, random);

  Stereo sound;
  if (Orchestra::Has(layer.Voice)) {
    sound = orchestra_.Play(layer.Voice, tones, set.Tune);
    Filter(sound.Left, set);
    Filter(sound.Right, set);
  } else {
    for (Tone& tone : tones) {
      tone.Key += set.Tune;
      const Samples samples = Synthesise(layer.Voice, tone, set, random);
      sound.Add(samples, samples, tone.Start, tone.Loudness);
    }
  }
  SetLevel(sound, set.Level);
  for (float& sample : sound.Left) sample *= std::min(1 - set.Pan, 1.0f);
  for (float& sample : sound.Right) sample *= std::min(1 + set.Pan, 1.0f);
  return sound;
}

Stereo Studio::Record(const Sound& sound) {
  const double beat = 60 / sound.Tempo;
  std::seed_seq seed(sound.Name.begin(), sound.Name.end());
  Random random(seed);

  std::map<std::string, Stereo> parts;
  std::map<std::string, double> beats;
  std::vector<std::string> form = sound.Form;
  for (const Part& part : sound.Parts) {
    Stereo& mix = parts[part.Name];
    beats[part.Name] = BeatsOf(part);
    for (const Layer& layer : part.Layers) {
      const Stereo played = Play(layer, beat, random);
      mix.Add(played.Left, played.Right, 0);
    }
    if (sound.Form.empty()) form.push_back(part.Name);
  }

  Stereo mix;
  double time = 0;
  for (const std::string& name : form) {
    if (!parts.contains(name)) throw ScoreError("no such part: \"" + name + '"');
    mix.Add(parts[name].Left, parts[name].Right, time * beat);
    time += beats[name];
  }
  AddRoom(mix, sound.Room, sound.RoomSeconds);
  RemoveRumble(mix);
  if (sound.Loop) Fold(mix, std::size_t((*sound.Loop > 0 ? *sound.Loop : time) * beat * Rate));
  SetLevel(mix, sound.Level);
  LimitPeak(mix);
  if (!sound.Loop) FadeEnd(mix);
  return mix;
}
