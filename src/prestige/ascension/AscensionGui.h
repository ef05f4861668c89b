#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

class ShopOptionPanel;
class SuperscrollCard;
struct UpgradeTemplate;

// The end of a lifetime.
class AscensionGui final : public Screen<AscensionGui, Component> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("AscensionGui::ShowYourselfYouCoward"); }
  void NotifyCardClick(ShopOptionPanel&, SuperscrollCard&) { NotBuilt("AscensionGui::NotifyCardClick"); }
  bool HasSelectedCard(const UpgradeTemplate&) const { return NotBuilt("AscensionGui::HasSelectedCard"); }
};

}  // namespace omnira
