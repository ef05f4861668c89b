/*
 * Shows a running total of points as a bar that fills once per level. BoostAnimation sets a
 * target, OnStep moves the bar towards it, and Wrap changes the level. If a level-up needs the
 * player, Wrap stops the movement and waits until WrapGreenlit goes on. CurrentBreakpointIndex and
 * DisplayedTotalPointValue hold the state that all of them share.
 */
#include "shell/widgets/MultilevelProgressBar.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "foundation/Texts.h"

namespace omnira {

void MultilevelProgressBar::InitWithBreakpoints(std::vector<double> LevelsToTotalPoints,
                                                double CurrentTotalPoints, int forcedBreakpoint) {
  breakpointList_ = std::move(LevelsToTotalPoints);
  PassiveProgressIndicator->scrollRate = -0.2f;
  if (boosting_) EndBoost();
  AwaitingUserLevelUp = false;
  ReadyToWrapParitcles->SetActive(false);
  SparkParticles->SetActive(false);

  const int last = int(breakpointList_.size()) - 1;
  // The list must be in ascending order. With 10, 30 and 60, 30 points give index 1 and 31 give
  // index 2; beyond 60 the limit below keeps the last one.
  const auto reached = std::ranges::lower_bound(breakpointList_, CurrentTotalPoints);
  CurrentBreakpointIndex =
      std::min(forcedBreakpoint == -1 ? int(reached - breakpointList_.begin()) : forcedBreakpoint, last);
  // A forced level may lie behind the points. Then the bar starts with the level-up that is still
  // due.
  if (forcedBreakpoint != -1 && CurrentBreakpointIndex < last && CurrentTotalPoints >= LevelEnd()) {
    return Wrap(CurrentTotalPoints);
  }
  ForceSetBarProgress(CurrentTotalPoints);
  DisplayedTotalPointValue = std::nearbyint(CurrentTotalPoints);
  SparkParticles->SetActive(true);
}

void MultilevelProgressBar::ForceSetBarProgress(double newTotalPoints) {
  DisplayedTotalPointValue = newTotalPoints;
  // With a level start of 10 and a range of 20, 25 points fill 0.75 of the bar.
  TheMLPB().SetValue(float((newTotalPoints - LevelStart()) / LevelRange()));
}

void MultilevelProgressBar::BoostAnimation(double NewPoints) {
  // The new target isn't kept while the player is awaited, so it has to be given again, as
  // WrapGreenlit with a target does.
  if (AwaitingUserLevelUp) return;
  boostTarget_ = NewPoints;
  boostRate_ = LevelRange() * BoostRateMod;
  if (boosting_) return;

  constexpr double TooLittleToSee = 0.02;  // of a level
  // In a level of 200 points, a difference below 4 is shown at once, without an animation.
  if (std::abs(NewPoints - DisplayedTotalPointValue) < LevelRange() * TooLittleToSee) {
    ForceSetBarProgress(NewPoints);
    OnTick(int(NewPoints));
    return WrapAll(NewPoints);
  }
  boosting_ = true;
  if (ShowPassiveOnBoostOnly) PassiveProgressIndicator->Appear();
}

void MultilevelProgressBar::ForceFinishAnimation() {
  if (!boosting_) return;
  // Ended first, so that the wraps below find no boost running. They may still stop at a level
  // that waits for the player.
  EndBoost();
  ForceSetBarProgress(boostTarget_);
  WrapAll(boostTarget_);
}

void MultilevelProgressBar::WrapGreenlit() {
  // Without a level-up waiting this does nothing, so a second call can't skip a level.
  if (!std::exchange(AwaitingUserLevelUp, false)) return;
  ReadyToWrapParitcles->SetActive(false);
  ++CurrentBreakpointIndex;
  ForceSetBarProgress(DisplayedTotalPointValue);
}

void MultilevelProgressBar::WrapGreenlit(double wrapTarget) {
  WrapGreenlit();
  Log::Info("currently at " + PlainText(DisplayedTotalPointValue) + " target req to " +
            PlainText(wrapTarget));
  BoostAnimation(wrapTarget);
}

void MultilevelProgressBar::OnStep() {
  if (boosting_) AdvanceBoost();
  if (FireQualityUpgradeEvents) ReportExperience();
}

double MultilevelProgressBar::LevelStart() const {
  return CurrentBreakpointIndex > 0 ? breakpointList_[CurrentBreakpointIndex - 1] : 0;
}

bool MultilevelProgressBar::ReachesNextLevel(double points) const {
  // The last level is never left. Only whole points count: with an end at 30, 30.9 isn't enough
  // but 31 is.
  return CurrentBreakpointIndex + 1 < int(breakpointList_.size()) && std::floor(points) > LevelEnd();
}

void MultilevelProgressBar::Wrap(double points) {
  if (!RequiresActiveLevelup) {
    // Listeners get the number of the new level either way, but here the index has already moved,
    // while below it moves in WrapGreenlit.
    LevelUpReached(++CurrentBreakpointIndex);
    return ForceSetBarProgress(points);
  }
  boosting_ = false;
  AwaitingUserLevelUp = true;
  PassiveProgressIndicator->Object().SetActive(false);
  SparkParticles->SetActive(false);
  ReadyToWrapParitcles->SetActive(true);
  ForceSetBarProgress(LevelEnd() - 0.1);  // not quite full yet
  LevelUpReached(CurrentBreakpointIndex + 1);
}

// Each Wrap either raises the index or starts waiting, so the loop comes to an end.
void MultilevelProgressBar::WrapAll(double points) {
  while (!AwaitingUserLevelUp && ReachesNextLevel(points)) Wrap(points);
}

// At most one level a frame, so that each is seen. The pace stays that of the first one.
void MultilevelProgressBar::AdvanceBoost() {
  // The minimum keeps the bar from running past the target. A target below the shown points is
  // taken in a single step.
  const double points = std::min(boostTarget_, DisplayedTotalPointValue + boostRate_ * Time::Delta());
  if (ReachesNextLevel(points)) Wrap(points);
  // A wrap that waits for the player has ended the boost, and the bar must stay just short of
  // full.
  if (!boosting_) return;
  ForceSetBarProgress(points);
  // The target may be reached while further levels are still due; the boost then lasts for another
  // frame.
  if (points >= boostTarget_ && !ReachesNextLevel(points)) EndBoost();
  OnTick(int(points));
}

void MultilevelProgressBar::EndBoost() {
  boosting_ = false;
  if (ShowPassiveOnBoostOnly) PassiveProgressIndicator->Disappear();
}

void MultilevelProgressBar::ReportExperience() {
  if (++framesSinceReport_ < UpgradeEventInterval) return;
  framesSinceReport_ = 0;
  const int points = int(DisplayedTotalPointValue);
  // Fractions are dropped, so nothing is reported until the whole number differs from the last
  // one.
  if (std::exchange(lastxpReported_, points) != points) PointsShown(points);
}

}  // namespace omnira
