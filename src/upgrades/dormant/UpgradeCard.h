#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"

namespace omnira {

struct UpgradeTemplate;

// One of the projects that the player can choose next: nothing but its picture on a card.
class UpgradeCard final : public Component {
 public:
  ButtonWidget CardButton{this, "CardButton", &UpgradeCard::Click};
  Widget<Image> UpgradeImage{this, "UpgradeImage"};
  const UpgradeTemplate* MyTemplate = nullptr;

  void SyncToTemplate(const UpgradeTemplate& card);
  void Appear();
  void Disappear();
  void Click();
};

}  // namespace omnira
