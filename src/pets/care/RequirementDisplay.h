#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;

// An item that something takes: how many the player has, and how many are needed.
class RequirementDisplay final : public Component {
 public:
  std::string ValidColor = "<#AAFFAA>", InvalidColor = "<#AAAAAA>";
  const LootItemTemplate* TargetItem = nullptr;
  int RequiredAmount = 0;
  bool CurrentlyAffordable = false;

  void SyncToPair(const LootItemTemplate& item, int requiredAmount);
  void UpdateAffordability();

 private:
  Widget<Image> IconImage{this, "IconImage"};
  Widget<Label> CountRequired{this, "CountRequired"}, LocationHint{this, "LocationHint"};
};

}  // namespace omnira
