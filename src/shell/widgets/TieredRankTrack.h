#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A row of pips that begins again in the next colour once it is full, so that a short row counts far.
class TieredRankTrack final : public Component {
 public:
  Widgets<Image> TrackFronts{this, "TrackFront"};
  // Wears the colour that comes next.
  OptionalWidget<Image> TierHinterAtFive{this, "TierHinterAtFive"};

  void SetAmount(int totalPips, bool animate = true);
  static Color GetColorForTier(int activeTier);
  // How many are lit when it counts so many.
  int FigureOutPips(int absAmount) const;
};

}  // namespace omnira
