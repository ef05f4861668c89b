#pragma once

#include <string>

#include "foundation/Prelude.h"
#include "upgrades/enchantments/TechnologyDisplayPanel.h"

namespace omnira {

// One row of the list of enchantments.
struct SuperscrollEnchantmentInfo {
  std::string SpecialIdentity;  // empty for an enchantment, else `Spacer` or a text to show
  int UpgradeID = 0;
};

// A cell of that list: an enchantment, or a line of text.
class SuperscrollEnchantment final : public Component {
 public:
  Widget<TechnologyDisplayPanel> viz{this, "Viz"};
  Widget<Label> AlternateText{this, "AlternateText"};

  void ConfigureCell(const SuperscrollEnchantmentInfo& info);
};

}  // namespace omnira
