/*
 * Turns one note into samples by adding up sine waves or drawing random values. A struck voice is
 * looked up first and brings its own decay, so its length follows from its material and pitch and
 * not from the length of the tone. The other voices fill the length of the tone at an even
 * strength and are then shaped by a shared envelope. Both kinds pass through the same filter at
 * the end. Random draws come from the caller's generator, so their number and order decide what
 * later notes sound like.
 */
#include "Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "Effects.h"

namespace {

constexpr float MalletSeconds = .002f;

// Keys count semitones and may be fractions, which slides and wavering rely on. Key 69 gives 440
// Hz, and key 81 gives 440 * 2^(12/12) = 880 Hz.
float Hertz(float key) {
  return 440 * std::exp2((key - 69) / 12);
}

// Something struck rings in several tones at once, each dying away in its own time.
struct Mode {
  // Ratio multiplies the frequency of the note, and Seconds is the time to fall to a thousandth of
  // Level, before Strike scales it by its ring.
  float Ratio, Level, Seconds;
};
using Material = std::vector<Mode>;

const std::map<std::string, Material, std::less<>> materials = {
    {"wood", {{1, 1, .16f}, {2.57f, .45f, .09f}, {4.95f, .2f, .05f}, {7.4f, .1f, .03f}}},
    {"box", {{1, 1, .2f}, {1.52f, .6f, .14f}, {2.27f, .4f, .1f}, {3.6f, .25f, .06f}, {5.3f, .15f, .04f}}},
    {"glass", {{1, 1, 1.1f}, {2.32f, .4f, .6f}, {4.25f, .18f, .35f}, {6.63f, .08f, .2f}}},
    {"coin", {{1, 1, .4f}, {1.47f, .6f, .34f}, {2.09f, .5f, .26f}, {2.56f, .35f, .2f}, {3.91f, .2f, .12f}}},
    {"bell",
     {{.5f, .3f, 1.8f},
      {1, 1, 1.5f},
      {1.19f, .4f, 1.1f},
      {1.5f, .25f, .9f},
      {2, .5f, .8f},
      {3.01f, .15f, .4f}}},
};

Samples Strike(const Material& material, const Tone& tone, const Settings& settings, Random& random) {
  const float hz = Hertz(tone.Key);
  // High things are small and ring shorter.
  const float ring = settings.Ring * std::pow(523 / hz, 0.35f);
  // The slowest mode sets the length of the whole sound.
  float longest = 0;
  for (const Mode& mode : material) longest = std::max(longest, mode.Seconds * ring);

  Samples samples(std::size_t(longest * Rate));
  for (const Mode& mode : material) {
    const float frequency = hz * mode.Ratio * Between(.998f, 1.002f, random);
    // Tones near half the sample rate would fold back as false lower ones. The draw above comes
    // first, so a skipped mode still uses up its random number.
    if (frequency > Rate * 0.4f) continue;
    const float step = Tau * frequency / Rate;
    // exp(-6.9) is about 0.001, spread here over the samples of the mode's ring as one factor for
    // each sample.
    const float decay = std::exp(-6.9f / (mode.Seconds * ring * Rate));
    float level = mode.Level;
    for (std::size_t i = 0; i < samples.size() && level > 1e-4f; ++i, level *= decay)
      samples[i] += level * std::sin(step * float(i));
  }
  // A soft mallet takes its time to leave.
  const std::size_t touch = std::min(samples.size(), std::size_t(Rate * MalletSeconds));
  for (std::size_t i = 0; i < touch; ++i) samples[i] *= float(i) / float(touch);
  return samples;
}

// How a held note swells and goes. With a `fade` it keeps its strength in between, and two such notes that
// cross sound like one; without, it dies away from its top to its end.
void Swell(Samples& samples, const Settings& settings) {
  const float size = float(samples.size());
  // A negative Fade means there is none.
  const bool keeps = settings.Fade >= 0;
  const float attack = std::clamp(settings.Attack * Rate, Rate * .002f, size);
  // Without a fade, the fall starts just where the rise ends: with 1000 samples and an attack of
  // 200, sample 600 has left = 400 / 800 = .5 and is scaled to .125.
  const float fade = keeps ? std::clamp(settings.Fade * Rate, 1.0f, size) : size - attack;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float done = float(i) / attack, left = (size - float(i)) / fade;
    // Quarter sines keep the summed power of two crossing notes even, as the squares of sine and
    // cosine add up to 1.
    if (done < 1) samples[i] *= keeps ? std::sin(Tau / 4 * done) : done * done;
    if (left < 1) samples[i] *= keeps ? std::sin(Tau / 4 * left) : left * left * left;
  }
}

// The strength of each overtone, the ground tone first.
using Overtones = std::vector<float>;

// The phase is summed step by step, because the pitch may slide and computing it from the time
// alone would make the wave jump. Wrapping it at Tau is harmless, since each overtone is a whole
// multiple of it.
Samples Hold(const Overtones& overtones, const Tone& tone, const Settings& settings) {
  Samples samples(std::size_t(tone.Length * Rate));
  float phase = 0;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float hz = Hertz(tone.Key + settings.Slide(float(i) / float(samples.size())));
    for (std::size_t n = 0; n < overtones.size() && hz * float(n + 1) < Rate * .4f; ++n)
      samples[i] += overtones[n] * std::sin(phase * float(n + 1));
    phase = std::fmod(phase + Tau * hz / Rate, Tau);
  }
  return samples;
}

// The strengths in "buzz" fall roughly as one over the number of the overtone, much like a
// sawtooth.
const std::map<std::string, Overtones, std::less<>> held = {
    {"tone", {1}},
    {"hum", {1, .2f, .1f, .04f}},
    {"buzz", {1, .5f, .33f, .25f, .2f, .17f, .14f, .12f, .11f, .1f, .09f, .08f}},
};

Samples Noise(const Tone& tone, Random& random) {
  Samples samples(std::size_t(tone.Length * Rate));
  for (float& sample : samples) sample = Between(-1, 1, random);
  return samples;
}

// A small throat, as its mouth shapes it: the tones that each vowel lets through, and how open it is.
struct Vowel {
  float Low, Middle, High, Openness;
};

const std::map<char, Vowel> vowels = {
    {'i', {370, 3100, 3700, .6f}}, {'e', {690, 2600, 3500, .9f}}, {'a', {1030, 1450, 3200, 1}},
    {'o', {640, 1050, 3200, .9f}}, {'u', {430, 1150, 3200, .6f}}, {'m', {300, 1000, 2400, .25f}},
};

// What the mouth does at that share of the word.
Vowel Spoken(const std::string& word, float share) {
  // With "mia" and a share of .75, place is 1.5, so the mouth is halfway from 'i' to 'a' and Low
  // is 700. The word must not be empty, and a single letter blends with itself.
  const float place = share * float(word.size() - 1);
  const Vowel& from = vowels.at(word[std::size_t(place)]);
  const Vowel& to = vowels.at(word[std::min(std::size_t(place) + 1, word.size() - 1)]);
  const float way = place - std::floor(place);
  return {std::lerp(from.Low, to.Low, way), std::lerp(from.Middle, to.Middle, way),
          std::lerp(from.High, to.High, way), std::lerp(from.Openness, to.Openness, way)};
}

// Gives 1 at the center, a half at one width away and a fifth at two.
float Passes(float hz, float center, float width) {
  const float away = (hz - center) / width;
  return 1 / (1 + away * away);
}

Samples Cheer(const Tone& tone, const Settings& settings, Random& random) {
  // Checked before any sound is made, because Spoken counts on a word with at least one letter,
  // all of them known.
  if (settings.Say.empty()) throw ScoreError("a cheer needs \"say\"");
  for (const char letter : settings.Say)
    if (!vowels.contains(letter)) throw ScoreError(std::string("nobody can say \"") + letter + '"');

  // Pitch and mouth are worked out once for this many samples, as they change slowly. The first
  // sample falls on such a step, so the overtones are filled before they are used.
  constexpr std::size_t stepSize = 64;
  std::array<float, 16> overtones;
  Samples samples(std::size_t(tone.Length * Rate));
  float hz = 0, phase = 0, waver = 0;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    if (i % stepSize == 0) {
      const float share = float(i) / float(samples.size());
      // Goes a fifth of the way to a new random target each step, so the pitch drifts smoothly and
      // stays within a quarter of a semitone. The sine below adds a regular vibrato, six times a
      // second.
      waver += .2f * (Between(-.25f, .25f, random) - waver);
      hz = Hertz(tone.Key + settings.Slide(share) + waver + .15f * std::sin(Tau * 6 * float(i) / Rate));
      const Vowel mouth = Spoken(settings.Say, share);
      for (std::size_t n = 0; n < overtones.size(); ++n) {
        const float overtone = hz * float(n + 1);
        overtones[n] = mouth.Openness / std::pow(float(n + 1), .6f) *
                       (Passes(overtone, mouth.Low, 160) + .5f * Passes(overtone, mouth.Middle, 220) +
                        .3f * Passes(overtone, mouth.High, 300));
      }
    }
    for (std::size_t n = 0; n < overtones.size(); ++n)
      samples[i] += overtones[n] * std::sin(phase * float(n + 1));
    phase = std::fmod(phase + Tau * hz / Rate, Tau);
  }
  return samples;
}

}  // namespace

Samples Synthesise(const std::string& voice, const Tone& tone, const Settings& settings, Random& random) {
  Samples samples;
  if (const auto material = materials.find(voice); material != materials.end()) {
    samples = Strike(material->second, tone, settings, random);
  } else {
    if (const auto overtones = held.find(voice); overtones != held.end())
      samples = Hold(overtones->second, tone, settings);
    else if (voice == "noise")
      samples = Noise(tone, random);
    else if (voice == "cheer")
      samples = Cheer(tone, settings, random);
    else
      throw ScoreError("no such voice: \"" + voice + '"');
    // Struck voices skip this, since their modes already die away by themselves.
    Swell(samples, settings);
  }
  Filter(samples, settings);
  return samples;
}
