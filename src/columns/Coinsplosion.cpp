/*
 * Creates a Coinsplosion on a scene object of its own at a given place; the remaining methods only
 * call NotBuilt.
 */
#include "columns/Coinsplosion.h"

#include "engine/scene/SceneObject.h"
#include "foundation/NotBuilt.h"

namespace omnira {

namespace {

Coinsplosion& CreateAt(Vec3 place) {
  SceneObject& object = SceneObject::Create("Coinsplosion");
  // The position is set first, so the component is added to an object that is already in place.
  object.SetPosition(place);
  return object.Add<Coinsplosion>();
}

}  // namespace

Coinsplosion& Coinsplosion::CreateInWorld(Vec3 place) {
  return CreateAt(place);
}

Coinsplosion& Coinsplosion::CreateOnScreen(Vec3 place) {
  return CreateAt(place);
}

void Coinsplosion::SwitchToTickets() {
  NotBuilt("Coinsplosion::SwitchToTickets");
}

void Coinsplosion::Go(int) {
  NotBuilt("Coinsplosion::Go");
}

}  // namespace omnira
