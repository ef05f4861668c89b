/*
 * Keeps the decibels set for each group and turns them into a factor for the volume.
 */
#include "engine/audio/Mixer.h"

#include <cmath>
#include <functional>
#include <map>
#include <string>

namespace engine {
namespace {

std::map<std::string, float, std::less<>> decibels;

}  // namespace

void Mixer::SetDecibels(std::string_view group, float value) {
  decibels.insert_or_assign(std::string(group), value);
}

float Mixer::Gain(std::string_view group) {
  const auto found = decibels.find(group);
  if (found == decibels.end()) return 1;
  // Every 20 decibels are a factor of ten: -18 gives 1, 2 gives 10 and -38 gives 0.1.
  return found->second <= SilentDecibels ? 0 : std::pow(10.0f, (found->second - UnchangedDecibels) / 20);
}

void Mixer::Reset() {
  decibels.clear();
}

}  // namespace engine
