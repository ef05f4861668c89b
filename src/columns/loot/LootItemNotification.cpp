#include "columns/loot/LootItemNotification.h"

#include <algorithm>

#include "columns/loot/ActiveLootItem.h"
#include "columns/records/FragmentCollectionTemplate.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Constants.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/shop/ShopController.h"

namespace omnira {

void LootItemNotification::SetTo(const ActiveLootItem& item, LootItemSource source,
                                 bool sourceIgnoresBoxPrestige) {
  using enum SpecialLootItemNotificationType;
  if (!item.BaseTemplate) {
    Say(Helpers::DecorateRarity(item.FragmentTemplate ? item.FragmentTemplate->FragmentName : "A _message",
                                item.GetRarity()));
    return ItemValueMesh->Object().SetActive(false);
  }
  const LootItemTemplate& record = *item.BaseTemplate;
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  double gold = filter.AdvancedFilterSingleValue(record, source, false, sourceIgnoresBoxPrestige, -1);
  ThePlayer::Get()->RegisterMaximumDoubleStat("LIFETIME-BestSingleValue", gold);

  std::string name;
  if (item.IsShiny || SpecialType == Shiny) {
    Jukebox::Get()->Play("Vibrant_Game__Game_Touch_2");
    name = "<style=Gem><size=125%>Shiny</size></style>";
    gold *= ShopController::ShinyFactor;
  }
  if (SpecialType == Jingles) {
    Jukebox::Get()->PlayWithVariantPitch("SingleSleighbell", 0.05f);
    name = "<style=Jingles>" + record.DisplayName + "</style>";
  }
  if (SpecialType == Trinket) {
    Jukebox::Get()->Play("Vibrant_Game__Game_Touch_2");
    constexpr std::string_view Metals[] = {"Bronze", "Silver", "Gold", "Platinum"};
    name = "<style=Relic>" + std::string(Metals[item.TrinketLevel - 1]) + " " + record.DisplayName +
           " Trinket</style>";
  }
  if (name.empty()) name_ = record.DisplayName;
  ItemNameMesh->SetText(std::move(name));
  SetColorsForRarity(record.Rarity);
  ItemValueMesh->SetText(
      SpecialType == Jingles
          ? "<style=Jingle>" + PlainText(filter.SimpleFilter(FilterRequest::JingleValue, record.GoldValue))
          : "<style=Gold>" + Helpers::StringFormatBigNumber(gold));
  ItemValueMesh->Object().SetActive(record.GoldValue > 0 && SpecialType != Trinket);
}

void LootItemNotification::SetColorsForRarity(RarityClass rarity) {
  if (!name_.empty()) ItemNameMesh->SetText(Helpers::DecorateRarity(name_, rarity));
}

void LootItemNotification::Say(std::string text) {
  ItemNameMesh->SetText(std::move(text));
  StayInSight();
}

void LootItemNotification::Pop(float scaleBonus) {
  scale_ = 1.5f * scaleBonus;
  StayInSight();
  ReplaceThoseBelow();
  PopUp(Object(), 0.4f, scale_);
  tween::MoveLocalYTo(&Object(), Object().LocalPosition().Y + 50, 1.4f);
  tween::FadeTo(FadeGroup.Get(), 0, 0.3f).Delay(0.9f);
  DestroyAfter(Object(), 4);
}

// When a whole box is swept up, the names would lie in a heap in which none can be read.
void LootItemNotification::ReplaceThoseBelow() {
  constexpr Vec2 Near{300, 100};
  for (const auto& sibling : Object().Parent()->Children()) {
    const Ref<LootItemNotification> older = sibling->Find<LootItemNotification>();
    const Vec3 away = sibling->LocalPosition() - Object().LocalPosition();
    if (!older || older.Get() == this || std::abs(away.X) > Near.X || std::abs(away.Y) > Near.Y) continue;
    tween::Kill(older->FadeGroup.Get());
    older->FadeGroup->SetAlpha(0);
  }
}

// Near a side, its name is moved into the screen, and one that is longer than that is wide shrinks.
void LootItemNotification::StayInSight() {
  constexpr float Margin = 16;
  auto& frame = *Object().Find<Rectangle>();
  const Vec2 place = frame.AnchoredPosition();
  const float x = std::clamp(place.X, 100.0f, 620.0f);
  ItemNameMesh->Settle();
  const float room = (Constants::ScreenSize.X - 2 * Margin) / scale_;
  ItemNameMesh->Block.Look.Size *= room / std::max(room, ItemNameMesh->Frame().Size().X);
  ItemNameMesh->Settle();
  const float width = ItemNameMesh->Frame().Size().X * scale_;
  const float leftmost = (x - Margin) / width, rightmost = 1 - (Constants::ScreenSize.X - Margin - x) / width;
  frame.SetAnchoredPosition({x, place.Y});
  frame.SetPivot({std::max(rightmost, std::min(leftmost, 0.5f)), 0.5f});
}

}  // namespace omnira
