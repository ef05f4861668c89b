#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The launcher's level as a row of stars. After five of them it begins again with a finer star.
class CastQualityIndicator final : public Component {
 public:
  Widgets<Image> Store{this, "Star"};

  void SetQuality(int quality);
};

}  // namespace omnira
