#pragma once

#include <memory>

#include "columns/WaiterDefinition.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// One icon of the row of waiters.
class WaiterDisplay final : public Component {
 public:
  std::shared_ptr<WaiterDefinition> SyncedDef;
};

}  // namespace omnira
