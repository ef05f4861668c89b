#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActiveLootItem;
struct AugmentedPullableTemplate;
struct LootItemTemplate;
struct PetTemplate;

// A bubble that a pet blows, with an item in it. It drifts up until it is tapped.
class ItemBubble final : public Component {
 public:
  static constexpr const char* BubbleFrenzyBuffIdentifier = "Bubble Frenzy";

  Ref<Sprite> BubbleSprite;
  Ref<ActiveLootItem> ContainedItem;

  static void Spawn(const PetTemplate& spawner, Vec3 place);

  void OnStep() override;

 private:
  static const LootItemTemplate* RollItem(const AugmentedPullableTemplate& box);
  void Tappable_OnTap();
  void Hatch();
  void BankItem();
  void FadeItem();
  static void CheckBubbleFrenzy();

  float seed_ = 0;
};

}  // namespace omnira
