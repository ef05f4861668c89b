#include "columns/combos/ComboGroupDisplay.h"

#include <algorithm>
#include <string>
#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Colors.h"
#include "foundation/NumberTexts.h"

namespace omnira {
namespace {

constexpr float ItemWidth = 74;

}  // namespace

void ComboGroupDisplay::YouAreSingle() {
  itemsWidth_ = 480;
  itemSpacing_ = -15;
}

void ComboGroupDisplay::TakeNew(const ComboBatch& batch) {
  ComboBatch::Items items;
  for (const ComboBatch::Single& single : batch.Singles) items.push_back(single.Item);
  SpaceItems(items);
  Value = batch.SinglesGold();
  ComboValueText->SetText("<style=Gold>" + Helpers::StringFormatBigNumber(Value));
}

void ComboGroupDisplay::TakeGroup(const ComboBatch::Made& made) {
  const bool isNew = std::exchange(ComboIdentity, made.Combo) != made.Combo;
  Value = made.Value;
  TimesText->SetText("x" + std::to_string(made.Times));
  TimesText->Object().SetActive(made.Times > 1);
  ComboName->SetText(made.Combo->ComboName);
  ComboValueText->SetText(made.Combo->GetEffectText(Value));
  if (!isNew) return;
  SpaceItems(made.Combo->CompiledContents);
  ShowRarity();
  tween::PunchScale(&ItemComboDisplayParent->Object(), {0.3f, 0.3f}, 0.3f);
}

// Side by side, closer together when there are many. Of very many only the newest are seen.
void ComboGroupDisplay::SpaceItems(std::span<const LootItemTemplate* const> items) {
  constexpr std::size_t MostSeen = 14;
  items = items.last(std::min(items.size(), MostSeen));
  SceneObject& holder = ItemComboDisplayParent->Object();
  for (; ItemsInCombo.size() > items.size(); ItemsInCombo.pop_back()) ItemsInCombo.back()->Object().Destroy();
  while (ItemsInCombo.size() < items.size())
    ItemsInCombo.emplace_back(&Layouts::Make<CombinatorLootItem>(&holder));
  for (std::size_t i = 0; i < items.size(); ++i) ItemsInCombo[i]->MyImage->SetPicture(items[i]->SpriteName);

  float spacing = itemSpacing_;
  if (items.size() > 1)
    spacing = std::min(spacing, (itemsWidth_ - ItemWidth) / float(items.size() - 1) - ItemWidth);
  holder.Get<Rectangle>().SetSize({itemsWidth_, 100});
  ItemComboDisplayParent->Spacing = {spacing, 0};
  ItemComboDisplayParent->Rearrange();
}

void ComboGroupDisplay::ShowRarity() {
  constexpr float Rates[] = {0, 50, 100, 200, 400};  // particles a second
  const RarityClass rarity = ComboIdentity->ImpliedRarity();
  RarityParticles->Rate = Rates[int(rarity) - 1];
  RarityParticles->SetColor(Helpers::GetColorForRarity(rarity));
  RarityParticles->Object().SetActive(rarity > RarityClass::Common);
}

void ComboGroupDisplay::SetDisplayIndex(int i, int totalCount) {
  constexpr int RowsWithRoom = 4, MostColumns = 3;
  constexpr float Width = 660, Height = 80, ColumnGap = 10;
  auto& place = Object().Get<Rectangle>();
  if (i == 0) return place.SetAnchoredPosition({0, totalCount > 1 ? 116.0f : 84.0f});

  // Very many stand in several columns, which have no room for names.
  const int combos = totalCount - 1;
  const int columns = std::min((combos + MostInColumn - 1) / MostInColumn, MostColumns);
  const int lines = (combos + columns - 1) / columns;
  const int column = (i - 1) / lines, line = (i - 1) % lines;
  const float width = (Width + ColumnGap) / float(columns);
  const float step = Height * std::min(1.0f, float(RowsWithRoom) / float(lines + 1));
  const float scale = std::clamp(1 - 0.05f * float(lines + 1 - RowsWithRoom), 0.5f, 1.0f);
  place.SetAnchoredPosition({(float(column) - float(columns - 1) / 2) * width, 10 - float(line) * step});
  place.SetSize({(width - ColumnGap) / scale, step / scale});
  Object().SetLocalScale(scale);
  Items->SetLocalScale(std::min(1.0f, step / scale / ItemWidth));
  ComboName->Object().SetActive(columns == 1);
  TimesText->Frame().SetAnchoredPosition({6, 20 - step / scale / 2});  // on the lower edge

  // The words shrink with the row only as far as they can be read, or as its height forces them to.
  constexpr float UsualLetters = 32, ReadableLetters = 24, ValueWidth = 170;
  const float smallest = std::min(ReadableLetters, step) / scale;
  for (Label* words : {TimesText.Get(), ComboName.Get(), ComboValueText.Get()}) {
    words->Block.Look.Size = std::max(UsualLetters, smallest);
    words->Block.Look.SmallestSize = smallest;
  }
  ComboValueText->Frame().SetSize({ValueWidth / scale, Height});
}

float ComboGroupDisplay::Bottom() const {
  const auto& place = Object().Get<Rectangle>();
  return place.AnchoredPosition().Y - place.Size().Y * Object().LocalScale().Y / 2;
}

}  // namespace omnira
