#pragma once

#include <deque>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

class ProjectOptionDisplay;

// Keeps the project cards that aren't shown. There are none until the first is asked for.
class MasterPool final : public Manager<MasterPool> {
 public:
  ProjectOptionDisplay& GetProjectOptionDisplay();
  void ReturnProjectOptionDisplay(ProjectOptionDisplay& ret);

 private:
  std::deque<Ref<ProjectOptionDisplay>> idle_;
};

}  // namespace omnira
