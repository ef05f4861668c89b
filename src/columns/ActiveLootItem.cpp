/*
 * Creates the scene object for a loot item under the given parent and returns the component added
 * to it. The other methods only pass their own name to NotBuilt, and those with a result return
 * what it gives, converted to their type. They neither read nor change the item's fields.
 */
#include "columns/ActiveLootItem.h"

#include "engine/scene/SceneObject.h"
#include "foundation/NotBuilt.h"

namespace omnira {

ActiveLootItem& ActiveLootItem::Create(SceneObject* parent) {
  return SceneObject::Create("LootItem", parent).Add<ActiveLootItem>();
}

void ActiveLootItem::SyncToTemplate(const LootItemTemplate&, LootItemSource) {
  NotBuilt("ActiveLootItem::SyncToTemplate");
}

void ActiveLootItem::ActivateRarityParticles() {
  NotBuilt("ActiveLootItem::ActivateRarityParticles");
}

void ActiveLootItem::Tap() {
  NotBuilt("ActiveLootItem::Tap");
}

bool ActiveLootItem::AllowsAutoclick() const {
  return NotBuilt("ActiveLootItem::AllowsAutoclick");
}

RarityClass ActiveLootItem::GetRarity() const {
  return NotBuilt("ActiveLootItem::GetRarity");
}

std::string ActiveLootItem::GetTrinketName() const {
  return NotBuilt("ActiveLootItem::GetTrinketName");
}

void ActiveLootItem::DoJuice() {
  NotBuilt("ActiveLootItem::DoJuice");
}

LootItemNotification* ActiveLootItem::PopNotification(float, bool, SpecialLootItemNotificationType) {
  return NotBuilt("ActiveLootItem::PopNotification");
}

}  // namespace omnira
