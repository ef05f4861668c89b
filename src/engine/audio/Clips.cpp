/*
 * Builds the list of baked sounds from their file headers on first use and answers lookups from
 * it. A sound goes by its file name without folder or extension. The samples stay on disk until
 * `Clip::Samples` reads them.
 */
#include "engine/audio/Clips.h"

#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <set>

#include "engine/audio/WavHeader.h"
#include "engine/scene/Log.h"
#include "engine/store/Folders.h"

namespace engine {
namespace {

// Accepts one exact form: it builds the header that the channels, rate and size call for and
// compares all the bytes.
std::optional<Clip> ReadHeader(const std::filesystem::path& path) {
  WavHeader header;
  std::ifstream file(path, std::ios::binary);
  if (!file.read(reinterpret_cast<char*>(&header), sizeof header)) return std::nullopt;
  // Zero channels must be refused here, as the next line divides by them.
  if (header.Channels < 1 || header.Channels > 2 || header.Rate == 0) return std::nullopt;
  // A size that isn't a whole number of frames fails the comparison: 10 bytes in stereo make 2
  // frames, which call for 8.
  const WavHeader expected(header.Channels, int(header.Rate), header.DataSize / (header.Channels * 2u));
  if (std::memcmp(&header, &expected, sizeof header) != 0) return std::nullopt;
  return Clip{path.string(), header.Channels, int(header.Rate), header.Frames()};
}

using ClipMap = std::map<std::string, Clip, std::less<>>;

ClipMap ReadAll() {
  ClipMap clips;
  // With an error code, a folder that can't be opened gives an empty list instead of an exception.
  std::error_code error;
  for (const auto& entry :
       std::filesystem::recursive_directory_iterator(Folders::Baked() + "/sound", error)) {
    if (entry.path().extension() != ".wav") continue;
    const auto clip = ReadHeader(entry.path());
    // Of two files with one name in different folders, the first one met stays.
    if (!clip || !clips.emplace(entry.path().stem().string(), *clip).second)
      Log::Error("a broken sound, or a second one of that name: " + entry.path().string());
  }
  return clips;
}

// Never changed once built, so the pointers that `Find` hands out stay good.
const ClipMap& All() {
  static const ClipMap clips = ReadAll();
  return clips;
}

}  // namespace

std::vector<std::int16_t> Clip::Samples() const {
  std::vector<std::int16_t> samples(std::size_t(Frames) * Channels);
  std::ifstream file(File, std::ios::binary);
  file.seekg(sizeof(WavHeader));
  // A file cut short yields no samples at all, not a part of them.
  if (!file.read(reinterpret_cast<char*>(samples.data()), std::streamsize(samples.size() * 2)))
    samples.clear();
  return samples;
}

const Clip* Clips::Find(std::string_view name) {
  if (const auto found = All().find(name); found != All().end()) return &found->second;
  static std::set<std::string, std::less<>> missing;
  if (missing.emplace(name).second) Log::Error("no such sound: " + std::string(name));
  return nullptr;
}

double Clips::Length(std::string_view name) {
  const Clip* clip = Find(name);
  return clip ? clip->Seconds() : 0;
}

// In alphabetical order, as the map keeps them.
std::vector<std::string> Clips::Names() {
  std::vector<std::string> names;
  for (const auto& [name, clip] : All()) names.push_back(name);
  return names;
}

}  // namespace engine
