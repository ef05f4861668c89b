/*
 * Turns points into a share of the target and brings the slider there, at once or by a linear
 * tween. Both ways kill the running tween first, or it would go on writing its own values over the
 * new one.
 */
#include "shell/widgets/SingleLevelProgressBar.h"

#include <cmath>

#include "engine/scene/SceneObject.h"

namespace omnira {

void SingleLevelProgressBar::Init(double CurrentTotalPoints, double targetPoints) {
  // Has to come before the bar is set, which divides by it.
  targetPointValue_ = targetPoints;
  ForceSetBarProgress(CurrentTotalPoints);
}

void SingleLevelProgressBar::ForceSetBarProgress(double newTotalPoints) {
  boost_.Kill();
  TheMLPB().SetValue(float(newTotalPoints / targetPointValue_));
}

void SingleLevelProgressBar::BoostAnimation(double NewPoints) {
  boost_.Kill();
  Slider* slider = &TheMLPB();
  // Points past the target stop at a full bar. The time follows from the distance, so the pace is
  // even: from 0.25 to 0.75 at a rate of 0.5 takes one second.
  const auto end = float(std::min(NewPoints / targetPointValue_, 1.0));
  boost_ = tween::ValueTo(
               this, [slider] { return slider->Value(); }, [slider](float value) { slider->SetValue(value); },
               end, float(std::abs(end - slider->Value()) / BoostRateMod))
               .With(Ease::Linear);
}

}  // namespace omnira
