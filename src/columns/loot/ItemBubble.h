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
  Ref<Sprite> BubbleSprite;
  Ref<ActiveLootItem> ContainedItem;

  static constexpr float OutBack = 1.70158f, VeryOutBack = 4;

  // None where the pet's home has nothing that fits into one.
  static ItemBubble* Spawn(const PetTemplate& spawner, Vec3 place);
  // The same, but it swells beyond its size and rises before it drifts.
  static void Blow(const PetTemplate& spawner, Vec3 place, float overshoot);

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
