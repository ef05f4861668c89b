#pragma once

#include "shell/screens/Screen.h"
#include "upgrades/dormant/ResearchSuperscrollController.h"

namespace omnira {

// The underworld's research board: bonuses that are bought once, for research points.
class UnderworldResearchGui final : public Screen<UnderworldResearchGui> {
 public:
  Widget<ResearchSuperscrollController> Controller{this, "ResearchList"};

  void ShowYourselfYouCoward();

  void OnStep() override;

 private:
  Widget<Label> ResearchObserver{this, "ResearchObserver"};
};

}  // namespace omnira
