#include "shell/juice/CountUp.h"

#include <cmath>
#include <utility>

namespace omnira {

// The label is held by reference and has to outlive the tween.
Tween CountUp(Label& label, double from, double to, float seconds, std::function<std::string(double)> text) {
  label.SetText(text(from));
  const auto show = [&label, from, to, text = std::move(text)](float progress) {
    // Only the progress is a float; the amount is interpolated in double, so large numbers keep
    // more digits.
    label.SetText(text(std::lerp(from, to, double(progress))));
  };
  return tween::ValueTo(&label, [] { return 0.f; }, show, 1.f, seconds);
}

}  // namespace omnira
