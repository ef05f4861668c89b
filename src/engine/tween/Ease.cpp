/*
 * Turns plain progress into eased progress. EasedIn holds one formula per family; Eased finds
 * family and direction by the position in the enum, then mirrors the In curve for Out and joins
 * two halves for InOut. Both enums must therefore list the families in the same order.
 */
#include "engine/tween/Ease.h"

#include <cmath>

#include "engine/scene/Geometry.h"

namespace engine {

namespace {

// Four parabolas that meet at 1: Rebound squared is Steepness, so the first ends at 1, and the
// second dips to 0.75 and is back at 1 when t is 2 / 2.75.
float FallingBounce(float t) {
  constexpr float Steepness = 7.5625f, Rebound = 2.75f;
  if (t < 1 / Rebound) return Steepness * t * t;
  if (t < 2 / Rebound) return Steepness * (t - 1.5f / Rebound) * (t - 1.5f / Rebound) + 0.75f;
  if (t < 2.5f / Rebound) return Steepness * (t - 2.25f / Rebound) * (t - 2.25f / Rebound) + 0.9375f;
  return Steepness * (t - 2.625f / Rebound) * (t - 2.625f / Rebound) + 0.984375f;
}

}  // namespace

float EasedIn(EaseFamily family, float t, float overshoot, float period) {
  switch (family) {
    case EaseFamily::Sine:
      return 1 - std::cos(t * Pi / 2);
    case EaseFamily::Quad:
      return t * t;
    case EaseFamily::Cubic:
      return t * t * t;
    case EaseFamily::Quart:
      return t * t * t * t;
    case EaseFamily::Quint:
      return t * t * t * t * t;
    case EaseFamily::Expo:
      return std::exp2(10 * (t - 1));
    case EaseFamily::Circ:
      return 1 - std::sqrt(1 - t * t);
    case EaseFamily::Elastic:
      // At 0 the power is still 2^-10, so the start has its own case; at 1 the sine is -1 and the
      // result 1.
      return t == 0 ? 0 : -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * Pi / period);
    case EaseFamily::Back:
      return t * t * ((overshoot + 1) * t - overshoot);
    case EaseFamily::Bounce:
      return 1 - FallingBounce(1 - t);
  }
  return t;
}

float Eased(Ease ease, float progress, float overshoot) {
  if (progress <= 0) return 0;
  if (progress >= 1) return 1;
  if (ease == Ease::Linear) return progress;
  // After Linear, each family has its In, Out and InOut.
  const int index = int(ease) - int(Ease::InSine);
  // InOutQuad comes 5 places after InSine: 5 / 3 gives 1, which is Quad, and 5 % 3 gives 2, the
  // InOut case.
  const auto family = EaseFamily(index / 3);
  constexpr float Period = 0.3f, SlowerPeriod = 0.45f, MoreOvershoot = 1.525f;
  switch (index % 3) {
    case 0:
      return EasedIn(family, progress, overshoot, Period);
    case 1:
      return 1 - EasedIn(family, 1 - progress, overshoot, Period);
    default:
      return progress < 0.5f
                 ? EasedIn(family, 2 * progress, overshoot * MoreOvershoot, SlowerPeriod) / 2
                 : 1 - EasedIn(family, 2 - 2 * progress, overshoot * MoreOvershoot, SlowerPeriod) / 2;
  }
}

}  // namespace engine
