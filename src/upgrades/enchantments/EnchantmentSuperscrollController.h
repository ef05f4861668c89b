#pragma once

#include <vector>

#include "foundation/Prelude.h"
#include "upgrades/enchantments/SuperscrollEnchantment.h"

namespace omnira {

// The list of enchantments: those of the biomes that the player has reached and of the next one, the
// completed ones last.
class EnchantmentSuperscrollController final : public Component {
 public:
  static std::vector<SuperscrollEnchantmentInfo> InitData();

  // Lists them as they are now, from the top.
  void CompileData();
  int GetItemCount() const { return int(infoList_.size()); }
  void SetCell(SuperscrollEnchantment& cell, int index) { cell.ConfigureCell(infoList_.at(index)); }

  void OnCreated() override;

 private:
  std::vector<SuperscrollEnchantmentInfo> infoList_;
};

}  // namespace omnira
