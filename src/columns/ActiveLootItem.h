#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActivePullable;
struct LootItemTemplate;

// An item that came out of a box and waits to be collected.
class ActiveLootItem : public Component {
 public:
  const LootItemTemplate* BaseTemplate = nullptr;
  Ref<ActivePullable> PullableParent;  // the box that it came from
};

}  // namespace omnira
