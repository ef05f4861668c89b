/*
 * Turns a project under way into its reward: the job leaves the player's list, a visible timed
 * buff named after the project is registered, and an attractor schedule is requested for it.
 */
#include "upgrades/projects/ProjectRules.h"

#include "foundation/NumberTexts.h"
#include "missions/lessons/LessonGates.h"
#include "session/clock/TimedEventController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira::ProjectRules {

bool Collect(const std::shared_ptr<ActiveJob>& job) {
  // The erase doubles as the guard against paying twice: it matches the shared pointer itself, not
  // the job's name, so a second call for the same job removes nothing and returns before any buff
  // is registered. TimeRemaining is not looked at, so the caller decides when a job is done.
  if (std::erase(ThePlayer::Get()->GetJobsInProgress(), job) == 0) return false;
  const JobTemplate& project = job->GetTemplate();
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = project.JobFriendlyName,
                                          .BuffSpriteName = project.HintSprite,
                                          .BuffIdentifier = project.JobFriendlyName,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 30 * Helpers::OneMinute,
                                          .FilterTag = "AttractorActive-" + project.JobFriendlyName,
                                          .FilterValue = 1});
  TimedEventController::Get()->CreateAttractorSchedule(*job,
                                                       LessonGates::ShouldGoStraightToProjectPanelToHatch());
  return true;
}

}  // namespace omnira::ProjectRules
