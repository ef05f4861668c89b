/*
 * A view without rules of its own: SyncTo fills it from a template, while fading, placing and the
 * click on the button are left to the owner through the public members.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "pets/records/LoveProjectTemplate.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

// The card of a love project.
class LoveProjectDisplay final : public Component {
 public:
  // A copy taken by SyncTo, so the card still knows its project after the source has changed.
  LoveProjectTemplate MyTemplate;
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  Widget<Button> PurchaseButton{this, "PurchaseButton"};

  void SyncTo(const LoveProjectTemplate& upg);
  void BounceDescription();
  Rectangle& Frame() const { return Object().Get<Rectangle>(); }

 private:
  Widget<Label> TechNameMesh{this, "TechNameMesh"}, TechDescriptionMesh{this, "TechDescriptionMesh"};
  Widget<UniversalCurrencyDisplay> CostDisplay{this, "CostDisplay"};
  Widget<Image> ProjectIcon{this, "ProjectIcon"};
};

}  // namespace omnira
