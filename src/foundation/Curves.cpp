/*
 * Computes the curves that aren't built from an ease family; linear and spring clamp their
 * progress, while clerp and punch take it as it comes.
 */
#include "foundation/Curves.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Geometry.h"

namespace omnira::Curves {

float linear(float start, float end, float value) {
  return Lerp(start, end, std::clamp(value, 0.f, 1.f));
}

float spring(float start, float end, float value) {
  const float t = std::clamp(value, 0.f, 1.f), left = 1 - t;
  const float swing = std::sin(Pi * t * (0.2f + 2.5f * t * t * t)) * std::pow(left, 2.2f);
  return start + (end - start) * (t + swing) * (1 + 1.2f * left);
}

float clerp(float start, float end, float value) {
  float turn = end - start;
  // From 350 to 10 the turn is -340, which becomes 20, so halfway gives 360.
  if (turn < -180) turn += 360;
  if (turn > 180) turn -= 360;
  return start + turn * value;
}

float punch(float amplitude, float value) {
  // The formula alone would still leave nearly a thousandth of the amplitude at 1, so the end is
  // set to rest exactly.
  if (value == 0 || value == 1) return 0;
  constexpr float Period = 0.3f;
  return amplitude * std::exp2(-10 * value) * std::sin(value * 2 * Pi / Period);
}

}  // namespace omnira::Curves
