#pragma once

#include <vector>

#include "columns/CombinatorLootItem.h"
#include "columns/ComboTemplate.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// One row of the combo batch: a combo, or the items that are in none.
class ComboGroupDisplay final : public Component {
 public:
  const ComboTemplate* ComboIdentity = nullptr;  // none: the single items
  std::vector<Ref<CombinatorLootItem>> ItemsInCombo;
};

}  // namespace omnira
