#pragma once

#include "columns/records/StattacoDefinition.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Says what the hook has just claimed on its way.
class StattacoNotification final : public Component {
 public:
  Widget<Label> StattacoText{this, "StattacoText"};

  void Ping(const StattacoDefinition& definition);
};

}  // namespace omnira
