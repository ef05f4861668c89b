#pragma once

#include <array>
#include <cstdint>

namespace omnira {

// Draws the same numbers for the same seed on every device and for ever, so that all players get the same
// seasonal quests and hidden objects: Knuth's subtractive generator. For everything else there is `Random`.
class SeededRandom {
 public:
  explicit SeededRandom(std::int32_t seed);

  // From `minValue` up to, but without, `maxValue`. An empty range gives `minValue` and still takes a draw.
  std::int32_t Next(std::int32_t minValue, std::int32_t maxValue);

 private:
  std::int32_t Draw();
  double Sample(std::int64_t range);

  std::array<std::int32_t, 56> values_{};  // the first one is never used
  int next_ = 0, nextSubtracted_ = 21;
};

}  // namespace omnira
