#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActiveLootItem;
class ActivePullable;

// What is in a caught box comes out of it, and lies in a pile above it. Some boxes collect their items
// themselves.
class PullableGuts final : public Component {
 public:
  void Release() { Start(SpawnGuts()); }

 private:
  ActivePullable& Box() const;
  Routine SpawnGuts();
  void ReleaseItem(Vec3 place) const;
  static void MoveNextInto(ActiveLootItem& gut, ActivePullable& box);
  void MaybeCheerForCoffeeBeans() const;
  void MakeRoom() const;
  Routine CollectGuts();
};

}  // namespace omnira
