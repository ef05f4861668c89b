#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "Studio.h"
#include "engine/audio/WavHeader.h"

namespace {

// Loops have two channels; what is short and sounds often has one.
void WriteWav(const std::filesystem::path& path, const Stereo& sound, int channels) {
  std::vector<std::int16_t> samples;
  samples.reserve(sound.Size() * std::size_t(channels));
  const auto add = [&](float sample) { samples.push_back(std::int16_t(std::lround(sample * 32767))); };
  for (std::size_t i = 0; i < sound.Size(); ++i) {
    if (channels == 1) {
      add((sound.Left[i] + sound.Right[i]) / 2);
    } else {
      add(sound.Left[i]);
      add(sound.Right[i]);
    }
  }
  const engine::WavHeader header(channels, Rate, std::uint32_t(sound.Size()));
  std::ofstream file(path, std::ios::binary);
  file.write(reinterpret_cast<const char*>(&header), sizeof header);
  file.write(reinterpret_cast<const char*>(samples.data()),
             std::streamsize(samples.size() * sizeof samples[0]));
  if (!file.flush()) throw std::runtime_error("can't write " + path.string());
}

}  // namespace

// Writes each sound of the score into the folder, which it empties first.
int main(int argc, char** argv) try {
  if (argc != 4) throw std::runtime_error("usage: sound-baker SOUNDFONT SCORE FOLDER");
  const std::filesystem::path score = argv[2], folder = argv[3];
  const std::vector<Sound> sounds = ReadScore(score);
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  Studio studio(argv[1]);
  for (const Sound& sound : sounds) {
    try {
      WriteWav(folder / (sound.Name + ".wav"), studio.Record(sound), sound.Loop ? 2 : 1);
    } catch (const ScoreError& error) {
      throw ScoreError(score.string() + ": " + sound.Name + ": " + error.what());
    }
  }
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
