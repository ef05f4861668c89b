/*
 * Fills one row of the combo panel and fits it to the room there is. A Take method stores the
 * value and the words and, for singles and combos, sets out the item pictures through SpaceItems.
 * SetDisplayIndex then places and scales the row and has ArrangeWords write the name, so it has to
 * follow each Take for a new count to be seen. YouAreSingle comes before TakeNew, which already
 * uses the widths it sets.
 */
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

// In the row's own units, before its scale.
constexpr float ItemWidth = 74, Height = 80;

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
  // A row that keeps its combo only gets a new value and count. Pictures, particles and the punch
  // wait for another combo, so a repeated update doesn't make the row jump.
  const bool isNew = std::exchange(ComboIdentity, made.Combo) != made.Combo;
  Value = made.Value;
  name_ = made.Combo->ComboName;
  count_ = made.Times > 1 ? "x" + std::to_string(made.Times) : "";
  ComboValueText->SetText(made.Combo->GetEffectText(Value));
  if (!isNew) return;
  SpaceItems(made.Combo->CompiledContents);
  ShowRarity();
  tween::PunchScale(&ItemComboDisplayParent->Object(), {0.3f, 0.3f}, 0.3f);
}

void ComboGroupDisplay::TakeRest(std::span<const ComboBatch::Made> rest) {
  int times = 0;
  for (const ComboBatch::Made& each : rest) {
    times += each.Times;
    // Adds to what Value holds, so this expects a fresh row, where it is 0. The rest mustn't be
    // empty either, as its first combo words the sum.
    Value += each.Value;
  }
  count_ = std::to_string(times) + " more";
  ComboValueText->SetText(rest.front().Combo->GetEffectText(Value));
}

// Side by side, closer together when there are many. Of very many only the newest are seen.
void ComboGroupDisplay::SpaceItems(std::span<const LootItemTemplate* const> items) {
  constexpr std::size_t MostSeen = 14;
  items = items.last(std::min(items.size(), MostSeen));
  SceneObject& holder = ItemComboDisplayParent->Object();
  // Pictures are reused: the surplus is destroyed from the end, what lacks is made, and then each
  // gets its sprite anew.
  for (; ItemsInCombo.size() > items.size(); ItemsInCombo.pop_back()) ItemsInCombo.back()->Object().Destroy();
  while (ItemsInCombo.size() < items.size())
    ItemsInCombo.emplace_back(&Layouts::Make<CombinatorLootItem>(&holder));
  for (std::size_t i = 0; i < items.size(); ++i) ItemsInCombo[i]->MyImage->SetPicture(items[i]->SpriteName);

  // The usual spacing holds until the row would grow too wide. In a width of 180, three items keep
  // -30, but four need 106 / 3 - 74, about -38.7, to end exactly at the edge.
  float spacing = itemSpacing_;
  if (items.size() > 1)
    spacing = std::min(spacing, (itemsWidth_ - ItemWidth) / float(items.size() - 1) - ItemWidth);
  holder.Get<Rectangle>().SetSize({itemsWidth_, 100});
  ItemComboDisplayParent->Spacing = {spacing, 0};
  ItemComboDisplayParent->Rearrange();
}

void ComboGroupDisplay::ShowRarity() {
  constexpr float Rates[] = {0, 50, 100, 200, 400};  // particles a second
  // Needs ComboIdentity, which TakeGroup has set by now. Rarities count from 1, hence the step
  // down into the five rates.
  const RarityClass rarity = ComboIdentity->ImpliedRarity();
  RarityParticles->Rate = Rates[int(rarity) - 1];
  RarityParticles->SetColor(Helpers::GetColorForRarity(rarity));
  RarityParticles->Object().SetActive(rarity > RarityClass::Common);
}

void ComboGroupDisplay::SetDisplayIndex(int i, int totalCount) {
  constexpr int RowsWithRoom = 4, MostInColumn = 10;
  constexpr float Width = 660, ColumnGap = 10;
  auto& place = Object().Get<Rectangle>();
  // The singles keep their size, scale and words and only move up when combos follow.
  if (i == 0) return place.SetAnchoredPosition({0, totalCount > 1 ? 116.0f : 84.0f});

  const int combos = totalCount - 1;
  const int columns = combos > MostInColumn ? 2 : 1;
  // Rounded up, so the first column takes the odd one. 13 combos make 7 lines, and row 8 starts
  // the second column.
  const int lines = (combos + columns - 1) / columns;
  const int column = (i - 1) / lines, line = (i - 1) % lines;
  const float width = (Width + ColumnGap) / float(columns);
  // The singles count as a line too. With 7 lines of combos, step is 80 * 4 / 8 = 40 and scale is
  // 1 - 0.05 * 4 = 0.8.
  const float step = Height * std::min(1.0f, float(RowsWithRoom) / float(lines + 1));
  const float scale = std::clamp(1 - 0.05f * float(lines + 1 - RowsWithRoom), 0.5f, 1.0f);
  place.SetAnchoredPosition({(float(column) - float(columns - 1) / 2) * width, 10 - float(line) * step});
  // Divided by the scale that follows, so that the row covers the wanted room on the panel: 40 /
  // 0.8 = 50 high, shown as 40.
  place.SetSize({(width - ColumnGap) / scale, step / scale});
  Object().SetLocalScale(scale);
  ArrangeWords(columns == 1, step, scale);
}

// From left to right: the items, the name and how often, the value. Two columns have no room for names.
void ComboGroupDisplay::ArrangeWords(bool hasName, float height, float scale) {
  // Three items of 74 at a spacing of -30: 222 - 60 = 162.
  constexpr float ThreeItems = 162, Margin = 14;
  const float valueWidth = (hasName ? 170 : 150) / scale;
  const float itemsWidth = std::min(ThreeItems, (hasName ? ThreeItems : 90) / scale);
  const float itemsScale = std::min(height / scale / ItemWidth, itemsWidth / ThreeItems);
  Items->SetLocalScale(itemsScale);

  ComboName->SetText(!hasName ? count_ : count_.empty() ? name_ : name_ + " " + count_);
  const float right = Margin + valueWidth;
  // With a name both margins are equal, which centres it. Without one the count starts right after
  // the items, or at the margin if the row has none.
  const float left = hasName ? right : Margin + (ItemsInCombo.empty() ? 0 : itemsScale * ThreeItems);
  ComboName->Frame().SetBeyond({-left - right, Height});
  ComboName->Frame().SetAnchoredPosition({(left - right) / 2, 0});
  ComboValueText->Frame().SetSize({valueWidth, Height});

  // They shrink with the row only as far as they can be read, or as its height forces them to.
  constexpr float UsualLetters = 32, ReadableLetters = 24;
  // Divided by scale, to be 24 on the panel, or the row's height if that is less. At a scale of
  // 0.8 this is 30, below the usual 32.
  const float smallest = std::min(ReadableLetters, height) / scale;
  for (Label* label : {ComboName.Get(), ComboValueText.Get()}) {
    label->Block.Look.Size = std::max(UsualLetters, smallest);
    label->Block.Look.SmallestSize = smallest;
  }
}

float ComboGroupDisplay::Bottom() const {
  const auto& place = Object().Get<Rectangle>();
  // The position is the row's middle, so half its scaled height goes off.
  return place.AnchoredPosition().Y - place.Size().Y * Object().LocalScale().Y / 2;
}

}  // namespace omnira
