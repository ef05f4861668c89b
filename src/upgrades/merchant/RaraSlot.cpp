/*
 * Takes one merchant slot through the life of its offers. RollYouselfTo clears the last offer,
 * rolls the next and dresses the slot for it, or hides the slot when the roll gives nothing.
 * Appear plays the entrance, GoInspected and CancelInspected lend out the buy button and fetch it
 * back, and YouHaveBeenSold plays the sale. Offer and isSold_ together decide whether there is
 * something to buy.
 */
#include "upgrades/merchant/RaraSlot.h"

#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Colors.h"
#include "pets/island/PetAnimationBuddy.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"

namespace omnira {
namespace {

constexpr Color White{1, 1, 1}, Green = Color::Hex(0x77FF77);
constexpr int NoPrice = 99;

}  // namespace

void RaraSlot::RollYouselfTo(RaraOfferRollType offerType, RarityClass rarity,
                             RaraOffer::Cards alreadyShowing) {
  Unroll();
  InitIfRequired();
  Offer = RaraOffer::Roll({offerType, rarity}, alreadyShowing);
  Offer ? ShowOffer(*Offer) : Hide();
}

// Rerolls is kept, as it counts across offers. The roll number goes up even if there was no offer,
// so whoever kept the old number can see that its offer is gone.
void RaraSlot::Unroll() {
  Offer.reset();
  MyPab->Clear();
  isSold_ = false;
  ++rollNumber_;
}

// Takes back all that a sale did to its looks.
void RaraSlot::InitIfRequired() {
  // Fades run on the graphic, turns and scalings on its object, so both are killed before the
  // reset; a fade still running would overwrite the alpha. The parts stay off until ShowOffer or a
  // sale turns them on.
  for (Graphic* part : std::initializer_list<Graphic*>{PurchaseImage.Get(), PurchaseSecondaryImage.Get(),
                                                       QuantityHinter.Get(), SoldImage.Get()}) {
    tween::Kill(part);
    tween::Kill(&part->Object());
    part->SetAlpha(1);
    part->Object().SetActive(false);
  }
  PurchaseImage->Frame().SetAnchoredPosition({0, 65});
  PurchaseImage->Object().SetLocalScale(1);
  PurchaseButton->PurchaseButton->SetInteractable(true);
}

void RaraSlot::ShowOffer(const RaraOffer& offer) {
  const auto show = [](Image& image, const std::string& picture) {
    image.Object().SetActive(!picture.empty());
    if (!picture.empty()) image.SetPicture(picture);
  };
  show(*PurchaseImage, offer.Picture);
  show(*PurchaseSecondaryImage, offer.SecondaryPicture);
  if (offer.MyPotentialPetTemplate()) ShowExcelPet(*offer.MyPotentialPetTemplate());
  QuantityHinter->SetText('x' + std::to_string(offer.MyQuantity));
  QuantityHinter->Object().SetActive(offer.MyQuantity != 1);
  SetColorsForRarity(offer.ShownRarity);
  // Not the same as IsForSale(): this only tells offers with a price from the ticket offer, whose
  // button shows a word.
  const bool isForSale = offer.MyRollType != RaraOfferRollType::Tickets;
  PurchaseButton->PurchaseButton->Object().Get<Image>().SetPicture(isForSale ? "GoldButton" : "BlueButton");
  if (!isForSale)
    ShowTicketButton();
  else
    PurchaseButton->SyncToCost(offer.MyCost, CurrencyType::Ticket);
}

void RaraSlot::ShowTicketButton() {
  // Replaces the quantity rule of ShowOffer, so it has to run after it. Once UseUpAd has raised
  // Rerolls to 1, OffersAd() is false and the button changes to "Get".
  QuantityHinter->Object().SetActive(OffersAd());
  PurchaseButton->SyncToCost(NoPrice, OffersAd() ? CurrencyType::Special_Free : CurrencyType::Special_More);
  PurchaseButton->CostDisplay->ShowWord(OffersAd() ? "<style=Adfree>" : "Get", White);
}

void RaraSlot::UseUpAd() {
  ++Rerolls;
  ShowTicketButton();
}

void RaraSlot::ShowExcelPet(const PetTemplate& pet) {
  PetAnimationBuddy& buddy = MyPab->ShowExcel(pet.PetName);
  buddy.AfterEvenIfHidden(4, [&buddy] { buddy.PlayWave(); });
}

void RaraSlot::SetColorsForRarity(RarityClass rarity) {
  const Color color = Helpers::GetParticleColorForRarity(rarity).WithAlpha(1);
  BorderGlow->SetColor(color);
  Light->SetColor(color.WithAlpha(Light->Alpha()));
  AppearanceParticles->SetColor(color);
  RarityParticles->SetColor(Helpers::GetPreAdditiveColorForRarity(rarity));
  RarityParticles->Object().SetActive(rarity != RarityClass::Common);
}

void RaraSlot::Hide() {
  // The button has to come home first: under another parent it would not be hidden along with this
  // object.
  CancelInspected();
  Object().SetActive(false);
  AppearanceParticles->Object().SetActive(false);
}

void RaraSlot::Appear() {
  tween::Kill(&Object());
  PopUp(Object(), 0.3f);
  // Needs an offer, since Offer is read unchecked.
  AppearanceParticles->Object().SetActive(Offer->MyRarity > RarityClass::Common);
}

void RaraSlot::GoInspected(SceneObject& postParent) {
  SceneObject& button = PurchaseButton->Object();
  button.SetParent(&postParent);
  button.SetLocalPosition(Object().LocalPosition() + buttonHome_);
  tween::Kill(&button);
  tween::ScaleTo(&button, 1.2f, 0.1f);
  // The delay equals the scaling time, so the pulse begins when the button has reached 1.2.
  Pulse{.Rest = 1.2f, .Peak = 1.3f, .Seconds = 0.4f, .DelaySeconds = 0.1f}.Start(button);
}

void RaraSlot::CancelInspected() {
  SceneObject& button = PurchaseButton->Object();
  if (button.Parent() == &Object()) return;
  Pulse::Stop(button);
  tween::Kill(&button);
  button.SetParent(&Object());
  button.SetLocalPosition(buttonHome_);
  tween::ScaleTo(&button, 1, 0.1f);
}

void RaraSlot::YouHaveBeenSold() {
  isSold_ = true;
  SceneObject* stamp = &SoldImage->Object();
  stamp->SetActive(true);
  stamp->SetLocalRotation(90);
  stamp->SetLocalScale(1.5f);
  SoldImage->SetColor(White.WithAlpha(0));
  tween::TurnTo(stamp, 30, 0.3f);
  tween::FadeTo(SoldImage.Get(), 1, 0.15f);
  tween::ScaleTo(stamp, 1, 0.3f);
  ShakeCamera(0.1f, 0.3f, JuicePriority::VeryImportant);

  PurchaseButton->PurchaseButton->SetInteractable(false);
  PurchaseButton->CostDisplay->CostText->SetColor(Green);
  MyPab->Clear();
  tween::FadeTo(QuantityHinter.Get(), 0, 0.1f);
  // The goods wait 0.1 seconds, then fade while they rise from 65 to 165 and double in size, so
  // they are gone 0.6 seconds after the sale.
  tween::FadeTo(PurchaseImage.Get(), 0, 0.5f).Delay(0.1f);
  tween::FadeTo(PurchaseSecondaryImage.Get(), 0, 0.5f).Delay(0.1f);
  tween::MoveAnchoredTo(&PurchaseImage->Frame(), {0, 165}, 0.5f).Delay(0.1f);
  tween::ScaleTo(&PurchaseImage->Object(), 2, 0.5f).Delay(0.1f);
}

}  // namespace omnira
