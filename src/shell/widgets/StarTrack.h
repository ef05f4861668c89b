#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// So many stars out of a few.
class StarTrack final : public Component {
 public:
  Widgets<SceneObject> StarImages{this, "Star"};

  void SetStars(int starCount) {
    for (int i = 0; i < int(StarImages.size()); ++i) StarImages[i]->SetActive(i < starCount);
  }
};

}  // namespace omnira
