/*
 * Moves the hook and its ghost along a track whose ends are measured once, at creation, and writes
 * the hook's depth.
 */
#include "columns/dormant/InteractiveDepthCounter.h"

#include <algorithm>
#include <string>

#include "engine/tween/Tween.h"
#include "foundation/Numbers.h"
#include "foundation/Transforms.h"

namespace omnira {

void InteractiveDepthCounter::OnCreated() {
  constexpr float Margin = 50;
  FadeGroup->SetAlpha(0);
  // Measured before SetDepth first resizes the image, whose box changes with the depth.
  top_ = RotatorImage->Frame().Box().Max.Y - Margin;
  bottom_ = RotatorImage->Frame().Box().Min.Y + Margin;
}

void InteractiveDepthCounter::FadeIn() {
  tween::FadeTo(FadeGroup.Get(), 1, 0.1f);
}

void InteractiveDepthCounter::FadeAway() {
  tween::FadeTo(FadeGroup.Get(), 0, 0.1f);
}

void InteractiveDepthCounter::SetDepth(bool ForHook, float newDepth, float minDepth, float maxDepth) {
  // If both limits are equal, one of the first two cases applies, so nothing is divided by zero.
  const float part = newDepth <= minDepth   ? 0
                     : newDepth >= maxDepth ? 1
                                            : (newDepth - minDepth) / (maxDepth - minDepth);
  RotatorImage->Frame().SetSize({52, newDepth * 3 + 613.1f});
  SetLocalY((ForHook ? HookImage : GhostImage)->Object(), Lerp(top_, bottom_, part));
  if (!ForHook) return;
  std::string digits = std::to_string(std::max(RoundToInt(newDepth), 0));
  // 7 becomes 007, anything below zero 000, and 1234 stays as it is.
  if (digits.size() < 3) digits.insert(0, 3 - digits.size(), '0');
  DepthText->SetText(digits);
}

}  // namespace omnira
