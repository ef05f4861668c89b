#pragma once

#include <optional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "pets/island/PetView.h"
#include "upgrades/merchant/RaraOffer.h"
#include "upgrades/shop/CurrencyButton.h"

namespace omnira {

// One of the merchant's six places: its offer with picture and price, until it is sold or rolled anew.
class RaraSlot final : public Component {
 public:
  Widget<CurrencyButton> PurchaseButton{this, "BuyButton"};
  int Column = 0;
  bool IsUpperSlot = true;

  std::optional<RaraOffer> Offer;  // none: the slot stays hidden
  int Rerolls = 0;                 // how often its free tickets were asked for in this visit

  void RollYouselfTo(RaraOfferRollType offerType, RarityClass rarity, RaraOffer::Cards alreadyShowing = {});
  void Unroll();
  // Tells this offer from those before and after it.
  int RollNumber() const { return rollNumber_; }
  bool IsForSale() const { return Offer && !isSold_; }
  bool OffersAd() const { return Offer && Offer->adMode && Rerolls == 0; }
  void UseUpAd();

  void Hide();
  void Appear();
  void SetColorsForRarity(RarityClass rarity);
  // Its button moves onto a widget that lies above the inspector, and waits for the second press.
  void GoInspected(SceneObject& postParent);
  void CancelInspected();
  void YouHaveBeenSold();

  void OnCreated() override { buttonHome_ = PurchaseButton->Object().LocalPosition(); }

 private:
  void InitIfRequired();
  void ShowOffer(const RaraOffer& offer);
  void ShowTicketButton();
  void ShowExcelPet(const PetTemplate& pet);

  Widget<Image> PurchaseImage{this, "PurchaseImage"}, PurchaseSecondaryImage{this, "PurchaseSecondaryImage"};
  Widget<Image> BorderGlow{this, "BorderGlow"}, Light{this, "Light"}, SoldImage{this, "SoldImage"};
  Widget<Label> QuantityHinter{this, "QuantityHinter"};
  Widget<Particles> RarityParticles{this, "RarityParticles"},
      AppearanceParticles{this, "AppearanceParticles"};
  Widget<PetView> MyPab{this, "MyPab"};

  Vec3 buttonHome_;
  int rollNumber_ = 0;
  bool isSold_ = false;
};

}  // namespace omnira
