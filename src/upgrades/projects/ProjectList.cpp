/*
 * Builds the list of project cards from the job table and the player's running jobs, and keeps
 * their bars and times current.
 */
#include "upgrades/projects/ProjectList.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Time.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "upgrades/projects/ProjectOptionDisplay.h"
#include "upgrades/records/ActiveJob.h"

namespace omnira {

void ProjectList::Fill() {
  // The exchange empties LivePODs before the cards are handed out again below.
  for (const auto& card : std::exchange(LivePODs, {})) ProjectPool->ReturnProjectOptionDisplay(*card);
  const auto& jobs = Database::Get()->JobLookup;
  const auto& running = ThePlayer::Get()->GetJobsInProgress();
  // Running jobs that the job table doesn't know get no card.
  for (const auto& job : running)
    if (FindOwned(jobs, job->JobName)) AddCard().LoadToActiveDisplay(job);
  for (const auto& [name, job] : jobs)
    if (std::ranges::find(running, name, &ActiveJob::JobName) == running.end()) AddCard().SyncToJob(*job);
}

ProjectOptionDisplay& ProjectList::AddCard() {
  ProjectOptionDisplay& card = *LivePODs.emplace_back(&ProjectPool->GetProjectOptionDisplay());
  card.Object().SetParent(Content.Get());
  // Cards are reused, so the name is set anew each time.
  card.Object().Name = LivePODs.size() == 1 ? "FirstProjectPanel" : "ProjectPanel";
  return card;
}

void ProjectList::Remove(ProjectOptionDisplay& card) {
  // Don't call this from a loop over LivePODs, as erasing invalidates its iterators.
  std::erase(LivePODs, &card);
  ProjectPool->ReturnProjectOptionDisplay(card);
}

void ProjectList::UpdateAffordability() {
  for (const auto& card : LivePODs) card->UpdateAffordability();
}

void ProjectList::OnStep() {
  for (const auto& card : LivePODs) card->UpdateProgressBar();
  // Bars move at every step, the time texts only when more than a second has passed.
  if (Time::SinceSceneLoad() <= lastVisTick_ + 1) return;
  lastVisTick_ = Time::SinceSceneLoad();
  for (const auto& card : LivePODs) card->UpdateTimeMesh();
}

}  // namespace omnira
