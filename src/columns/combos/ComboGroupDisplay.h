#pragma once

#include <span>
#include <string>
#include <vector>

#include "columns/combos/CombinatorLootItem.h"
#include "columns/combos/ComboBatch.h"
#include "columns/records/ComboTemplate.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

// One row of the combo batch: a combo, as often as it is made, or the items that are in none.
class ComboGroupDisplay final : public Component {
 public:
  const ComboTemplate* ComboIdentity = nullptr;       // none: the single items, or the rest
  double Value = 0;                                   // what it pays
  std::vector<Ref<CombinatorLootItem>> ItemsInCombo;  // those that are seen
  Widget<Image> RowBack{this, "RowBack"};
  Widget<Label> ComboName{this, "ComboName"}, ComboValueText{this, "ComboValueText"};

  // It is the row of the items that are in no combo.
  void YouAreSingle();
  void TakeNew(const ComboBatch& batch);
  void TakeGroup(const ComboBatch::Made& made);
  // All that have no room for rows of their own, and pay the same.
  void TakeRest(std::span<const ComboBatch::Made> rest);
  // The singles are number 0 of all rows.
  void SetDisplayIndex(int i, int totalCount);
  // Where it ends on the panel.
  float Bottom() const;
  void StopParticles() { RarityParticles->Emits = false; }

 private:
  void SpaceItems(std::span<const LootItemTemplate* const> items);
  void ShowRarity();
  void ArrangeWords(bool hasName, float height, float scale);

  Widget<SceneObject> Items{this, "Items"};
  Widget<LayoutGroup> ItemComboDisplayParent{this, "ItemComboDisplayParent"};
  Widget<Particles> RarityParticles{this, "RarityParticles"};

  std::string name_, count_;
  float itemsWidth_ = 180, itemSpacing_ = -30;
};

}  // namespace omnira
