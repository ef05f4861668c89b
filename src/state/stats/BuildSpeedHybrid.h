#pragma once

// Each of these cards slows building down, but leaves only a small part of the time to be built.
namespace omnira::BuildSpeedHybrid {

inline constexpr double Speed = 0.5, TimeLeft = 0.1;
inline constexpr double EffectiveSpeed = Speed / TimeLeft;

}  // namespace omnira::BuildSpeedHybrid
