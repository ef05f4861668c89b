/*
 * Fills one row of the combo batch and fits it among the others. ShowSingles and ShowCombo take
 * over a new list of items, space the icons and set the value text. ComboIdentity, which ShowCombo
 * sets, decides the rarity particles and whether the value is the combo's effect or a sum of gold.
 */
#include "columns/ComboGroupDisplay.h"

#include <algorithm>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Colors.h"
#include "foundation/NumberTexts.h"

namespace omnira {
namespace {

constexpr float ItemWidth = 74;

}  // namespace

void ComboGroupDisplay::ShowSingles(std::vector<Ref<CombinatorLootItem>> items) {
  ItemsInCombo = std::move(items);
  SpaceItems(480, -15);
  ComboValueText->SetText("<style=Gold>" + Helpers::StringFormatBigNumber(GetTemplateValue()));
}

void ComboGroupDisplay::ShowCombo(const ComboTemplate& combo, std::vector<Ref<CombinatorLootItem>> items) {
  // Compared by address: the same combo shown again gets new items and texts, but no second punch.
  const bool isNew = std::exchange(ComboIdentity, &combo) != &combo;
  ItemsInCombo = std::move(items);
  SpaceItems(180, -30);
  ComboName->SetText(combo.ComboName);
  ComboValueText->SetText(combo.GetEffectText());
  if (!isNew) return;
  ShowRarity();
  tween::PunchScale(&ItemComboDisplayParent->Object(), {0.3f, 0.3f}, 0.3f);
}

// Side by side, closer together when there are many.
void ComboGroupDisplay::SpaceItems(float width, float spacing) {
  // Cast before the subtraction, so an empty row gives -1 and skips the division below.
  const auto gaps = float(ItemsInCombo.size()) - 1;
  // Ten singles in 480: (480 - 74) / 9 - 74 is about -29, which replaces -15.
  if (gaps > 0) spacing = std::min(spacing, (width - ItemWidth) / gaps - ItemWidth);
  ItemComboDisplayParent->Object().Find<Rectangle>()->SetSize({width, 100});
  ItemComboDisplayParent->Spacing = {spacing, 0};
  for (const auto& item : ItemsInCombo) item->Object().SetParent(&ItemComboDisplayParent->Object());
  ItemComboDisplayParent->Rearrange();
}

void ComboGroupDisplay::ShowRarity() {
  constexpr float Rates[] = {0, 50, 100, 200, 400};  // particles a second
  const RarityClass rarity = ComboIdentity->ImpliedRarity();
  // A computed ImpliedRarity is clamped to 1 to 5, which fits these five rates.
  RarityParticles->Rate = Rates[int(rarity) - 1];
  RarityParticles->SetColor(Helpers::GetColorForRarity(rarity));
  RarityParticles->Object().SetActive(rarity > RarityClass::Common);
}

void ComboGroupDisplay::SetDisplayIndex(int i, int totalCount) {
  constexpr int RowsWithRoom = 4;
  constexpr float Width = 660, Height = 80;
  auto& place = *Object().Find<Rectangle>();
  if (i == 0) return place.SetAnchoredPosition({0, totalCount > 1 ? 116.0f : 84.0f});
  // Up to four rows keep the full step of 80; eight get 80 * 4 / 8 = 40.
  const float step = Height * std::min(1.0f, float(RowsWithRoom) / float(totalCount));
  const float scale = std::clamp(1 - 0.05f * float(totalCount - RowsWithRoom), 0.5f, 1.0f);
  place.SetAnchoredPosition({0, 10 - float(i - 1) * step});
  // Divided by the scale that is applied next, so the width on screen stays 660. With eight rows
  // the scale is 0.8 and the size 825 by 50.
  place.SetSize({Width / scale, step / scale});
  Object().SetLocalScale(scale);
  Items->SetLocalScale(std::min(1.0f, step / scale / ItemWidth));
}

double ComboGroupDisplay::GetTemplateValue() const {
  if (ComboIdentity) return ComboIdentity->GetEffectValue();
  double gold = 0;
  for (const auto& item : ItemsInCombo) gold += item->Template->GetSingleValue();
  return gold;
}

}  // namespace omnira
