#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

class ActiveLootItem;
struct LootItemTemplate;

// The launcher shop's place on the home view: its button and the banked gold.
class ShopController : public Manager<ShopController> {
 public:
  static constexpr double ShinyFactor = 50;

  Widget<UniversalCurrencyDisplay> BankedDisplay{this, "BankedDisplay"};

  void Init() { ShowGold(); }
  void OnStep() override { ShowGold(); }
  // A collected item flies into the shop button. Its gold is banked when it arrives, unless it only looks so.
  void ConsumeMe(ActiveLootItem& item, bool visualOnly);
  // Opens the shop, or closes it.
  void ClickedyClick();
  void WithdrawFromBank(double cost);

 private:
  void ShowGold();
  void Bank(const LootItemTemplate& item, bool isShiny);
};

}  // namespace omnira
