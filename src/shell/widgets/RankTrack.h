#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A row that grows by a pip with each rank that there is, lit as far as the ranks that were reached.
class RankTrack final : public Component {
 public:
  Widgets<Image> TrackRenderers{this, "Pip"};

  void SetAmount(int amount, int get);
};

}  // namespace omnira
