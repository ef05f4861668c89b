#pragma once

#include <vector>

#include "engine/routine/Routine.h"
#include "focus/dormant/AreaCard.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Deals cards with areas, one of the island's own and one for each pet that knows another. The save remembers
// the one that is picked, though no cast goes by it yet.
class AreaPicker final : public Screen<AreaPicker, Component> {
 public:
  Widgets<AreaCard> AreaCards{this, "AreaCard"};
  bool IsVisible = false;

  void DoIt();
  void AreaCardClick(AreaCard& card);

  static bool IsEligibleForAreaPick();
  // One that isn't on the table yet.
  TargetAreaTemplate StatefulRollTargetArea();

 private:
  Routine Deal(Ref<AreaCard> card, const PetTemplate* provider, float delay);
  static void PocketCopyOf(const AreaCard& card);

  Widget<Image> BackgroundDarkener{this, "BackgroundDarkener"};
  Widget<SceneObject> Table{this, "Table"};
  Widget<Label> SelectText{this, "SelectText"};
  std::vector<TargetAreaTemplate> undealtAreas_;
};

}  // namespace omnira
