#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A row of pips in one colour, lit as far as a count goes.
class NeoRanktrack final : public Component {
 public:
  Widgets<SceneObject> TrackBacks{this, "TrackBack"};
  Widgets<Image> TrackFronts{this, "TrackFront"};

  void SetAmount(int pipsLit, int totalPipsInTrack, bool animate = true);
  void SetColors(Color color);
};

}  // namespace omnira
