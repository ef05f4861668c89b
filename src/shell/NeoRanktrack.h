#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// A row of pips, lit as far as a count goes.
class NeoRanktrack : public Component {
 public:
  void SetAmount(int /*pipsLit*/, int /*totalPipsInTrack*/, bool /*animate*/ = true) {
    NotBuilt("NeoRanktrack::SetAmount");
  }
  void SetColors(const Color& /*color*/) { NotBuilt("NeoRanktrack::SetColors"); }
};

}  // namespace omnira
