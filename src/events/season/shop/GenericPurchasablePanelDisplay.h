/*
 * Declares a shop panel that shows one offer at a time and hands itself to its owner's callback
 * when the button is pressed.
 */
#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/season/shop/GenericPurchasableOption.h"
#include "foundation/Prelude.h"

namespace omnira {

// One offer in the season's shop, with the button that buys it.
class GenericPurchasablePanelDisplay final : public Component {
 public:
  Widget<Image> RewardImage{this, "RewardImage"};
  Widget<Label> HeaderText{this, "HeaderText"}, DescriptionText{this, "DescriptionText"};
  Widget<Label> PurchaseText{this, "PurchaseButton"};
  ButtonWidget PurchaseButton{this, "PurchaseButton", &GenericPurchasablePanelDisplay::PurchaseClick};
  // Not owned. Null means that there is no offer, and then the button can't be pressed.
  const GenericPurchasableOption* SyncedOption = nullptr;
  Callback<GenericPurchasablePanelDisplay&> ClickCallback;

  void SyncToGenericPurchasable(const GenericPurchasableOption& opt);
  void PurchaseClick();

  // The balance can change while the panel is open, for instance by a purchase on another one.
  void OnStep() override { UpdateButton(); }

 private:
  bool IsAffordable() const;
  void UpdateButton() { PurchaseButton->SetInteractable(IsAffordable()); }
};

}  // namespace omnira
