#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/PassiveStrip.h"

namespace omnira {

// A bar that shows how far the points are on their way to one target.
class SingleLevelProgressBar final : public Component {
 public:
  Widget<PassiveStrip> PassiveProgressIndicator{this, "PassiveProgressIndicator"};
  Widget<SceneObject> SparkParticles{this, "SparkParticles"};
  Event<int> OnFilled;        // for whoever fills it to raise
  double BoostRateMod = 0.5;  // parts of the bar that a boost fills in a second

  Slider& TheMLPB() const { return Object().Get<Slider>(); }

  void Init(double CurrentTotalPoints, double targetPoints);
  void ForceSetBarProgress(double newTotalPoints);
  // Fills up to there little by little.
  void BoostAnimation(double NewPoints);
  void ForceFinishAnimation() { boost_.Complete(); }
  void GoFilled() { ForceSetBarProgress(targetPointValue_); }

 private:
  double targetPointValue_ = 1;
  Tween boost_;
};

}  // namespace omnira
