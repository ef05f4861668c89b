#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/SingleLevelProgressBar.h"

namespace omnira {

struct LoveProjectTemplate;

// The bar of the love project that the pets work on, and the button that completes it. It comes with
// the `LoveProjectGui`.
class LoveProjectController final : public Manager<LoveProjectController> {
 public:
  int ReadyProjectCount = 0;

  void RecaclulateReadyProjects();
  void ReadyClick();
  void StartNewProject(const LoveProjectTemplate& newProject);
  void UpdateToNoProject();

 private:
  Widget<SingleLevelProgressBar> LoveBar{this, "LoveBar"};
  ButtonWidget ReadyButton{this, "ReadyButton", &LoveProjectController::ReadyClick};
};

}  // namespace omnira
