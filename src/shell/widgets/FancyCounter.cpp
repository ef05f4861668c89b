/*
 * Rolls a number on a label towards a target, frame by frame, in the routine Boost. The target
 * lies in boostTarget_, where SetTo and BoostTo can move it while the routine runs, so that a
 * second one never starts beside it. SetBase writes both the number and its text.
 */
#include "shell/widgets/FancyCounter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Curves.h"

namespace omnira {
namespace {

// Scales on a whole number and halfway between two.
constexpr float Swollen = 1.5f, Pulse = 1.6f;

using Roll = float (*)(float start, float end, float progress);
// The roll computes its values itself instead of leaving them to a tween, so it needs the curve
// behind each ease.
constexpr std::pair<Ease, Roll> Rolls[] = {
    {Ease::Linear, Curves::linear},       {Ease::InSine, Curves::easeInSine},
    {Ease::OutSine, Curves::easeOutSine}, {Ease::InExpo, Curves::easeInExpo},
    {Ease::OutExpo, Curves::easeOutExpo}, {Ease::InCirc, Curves::easeInCirc},
    {Ease::OutCirc, Curves::easeOutCirc}};

Roll RollOf(Ease ease) {
  const auto found = std::ranges::find(Rolls, ease, &std::pair<Ease, Roll>::first);
  if (found != std::end(Rolls)) return found->second;
  Log::Warning("Couldnt find ease on the fancycounter for ");
  return Curves::easeInSine;
}

}  // namespace

void FancyCounter::SetTo(int n) {
  if (boost_.Running()) {
    boostTarget_ = n;
  } else {
    SetBase(n);
  }
}

void FancyCounter::SetBase(int n) {
  constexpr std::array<std::string_view, 4> Units{"", "", "m", "%"};
  currentValue_ = n;
  // The display type is the index into Units: 7 as a Distance reads "7m", while Integer and Time
  // add nothing.
  mesh().SetText(std::to_string(n).append(Units.at(std::size_t(displayType))));
}

void FancyCounter::BoostTo(int n, float overTime, ColorReader rolling, ColorReader returning) {
  if (n == currentValue_) return;
  boostTarget_ = n;
  // A count that is already running takes over the new target, but keeps its own duration and
  // colours.
  if (!boost_.Running()) boost_ = Start(Boost(overTime, std::move(rolling), std::move(returning)));
}

Routine FancyCounter::Boost(float overTime, ColorReader rolling, ColorReader returning) {
  if (EnableScale) {
    Object().SetLocalScale(1);
    tween::ScaleTo(&Object(), Swollen, 0.125f).With(Ease::InSine);
    // Slightly longer than the swelling, so that this is over before the loop sets the scale
    // itself.
    co_await Seconds{0.175};
  }
  const Roll roll = RollOf(ease);
  const int start = currentValue_;
  // Read after the wait, so a target that moved during the swelling already counts.
  int target = boostTarget_;
  if (overTime == AutomaticTime) {
    // A distance of 30 takes 1.75 s; from 60 on it stays at 3 s.
    overTime = Lerp(0.5f, 3, float(std::min(std::abs(target - start), 60)) / 60);
  }
  for (float elapsed = 0; elapsed < overTime; elapsed += Time::Delta()) {
    const float exact = roll(float(start), float(target), elapsed / overTime);
    const float number = std::nearbyint(exact);
    if (EnableScale) {
      // The distance to the nearest whole number is at most 0.5, so doubling it gives 0 to 1. At
      // 7.25 the progress is 0.5, between the two sizes.
      Object().SetLocalScale(Curves::easeInOutCirc(Swollen, Pulse, 2 * std::abs(exact - number)));
    }
    if (rolling) mesh().SetColor(rolling(int(number)));
    if (int(number) != currentValue_) SetBase(int(number));
    // The exchange returns the old target and stores the new one, so this holds once for each move
    // noticed.
    if (std::exchange(target, boostTarget_) != boostTarget_) {
      Log::Info("Ticking it back a little bit");
      // From 1 s the clock goes back to 0.4 s, which leaves time to roll to the new target. The
      // start stays the same, so the number may step back.
      elapsed *= 0.4f;
    }
    co_await NextFrame{};
  }
  co_await Seconds{0.1};

  // The loop ends before progress 1, so the exact target is written here, including one that
  // arrived during the last wait.
  SetBase(boostTarget_);
  if (EnableScale) tween::ScaleTo(&Object(), 1, 0.125f).With(Ease::InSine);
  if (!rolling) co_return;
  mesh().SetColor(rolling(currentValue_));
  if (returning) tween::ColorTo(&mesh(), returning(currentValue_), 0.3f).With(Ease::OutSine);
}

}  // namespace omnira
