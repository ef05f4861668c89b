#pragma once

#include "columns/records/LootItemTemplate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActiveLootItem;

enum class SpecialLootItemNotificationType : int { Normal = 0, Shiny = 1, Jingles = 2, Trinket = 3 };

// Rises from a collected item with its name and what it is worth.
class LootItemNotification final : public Component {
 public:
  Widget<CanvasGroup> FadeGroup{this, "LootItemNotification"};
  Widget<Label> ItemNameMesh{this, "ItemNameMesh"};
  Widget<Label> ItemValueMesh{this, "ItemValueMesh"};
  SpecialLootItemNotificationType SpecialType{};

  void SetTo(const ActiveLootItem& item, LootItemSource source, bool sourceIgnoresBoxPrestige);
  void SetColorsForRarity(RarityClass rarity);
  // In place of the name, or behind it.
  void Say(std::string text);
  void Append(std::string_view text) { Say(ItemNameMesh->Text() + std::string(text)); }
  void Pop(float scaleBonus);

 private:
  std::string name_;  // empty where it has colours of its own
};

}  // namespace omnira
