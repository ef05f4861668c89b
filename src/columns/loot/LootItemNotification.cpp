/*
 * Fills in and animates the small popup for a collected item. SpecialType has to be set before
 * SetTo, which picks the sound, the name style and the value by it. A plain name is kept in name_
 * and can be recoloured later; a styled one leaves name_ empty, and SetColorsForRarity then does
 * nothing. Pop starts the movement and sets the end of the object's life.
 */
#include "columns/loot/LootItemNotification.h"

#include <algorithm>

#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/LootBank.h"
#include "columns/records/FragmentCollectionTemplate.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Floating.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void LootItemNotification::SetTo(const ActiveLootItem& item, LootItemSource source,
                                 bool sourceIgnoresBoxPrestige) {
  using enum SpecialLootItemNotificationType;
  if (!item.BaseTemplate) {
    Say(Helpers::DecorateRarity(item.FragmentTemplate ? item.FragmentTemplate->FragmentName : "A _message",
                                item.GetRarity()));
    // Without an item record there is no value to show. name_ stays empty too, so a later change
    // of colours won't replace this text.
    return ItemValueMesh->Object().SetActive(false);
  }
  const LootItemTemplate& record = *item.BaseTemplate;
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  double gold = filter.AdvancedFilterSingleValue(record, source, false, sourceIgnoresBoxPrestige, -1);
  // The record takes the value before the shiny factor, so a shiny item worth 10 enters as 10
  // though its popup shows 500.
  ThePlayer::Get()->RegisterMaximumDoubleStat("LIFETIME-BestSingleValue", gold);

  std::string name;
  if (item.IsShiny || SpecialType == Shiny) {
    Jukebox::Get()->Play("Vibrant_Game__Game_Touch_2");
    name = "<style=Gem><size=125%>Shiny</size></style>";
    gold *= LootBank::ShinyFactor;
  }
  if (SpecialType == Jingles) {
    Jukebox::Get()->PlayWithVariantPitch("SingleSleighbell", 0.05f);
    name = "<style=Jingles>" + record.DisplayName + "</style>";
  }
  // These cases aren't exclusive. A later one overwrites the name of an earlier one, so a shiny
  // trinket is named as a trinket.
  if (SpecialType == Trinket) {
    Jukebox::Get()->Play("Vibrant_Game__Game_Touch_2");
    constexpr std::string_view Metals[] = {"Bronze", "Silver", "Gold", "Platinum"};
    // The level has to lie between 1 and 4, as it indexes the metals directly.
    name = "<style=Relic>" + std::string(Metals[item.TrinketLevel - 1]) + " " + record.DisplayName +
           " Trinket</style>";
  }
  // An empty name means that no special style applied. The label is then cleared for a moment, and
  // SetColorsForRarity writes the decorated name into it.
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
}

void LootItemNotification::Pop(float scaleBonus) {
  auto& frame = Object().Get<Rectangle>();
  const Vec2 place = frame.AnchoredPosition();
  // Keeps the popup away from the sides: one that would start at 40 is moved to 100.
  frame.SetAnchoredPosition({std::clamp(place.X, 100.0f, 620.0f), place.Y});
  const float scale = 1.5f * scaleBonus;
  Object().Get<Floating>().FullScale = scale;
  PopUp(Object(), 0.4f, scale);
  tween::MoveLocalYTo(&Object(), Object().LocalPosition().Y + 50, 1.4f);
  // The fade is over after 1.2 seconds, shortly before the rise ends at 1.4. The object goes only
  // after 4, so neither movement loses its target.
  tween::FadeTo(FadeGroup.Get(), 0, 0.3f).Delay(0.9f);
  DestroyAfter(Object(), 4);
}

}  // namespace omnira
