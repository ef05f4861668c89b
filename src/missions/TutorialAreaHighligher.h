#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The ring and the arrow that show where to tap. They are where their object is.
class TutorialAreaHighligher : public Manager<TutorialAreaHighligher> {
 public:
  void ShowArrowAndText(std::string_view /*text*/) { NotBuilt("TutorialAreaHighligher::ShowArrowAndText"); }
  void HighlightTap() { NotBuilt("TutorialAreaHighligher::HighlightTap"); }
  // Follows the target, which is then all that can be tapped.
  void TrackTargetAndDisableUIClicks(SceneObject& /*target*/) {
    NotBuilt("TutorialAreaHighligher::TrackTargetAndDisableUIClicks");
  }
  void GracefulStop() { NotBuilt("TutorialAreaHighligher::GracefulStop"); }
};

}  // namespace omnira
