#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "missions/TutorialBase.h"

namespace omnira {

// The window that explains, page by page.
class TutorialUI : public Manager<TutorialUI> {
 public:
  // Exclusive: until it is pressed, nothing but the continue button can be.
  void ShowFreshMessage(const TutorialBase& /*message*/, bool /*autoTutorialExclusive*/) {
    NotBuilt("TutorialUI::ShowFreshMessage");
  }
};

}  // namespace omnira
