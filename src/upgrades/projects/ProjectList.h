#pragma once

#include <vector>

#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "upgrades/projects/MasterPool.h"

namespace omnira {

class ProjectOptionDisplay;

// The projects in the launcher shop: those under way, then those on offer. Their tab stays locked in play.
class ProjectList final : public Component {
 public:
  std::vector<Ref<ProjectOptionDisplay>> LivePODs;

  // Lists them as they are now.
  void Fill();
  void Remove(ProjectOptionDisplay& card);
  void UpdateAffordability();

  void OnStep() override;

 private:
  ProjectOptionDisplay& AddCard();

  Widget<SceneObject> Content{this, "Content"};
  Widget<MasterPool> ProjectPool{this, "ProjectPanelParent"};
  double lastVisTick_ = 0;
};

}  // namespace omnira
