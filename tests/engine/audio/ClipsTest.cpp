/*
 * Decodes the clips that Clips names and measures their samples: count, loudness, offset from zero
 * and how they end. A further test sets a minimum length for one clip.
 */
#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>

#include "engine/audio/Clips.h"

namespace engine {
namespace {

// Loops have two channels and no seam; all others end in silence.
TEST(ClipsTest, AreClean) {
  ASSERT_GT(Clips::Names().size(), 100u);
  for (const std::string& name : Clips::Names()) {
    const Clip& clip = *Clips::Find(name);
    const std::vector<std::int16_t> samples = clip.Samples();
    ASSERT_EQ(samples.size(), std::size_t(clip.Frames * clip.Channels)) << name;
    const std::size_t channels = std::size_t(clip.Channels);

    std::int64_t sum = 0;
    int peak = 0, steepest = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
      sum += samples[i];
      peak = std::max(peak, std::abs(samples[i]));
      // The channels' samples alternate, so the step is measured to the same channel one frame
      // back; the first frame has no such neighbour.
      if (i >= channels) steepest = std::max(steepest, std::abs(samples[i] - samples[i - channels]));
    }
    EXPECT_GT(peak, 1000) << name;
    EXPECT_LT(peak, 32000) << name;
    EXPECT_LT(std::abs(double(sum) / double(samples.size())), 100) << name;
    // With two channels, size() - 2 is the last sample of the channel front() belongs to. Going
    // round may jump no further than the steepest step inside the clip.
    const int seam = channels == 2 ? std::abs(samples.front() - samples[samples.size() - 2]) : samples.back();
    EXPECT_LE(std::abs(seam), channels == 2 ? steepest : 3) << name;
  }
}

TEST(ClipsTest, WavesLastTwoMinutes) {
  EXPECT_GE(Clips::Length("Waves"), 120);
}

}  // namespace
}  // namespace engine
