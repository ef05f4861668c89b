#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"
#include "upgrades/enchantments/EnchantmentSuperscrollController.h"

namespace omnira {

// Where enchantment points are spent.
class TechnologyGui final : public Screen<TechnologyGui>, public IKeepsPlayerIn {
 public:
  static constexpr int HiddenItemIndex = 6;

  Widget<EnchantmentSuperscrollController> Enchantments{this, "Enchantments"};

  void ShowYourselfYouCoward();
  // Who was sent here by the lesson stays while there is something to buy.
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return !RowsThatKeepItOpen().empty(); }
  // One purchase can open other enchantments, or make them cheaper.
  void NotifyPurchase();
  void UpdateMultiText();

  void OnStep() override { UpdateMultiText(); }

 private:
  std::vector<TechnologyDisplayPanel*> RowsThatKeepItOpen() const;

  Widget<Label> IncomeMultiText{this, "IncomeMultiText"};
};

}  // namespace omnira
