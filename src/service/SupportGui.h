#pragma once

#include "engine/scene/Component.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The hidden screen that helps players whose progress is lost.
class SupportGui : public Component {
 public:
  void ShowYourselfYouCoward() { NotBuilt("SupportGui::ShowYourselfYouCoward"); }
};

}  // namespace omnira
