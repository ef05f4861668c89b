/*
 * Makes boxes and fills them with the names of their items. A box is a component on a new scene
 * object of its own and refers to a template that it doesn't own. The methods from QuickSetX on
 * only pass their own names to NotBuilt.
 */
#include "cast/ActivePullable.h"

#include "engine/scene/SceneObject.h"
#include "foundation/Database.h"
#include "foundation/NotBuilt.h"

namespace omnira {

ActivePullable& ActivePullable::Create(const AugmentedPullableTemplate& pullableTemplate) {
  auto& box = SceneObject::Create("Pullable").Add<ActivePullable>();
  // Keeps the address and no copy, so the template has to outlive the box; never pass a temporary.
  box.PullableTemplate = &pullableTemplate;
  return box;
}

ActivePullable& ActivePullable::CreateMerchantBox() {
  // The database is used without a test for null, so it must exist before the merchant's box is
  // made.
  return Create(Database::Get()->GetPullableByName("RaraBathy"));
}

void ActivePullable::AddLootItem(std::string_view itemName) {
  // Makes a string of its own, so the caller's text may go afterwards. Names stay in the order of
  // the calls, and the same one may come twice.
  ContainedItems.emplace_back(itemName);
}

void ActivePullable::QuickSetX() {
  NotBuilt("ActivePullable::QuickSetX");
}

void ActivePullable::Spawn() {
  NotBuilt("ActivePullable::Spawn");
}

void ActivePullable::InstantSpawn() {
  NotBuilt("ActivePullable::InstantSpawn");
}

void ActivePullable::StartPeriodicFromDormant() {
  NotBuilt("ActivePullable::StartPeriodicFromDormant");
}

void ActivePullable::Tap() {
  NotBuilt("ActivePullable::Tap");
}

void ActivePullable::DoSingleHit(int) {
  NotBuilt("ActivePullable::DoSingleHit");
}

void ActivePullable::DoPostHitCalculations() {
  NotBuilt("ActivePullable::DoPostHitCalculations");
}

void ActivePullable::TakeTimeDamage(float) {
  NotBuilt("ActivePullable::TakeTimeDamage");
}

void ActivePullable::NotifyCollected(ActiveLootItem&, bool) {
  NotBuilt("ActivePullable::NotifyCollected");
}

bool ActivePullable::EligibleForCollector() const {
  return NotBuilt("ActivePullable::EligibleForCollector");
}

void ActivePullable::SplashAgain() {
  NotBuilt("ActivePullable::SplashAgain");
}

}  // namespace omnira
