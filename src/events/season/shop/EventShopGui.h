#pragma once

#include <string>

#include "events/season/shop/GenericPurchasablePanelDisplay.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The Jingle Shoppe, which a catalogue from a season's box opens: four offers at a time, and a present for
// each visit.
class EventShopGui final : public Screen<EventShopGui> {
 public:
  Widgets<GenericPurchasablePanelDisplay> GPPDs{this, "Offer"};
  ButtonWidget GiftButton{this, "GiftButton", &EventShopGui::GiftClick};
  Widget<Label> CurrentCurrencyCount{this, "CurrentCurrencyCount"};
  Widget<Label> CurrentSupplementalTextOne{this, "CurrentSupplementalTextOne"};
  Widget<Label> CurrentSupplementalTextTwo{this, "CurrentSupplementalTextTwo"};
  Widget<SceneObject> AllItemsCompleteText{this, "AllItemsCompleteText"};

  // The gift is the player's, and there is one for each visit.
  Callback<> GiftCallback;

  void ShowYourselfYouCoward();
  void SyncEventShop();
  void SyncShopPurchases();
  // Buys what the panel offers.
  void ClickCallback(GenericPurchasablePanelDisplay& gppd);
  // The next offer that no panel shows, if there is one.
  void UpdateThisGPPD(GenericPurchasablePanelDisplay& gppd);
  void GiftClick();

  void OnCreated() override;
  void OnStep() override { ShowBalance(); }

 private:
  void ShowBalance();
  void SendOffCopyOf(const SceneObject& panel);
  void ShowGiftLabel(std::string text);
};

}  // namespace omnira
