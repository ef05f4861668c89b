#pragma once

#include <cstdint>

namespace engine {

// The one form of sound file that is baked and played: this, then 16-bit samples, the channels interleaved.
struct WavHeader {
  char Riff[4] = {'R', 'I', 'F', 'F'};
  std::uint32_t RiffSize = 0;
  char WaveFormat[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
  std::uint32_t FormatSize = 16;
  std::uint16_t Format = 1, Channels = 0;
  std::uint32_t Rate = 0, BytesPerSecond = 0;
  std::uint16_t BytesPerFrame = 0, Bits = 16;
  char Data[4] = {'d', 'a', 't', 'a'};
  std::uint32_t DataSize = 0;

  WavHeader() = default;
  WavHeader(int channels, int rate, std::uint32_t frames)
      : RiffSize(36 + frames * std::uint32_t(channels) * 2),
        Channels(std::uint16_t(channels)),
        Rate(std::uint32_t(rate)),
        BytesPerSecond(Rate * Channels * 2),
        BytesPerFrame(std::uint16_t(Channels * 2)),
        DataSize(frames * BytesPerFrame) {}

  std::uint32_t Frames() const { return DataSize / BytesPerFrame; }
};
static_assert(sizeof(WavHeader) == 44);

}  // namespace engine
