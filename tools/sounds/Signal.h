#pragma once

#include <cstddef>
#include <random>
#include <span>
#include <vector>

inline constexpr int Rate = 44100;
inline constexpr float Tau = 6.2831853f;

using Random = std::mt19937;
using Samples = std::vector<float>;

inline float Between(float low, float high, Random& random) {
  return std::uniform_real_distribution<float>(low, high)(random);
}

// A note as it is played: in seconds, with one key.
struct Tone {
  double Start = 0, Length = 0;
  float Key = 60, Loudness = 1;
};

struct Stereo {
  Samples Left, Right;

  std::size_t Size() const { return Left.size(); }
  void Resize(std::size_t size) {
    Left.resize(size);
    Right.resize(size);
  }
  // Mixes it in from that moment on, growing where needed.
  void Add(std::span<const float> left, std::span<const float> right, double start, float gain = 1) {
    const auto first = std::size_t(start * Rate);
    if (Size() < first + left.size()) Resize(first + left.size());
    for (std::size_t i = 0; i < left.size(); ++i) {
      Left[first + i] += left[i] * gain;
      Right[first + i] += right[i] * gain;
    }
  }
};
