#pragma once

namespace engine {

// How a value runs from its start (0) to its end (1). Back eases overshoot by 1.70158.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InElastic,
  OutElastic,
  InOutElastic,
  InBack,
  OutBack,
  InOutBack,
  InBounce,
  OutBounce,
  InOutBounce
};

// `overshoot` counts for back eases only.
float Eased(Ease ease, float progress, float overshoot = 1.70158f);

enum class EaseFamily { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

// The bare curve behind the In ease of a family, which the Out and InOut ones mirror. It goes on beyond 0
// and 1.
float EasedIn(EaseFamily family, float t, float overshoot = 1.70158f, float period = 0.3f);

}  // namespace engine
