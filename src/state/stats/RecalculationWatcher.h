#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// Has the passive income worked out again whenever something changed that it depends on.
class RecalculationWatcher : public Component {
 public:
  // Before the start-up, whose catch-up it has to hear.
  void OnCreated() override;

 private:
  void OnSimpleStringEvent(std::string_view event);
};

}  // namespace omnira
