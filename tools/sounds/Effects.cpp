#include "Effects.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr std::size_t BlockSize = 32;

// A state-variable filter: one pair of states gives all three outputs and stands fast changes.
class StateFilter {
 public:
  struct Output {
    float Low, High, Band;
  };

  void Tune(float hz, float sharpness) {
    const float g = std::tan(Tau / 2 * std::clamp(hz, 10.0f, Rate * 0.45f) / Rate);
    damping_ = 1 / sharpness;
    a1_ = 1 / (1 + g * (g + damping_));
    a2_ = g * a1_;
    a3_ = g * a2_;
  }
  Output operator()(float in) {
    const float v3 = in - s2_;
    const float band = a1_ * s1_ + a2_ * v3;
    const float low = s2_ + a2_ * s1_ + a3_ * v3;
    s1_ = 2 * band - s1_;
    s2_ = 2 * low - s2_;
    return {low, in - damping_ * band - low, damping_ * band};
  }

 private:
  float damping_ = 1, a1_ = 0, a2_ = 0, a3_ = 0, s1_ = 0, s2_ = 0;
};

void Sweep(std::span<float> samples, const Glide& hz, float sharpness, float StateFilter::Output::* output) {
  StateFilter filter;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    if (i % BlockSize == 0) filter.Tune(hz(float(i) / float(samples.size())), sharpness);
    samples[i] = filter(samples[i]).*output;
  }
}

// Eight delays that feed each other, losing high tones first.
class Room {
 public:
  explicit Room(float seconds) {
    for (std::size_t i = 0; i < Delays; ++i) {
      lines_[i].resize(Lengths[i]);
      feedback_[i] = std::pow(10.0f, -3 * float(Lengths[i]) / Rate / seconds);
    }
  }

  std::pair<float, float> operator()(float left, float right) {
    std::array<float, Delays> out;
    float sum = 0;
    for (std::size_t i = 0; i < Delays; ++i) {
      muffled_[i] += Brightness * (lines_[i][places_[i]] - muffled_[i]);
      out[i] = muffled_[i] * feedback_[i];
      sum += out[i];
    }
    for (std::size_t i = 0; i < Delays; ++i) {
      lines_[i][places_[i]] = out[i] - sum * 2 / Delays + (i % 2 ? right : left);
      places_[i] = (places_[i] + 1) % lines_[i].size();
    }
    return {out[0] - out[2] + out[4] - out[6], out[1] - out[3] + out[5] - out[7]};
  }

 private:
  static constexpr std::size_t Delays = 8;
  static constexpr std::array<std::size_t, Delays> Lengths = {1309, 1637, 1811, 1931, 2357, 2647, 2963, 3251};
  static constexpr float Brightness = 0.45f;

  std::array<Samples, Delays> lines_;
  std::array<std::size_t, Delays> places_{};
  std::array<float, Delays> feedback_{}, muffled_{};
};

// Brings tones to the weight they have for the ear: a little more from 1500 hertz up, less below 100.
Samples Heard(const Samples& samples) {
  StateFilter shelf, bass;
  shelf.Tune(1500, 0.7f);
  bass.Tune(60, 0.6f);
  Samples heard(samples.size());
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float high = shelf(samples[i]).High;
    heard[i] = bass(samples[i] + 0.58f * high).High;
  }
  return heard;
}

}  // namespace

float FromDecibels(float decibels) {
  return std::pow(10.0f, decibels / 20);
}

void Filter(std::span<float> samples, const Settings& settings) {
  if (settings.Low > 0) Sweep(samples, settings.Low, settings.Sharp, &StateFilter::Output::Low);
  if (settings.High > 0) Sweep(samples, settings.High, settings.Sharp, &StateFilter::Output::High);
  if (settings.Band > 0) Sweep(samples, settings.Band, settings.Sharp, &StateFilter::Output::Band);
}

void AddRoom(Stereo& sound, float amount, float seconds) {
  if (amount <= 0) return;
  Room room(seconds);
  sound.Resize(sound.Size() + std::size_t(seconds * Rate));
  for (std::size_t i = 0; i < sound.Size(); ++i) {
    const auto [left, right] = room(sound.Left[i], sound.Right[i]);
    sound.Left[i] += amount * left;
    sound.Right[i] += amount * right;
  }
}

void RemoveRumble(Stereo& sound) {
  for (Samples* side : {&sound.Left, &sound.Right}) Sweep(*side, 35, 0.7f, &StateFilter::Output::High);
}

float Loudness(const Stereo& sound) {
  const Samples left = Heard(sound.Left), right = Heard(sound.Right);
  constexpr std::size_t window = Rate / 5;
  double power = 0, loudest = 1e-12;
  for (std::size_t i = 0; i < left.size(); ++i) {
    power += left[i] * left[i] + right[i] * right[i];
    if (i >= window) power -= left[i - window] * left[i - window] + right[i - window] * right[i - window];
    loudest = std::max(loudest, power);
  }
  return float(10 * std::log10(loudest / 2 / window));
}
