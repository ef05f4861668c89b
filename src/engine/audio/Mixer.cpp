#include "engine/audio/Mixer.h"

#include <cmath>
#include <functional>
#include <map>
#include <string>

namespace engine {
namespace {

constexpr float SilentDecibels = -80;

std::map<std::string, float, std::less<>> decibels;

}  // namespace

void Mixer::SetDecibels(std::string_view group, float value) {
  decibels.insert_or_assign(std::string(group), value);
}

float Mixer::Decibels(std::string_view group) {
  const auto found = decibels.find(group);
  return found == decibels.end() ? 0 : found->second;
}

float Mixer::Gain(std::string_view group) {
  const float value = Decibels(group);
  return value <= SilentDecibels ? 0 : std::pow(10.0f, value / 20);
}

}  // namespace engine
