#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;

// An item that came out of a box and waits to be collected.
class ActiveLootItem : public Component {
 public:
  const LootItemTemplate* BaseTemplate = nullptr;
};

}  // namespace omnira
