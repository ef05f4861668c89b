/*
 * Starts and ends the player's love project and keeps the bar and the ready button in step with
 * it. Starting and ending both go through one helper, so the project, its progress and the saved
 * state change together.
 */
#include "pets/dormant/LoveProjectController.h"

#include "missions/lessons/LessonGates.h"
#include "pets/dormant/LoveProjectGui.h"
#include "state/player/ThePlayer.h"

namespace omnira {

namespace {

void MakeCurrent(std::optional<LoveProjectTemplate> project) {
  ThePlayer& player = *ThePlayer::Get();
  // An empty value means no project. Progress falls back to 0 either way, so none carries over.
  player.data.CurrentLoveProject = std::move(project);
  player.data.CurrentLoveProjectProgress = 0;
  player.Flush();
}

}  // namespace

void LoveProjectController::RecaclulateReadyProjects() {
  if (LessonGates::ShouldBlockLoveProjects()) ReadyProjectCount = 0;
}

void LoveProjectController::ReadyClick() {
  LoveProjectGui::Get()->DoIt();
  // Turned off before it shrinks, so that it can't be pressed again during the animation.
  ReadyButton->SetInteractable(false);
  tween::ScaleTo(&ReadyButton->Object(), 0, 0.2f).With(Ease::OutBack);
}

void LoveProjectController::StartNewProject(const LoveProjectTemplate& newProject) {
  tween::PunchScale(&LoveBar->Object(), {0.2f, 0.2f, 0.2f}, 0.3f);
  LoveBar->Init(0, newProject.CardCost);
  MakeCurrent(newProject);
  RecaclulateReadyProjects();
}

void LoveProjectController::UpdateToNoProject() {
  MakeCurrent({});
}

}  // namespace omnira
