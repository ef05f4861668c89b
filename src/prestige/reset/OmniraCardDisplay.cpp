/*
 * Shows one Omnira card and animates its turn. SyncTo fills the front from a template, and the
 * price part can be refreshed alone. DoBackReveal shows the back, remembers the card in
 * cardToShow_ and lets TurnUp fill the front halfway through the turn.
 */
#include "prestige/reset/OmniraCardDisplay.h"

#include "engine/tween/Tween.h"
#include "engine/world/Pictures.h"
#include "foundation/Decoration.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "prestige/reset/OmniraOffer.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

std::string OmniraCardDisplay::GetJabroniedMesh(std::string cardText) {
  if (!Contains(cardText, "for each Excel")) return cardText;
  // The bonus is a factor: 1.25 is written as +25%.
  const double bonus = BattlefieldFilter::Get()->GetExcelPetCamraderieBonusWithFakeTier();
  return cardText + " (currently <style=GoldRate>+" + std::to_string(RoundToInt((bonus - 1) * 100)) +
         "%</style>)";
}

void OmniraCardDisplay::SyncTo(const OmniraCardTemplate& card) {
  // Kept as a pointer, so the template must outlive the display.
  MyTemplate = &card;
  TechNameMesh->SetText(card.CardName);
  TechDescriptionMesh->SetText(Helpers::OutlineStyles(GetJabroniedMesh(card.CardText)));
  const Picture* emblem = Pictures::Find("OmniraTree" + std::to_string(card.TreeGroup));
  Emblem->SetPicture(emblem ? emblem : &Pictures::Get("OmniraIcon"));
  Face->SetActive(true);
  BackImage->SetActive(false);
  SyncAffordability();
}

void OmniraCardDisplay::SyncAffordability() {
  // Reads MyTemplate, so a card must have been set with SyncTo before.
  const double price = OmniraOffer::PriceOf(*MyTemplate);
  const bool canAfford = ThePlayer::Get()->CanAfford(price, CurrencyType::OmniraPoints);
  CostDisplay->SetGoldCost(price, canAfford, UCDDisplayOptions::Standard, CurrencyType::OmniraPoints);
  PurchaseButton->SetInteractable(canAfford);
}

void OmniraCardDisplay::SyncToBackShow() {
  Face->SetActive(false);
  BackImage->SetActive(true);
}

void OmniraCardDisplay::DoBackReveal(const OmniraCardTemplate& frontCard, float delay) {
  cardToShow_ = &frontCard;
  SyncToBackShow();
  // Squeezed flat to a height of 0, the card shows nothing, so TurnUp can swap back for front
  // unseen.
  tween::ScaleTo(Turning.Get(), {1, 0, 1}, 0.2f)
      .Delay(delay)
      .With(Ease::OutSine)
      .OnEnd({this, &OmniraCardDisplay::TurnUp});
}

void OmniraCardDisplay::TurnUp() {
  SyncTo(*cardToShow_);
  tween::ScaleTo(Turning.Get(), 1, 0.2f).With(Ease::InSine);
}

void OmniraCardDisplay::ForceCompleteAnim() {
  // Object carries the pop-up and Turning the flip, so both are stopped and set to full size; the
  // front is then filled here, in case the turn was cut off before TurnUp.
  for (SceneObject* part : {&Object(), Turning.Get()}) {
    tween::Kill(part);
    part->SetLocalScale(1);
  }
  if (cardToShow_) SyncTo(*cardToShow_);
}

void OmniraCardDisplay::BounceDescription() {
  Bounce(TechDescriptionMesh->Object());
}

void OmniraCardDisplay::HideButton() {
  PurchaseButton->Object().SetActive(false);
  SetLocalY(Emblem->Object(), 0);
  Emblem->Object().SetLocalScale(1.4f);
}

}  // namespace omnira
