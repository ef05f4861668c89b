#pragma once

#include <memory>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "pets/care/RequirementDisplay.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

struct ActiveJob;
struct JobTemplate;

// A project in the launcher shop: on offer with the items that it takes, under way, or ready to collect.
class ProjectOptionDisplay final : public Component {
 public:
  // How long the egg takes that a lesson is about.
  static constexpr int LessonSeconds = 6;

  Widget<Label> JobTitleMesh{this, "JobTitleMesh"}, TimeMesh{this, "TimeMesh"};
  Widgets<RequirementDisplay> RequirementDisplays{this, "Requirement"};
  ButtonWidget BuildButton{this, "BuildButton", &ProjectOptionDisplay::BuildClick};
  ButtonWidget RushButton{this, "RushButton", &ProjectOptionDisplay::JobRushClick};

  // One of the two is set.
  const JobTemplate* SyncedJob = nullptr;
  std::shared_ptr<ActiveJob> WatchedJob;

  void SyncToJob(const JobTemplate& job);
  void TransitionToActiveDisplay(std::shared_ptr<ActiveJob> active);
  void LoadToActiveDisplay(std::shared_ptr<ActiveJob> j);
  void TransitionToJobReadyForCollection();
  void DoReset();

  void UpdateTimeMesh();
  void UpdateProgressBar();
  void UpdateAffordability();
  // Rushing costs nothing, whatever the button says.
  void JobRushClick();

 private:
  void BuildClick();
  void ShowRunning(std::shared_ptr<ActiveJob> job);

  Widget<Label> JobFlavourMesh{this, "JobFlavourMesh"}, Rushtext{this, "RushButton"};
  Widget<Image> JobHintIcon{this, "JobHintIcon"}, TimeIcon{this, "TimeIcon"};
  Widget<SceneObject> Requirements{this, "Requirements"};
  Widget<SingleLevelProgressBar> slpb{this, "Progress"};
  Widget<CanvasGroup> ProgressGroup{this, "Progress"}, RushGroup{this, "RushButton"};
  Widget<UniversalCurrencyDisplay> RushCostDisplay{this, "RushCostDisplay"};
  bool awaitingCollection_ = false;
};

}  // namespace omnira
