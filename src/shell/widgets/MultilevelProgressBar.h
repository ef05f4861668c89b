#pragma once

#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/PassiveStrip.h"

namespace omnira {

// A bar over one level after the other. It fills at an even pace, tells when the next level is reached, and
// may wait there until the player has confirmed it. The last level stays full.
class MultilevelProgressBar final : public Component {
 public:
  Widget<PassiveStrip> PassiveProgressIndicator{this, "PassiveProgressIndicator"};
  Widget<SceneObject> SparkParticles{this, "SparkParticles"};
  Widget<SceneObject> ReadyToWrapParitcles{this, "ReadyToWrapParitcles"};

  bool RequiresActiveLevelup = true;      // waits for `WrapGreenlit` at the end of a level
  bool ShowPassiveOnBoostOnly = false;    // the stripes
  bool FireQualityUpgradeEvents = false;  // tells by `PointsShown` how far it shows
  int UpgradeEventInterval = 10;          // frames between that
  float BoostRateMod = 0.5f;              // parts of a level that a boost fills in a second

  Event<int> LevelUpReached;  // the level that begins now
  Event<int> OnTick;          // the points, while they grow
  Event<int> PointsShown;

  bool AwaitingUserLevelUp = false;
  int CurrentBreakpointIndex = 0;
  double DisplayedTotalPointValue = 0;

  Slider& TheMLPB() const { return Object().Get<Slider>(); }

  // The points in all that end each level. A level can be forced on it: it may have been reached already, but
  // not confirmed.
  void InitWithBreakpoints(std::vector<double> LevelsToTotalPoints, double CurrentTotalPoints,
                           int forcedBreakpoint = -1);
  void ForceSetBarProgress(double newTotalPoints);
  // Fills up to there little by little, unless it waits for the player.
  void BoostAnimation(double NewPoints);
  void ForceFinishAnimation();
  // The player has confirmed the level. The bar begins the next one, and may fill up to the target at once.
  void WrapGreenlit();
  void WrapGreenlit(double wrapTarget);

  void OnStep() override;

 private:
  double LevelStart() const;
  double LevelEnd() const { return breakpointList_[CurrentBreakpointIndex]; }
  double LevelRange() const { return LevelEnd() - LevelStart(); }
  bool ReachesNextLevel(double points) const;
  void Wrap(double points);
  void WrapAll(double points);
  void AdvanceBoost();
  void EndBoost();
  void ReportExperience();

  std::vector<double> breakpointList_;
  bool boosting_ = false;
  double boostTarget_ = 0;
  double boostRate_ = 0;  // points in a second
  int framesSinceReport_ = 0;
  int lastxpReported_ = -1;
};

}  // namespace omnira
