#pragma once

#include <span>
#include <vector>

#include "columns/records/CombinatorLootItem.h"
#include "columns/records/ComboTemplate.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

// One row of the combo batch: a combo, or the items that are in none.
class ComboGroupDisplay final : public Component {
 public:
  const ComboTemplate* ComboIdentity = nullptr;  // none: the single items
  std::vector<Ref<CombinatorLootItem>> ItemsInCombo;
  Widget<Image> RowBack{this, "RowBack"};
  Widget<Label> ComboName{this, "ComboName"};
  Widget<Label> ComboValueText{this, "ComboValueText"};

  // It is the row of the items that are in no combo.
  void YouAreSingle();
  // All that it holds now.
  void TakeNew(std::vector<Ref<CombinatorLootItem>> items);
  void TakeGroup(const ComboTemplate& combo, std::vector<Ref<CombinatorLootItem>> items);
  void UpdateGetValue();
  // The singles are number 0 of all rows.
  void SetDisplayIndex(int i, int totalCount);
  // Where it ends on the panel.
  float Bottom() const;
  void StopParticles() { RarityParticles->Emits = false; }
  // What it pays: gold, or percent.
  double GetTemplateValue() const;
  ComboTemplate::ComboEffectType GetEffectType() const {
    return ComboIdentity ? ComboIdentity->ComboType : ComboTemplate::LumpSum;
  }

 private:
  void SpaceItems();
  void ShowRarity();

  Widget<SceneObject> Items{this, "Items"};
  Widget<LayoutGroup> ItemComboDisplayParent{this, "ItemComboDisplayParent"};
  Widget<Particles> RarityParticles{this, "RarityParticles"};

  float itemsWidth_ = 180, itemSpacing_ = -30;
  double singleValue_ = 0;  // as it is shown
};

}  // namespace omnira
