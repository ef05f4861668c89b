#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

// How a number runs from `start` to `end` while `value` goes from 0 to 1. Unlike a tween's ease, a curve goes
// on beyond that, and the exponential ones only come within a thousandth of their slow end.
namespace omnira::Curves {

template <EaseFamily Family>
float In(float start, float end, float value) {
  return start + (end - start) * EasedIn(Family, value);
}
template <EaseFamily Family>
float Out(float start, float end, float value) {
  return start + (end - start) * (1 - EasedIn(Family, 1 - value));
}
template <EaseFamily Family>
float InOut(float start, float end, float value) {
  constexpr float Overshoot = 2.5949094f;
  const float in = EasedIn(Family, value < 0.5f ? 2 * value : 2 - 2 * value, Overshoot);
  return start + (end - start) * (value < 0.5f ? in / 2 : 1 - in / 2);
}

using enum EaseFamily;
inline constexpr auto easeInSine = In<Sine>, easeOutSine = Out<Sine>, easeInOutSine = InOut<Sine>;
inline constexpr auto easeInQuad = In<Quad>, easeOutQuad = Out<Quad>, easeInOutQuad = InOut<Quad>;
inline constexpr auto easeInCubic = In<Cubic>, easeOutCubic = Out<Cubic>, easeInOutCubic = InOut<Cubic>;
inline constexpr auto easeInQuart = In<Quart>, easeOutQuart = Out<Quart>, easeInOutQuart = InOut<Quart>;
inline constexpr auto easeInQuint = In<Quint>, easeOutQuint = Out<Quint>, easeInOutQuint = InOut<Quint>;
inline constexpr auto easeInExpo = In<Expo>, easeOutExpo = Out<Expo>, easeInOutExpo = InOut<Expo>;
inline constexpr auto easeInCirc = In<Circ>, easeOutCirc = Out<Circ>, easeInOutCirc = InOut<Circ>;
inline constexpr auto easeInElastic = In<Elastic>, easeOutElastic = Out<Elastic>;
inline constexpr auto easeInOutElastic = InOut<Elastic>;
inline constexpr auto easeInBack = In<Back>, easeOutBack = Out<Back>, easeInOutBack = InOut<Back>;
inline constexpr auto easeInBounce = In<Bounce>, easeOutBounce = Out<Bounce>, easeInOutBounce = InOut<Bounce>;

// These two stay between start and end in time; the spring swings past the end and comes back.
float linear(float start, float end, float value);
float spring(float start, float end, float value);  // never in play
// Degrees, the shorter way round. The result may lie outside 0 to 360.
float clerp(float start, float end, float value);  // never in play
// Swings out from 0 and back to it.
float punch(float amplitude, float value);  // never in play

}  // namespace omnira::Curves
