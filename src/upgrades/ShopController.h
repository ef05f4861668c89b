#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The launcher shop's place on the home view: its button and the banked gold.
class ShopController : public Manager<ShopController> {
 public:
  Widget<Label> BankedDisplay{this, "BankedDisplay"};

  void Init() { ShowGold(); }
  void OnStep() override;
  // Opens the shop, or closes it.
  void ClickedyClick() { NotBuilt("ShopController::ClickedyClick"); }

 private:
  void ShowGold();

  double shownGold_ = 0;
};

}  // namespace omnira
