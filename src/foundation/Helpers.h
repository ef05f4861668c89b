#pragma once

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <string_view>

#include "foundation/Prelude.h"

namespace omnira {
struct PlayerData;
}

// Settings of this build and small sums that several rooms share.
namespace omnira::Helpers {

inline bool IsBetaVersion = false;
// Where the back key leaves the game.
#ifdef __ANDROID__
inline bool IsAndroid = true;
#else
inline bool IsAndroid = false;
#endif

constexpr int GetNumberForLeague(std::string_view league) {
  return league == "Focus" ? 2 : 1;
}
inline constexpr std::string_view FirstLeague = "Genesis";
inline constexpr std::string_view CurrentBaseLeague = "Focus";
inline constexpr int CurrentBaseLeagueNumber = GetNumberForLeague(CurrentBaseLeague);

// What the camera of the home view shows.
inline constexpr float HomeOrthoSize = 6.4f;

// `t` is held within 0 and 1.
inline double DoubleLerp(double a, double b, float t) {
  return a + (b - a) * std::clamp(t, 0.f, 1.f);
}
// The lower bound wins where the two are crossed.
inline double DoubleClamp(double target, double lower, double upper) {
  return std::max(lower, std::min(target, upper));
}
inline bool AreTheseFloatsWholeNumbers(std::initializer_list<float> list) {
  return std::ranges::all_of(list, [](float number) { return std::trunc(number) == number; });
}

// How many Omnira cards with a "Hydra" the player owns.
int CalculateOmniraTier(const PlayerData& data);

}  // namespace omnira::Helpers
