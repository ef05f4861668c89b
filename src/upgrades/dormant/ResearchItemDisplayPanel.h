#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct UpgradeTemplate;

// One piece of research: locked, for sale or owned.
class ResearchItemDisplayPanel final : public Component {
 public:
  const UpgradeTemplate* SyncedTemplate = nullptr;

  // Whether the island has ever been large enough for it.
  static bool IsUnlocked(const UpgradeTemplate& research);

  void SyncTo(const UpgradeTemplate& research);
  void BuyClick();

  void OnStep() override;

 private:
  ButtonWidget BuyButton{this, "BuyButton", &ResearchItemDisplayPanel::BuyClick};
  Widget<Label> BuyText{this, "BuyButton"}, DescriptionText{this, "DescriptionText"};
  Widget<SceneObject> OwnedImage{this, "OwnedImage"}, AlternateImage{this, "AlternateImage"};
};

}  // namespace omnira
