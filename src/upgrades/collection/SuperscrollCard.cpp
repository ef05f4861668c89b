/*
 * Turns one entry of a card list into what a cell shows, and passes its clicks on. ConfigureCell
 * first chooses between the card and the line of text, then dresses the card either as a choice
 * for an ascension or by its status in the collection. It keeps the entry's origin in origin_, by
 * which PurchaseClick later sends the click to the ascension screen or to the collection.
 */
#include "upgrades/collection/SuperscrollCard.h"

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "prestige/ascension/AscensionGui.h"
#include "shell/widgets/ListLines.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr float UnownedAlpha = 0.6f;
constexpr float UnownedScale = 0.65f, OwnedScale = 0.7f, SelectedScale = 0.75f;

}  // namespace

void SuperscrollCard::OnCreated() {
  SOP->TestsGold = false;
  SOP->PurchaseButton->Clicked.Add({this, &SuperscrollCard::PurchaseClick});
  SceneObject& button = SOP->PurchaseButton->Object();
  button.SetLocalScale(1.25f);
  // Dress fades a card that isn't owned to 0.6; this keeps the price button out of that fade.
  button.Get<CanvasGroup>().IgnoresGroupsAbove = true;
}

void SuperscrollCard::ConfigureCell(const SuperscrollCardInfo& info) {
  origin_ = info.OriginDisplayType;
  const bool isCard = info.SpecialIdentity.empty();
  const bool isSelectable = isCard && origin_ == CardDisplayType::AscensionLifetimeSelectable;
  // The card and the text are both switched in each call, because the cell may have shown the
  // other kind before.
  SOP->Object().SetActive(isCard);
  HitArea->Object().SetActive(isSelectable);
  TextRow->SetActive(ListLines::IsText(info.SpecialIdentity));
  if (!isCard) return AlternateText->SetText(info.SpecialIdentity);

  const UpgradeTemplate& card = Database::Get()->GetUpgradeByName(info.UpgradeCardName);
  SOP->ShowWithoutButton(card);
  SOP->RarityParticles->SetActive(false);
  if (isSelectable) return DisplayAsSelected(AscensionGui::Get()->HasSelectedCard(card));
  ShowInCollection(card);
}

void SuperscrollCard::ShowInCollection(const UpgradeTemplate& card) {
  switch (ThePlayer::Get()->GetUpgradeStatusFor(card)) {
    case UpgradeStatus::Purchased:
      return Dress(1, OwnedScale);
    case UpgradeStatus::NeverDiscovered:
      SOP->SyncToBack();
      return Dress(1, UnownedScale);
    case UpgradeStatus::OwnedButInRecovery:
      // The note is added to whatever the label holds, so the description has to be written anew
      // before each call, or the notes would pile up.
      SOP->TechDescriptionMesh->SetText(SOP->TechDescriptionMesh->Text() +
                                        "<size=60%><i>\n(Awaiting Recovery)</i></size>");
      return Dress(UnownedAlpha, UnownedScale);
    default:
      // Of the cards that end up here, just this type gets a price button; the others are faded
      // without one.
      if (card.UpgradeCardType == CardType::Rara) OfferForTickets(card);
      return Dress(UnownedAlpha, UnownedScale);
  }
}

void SuperscrollCard::OfferForTickets(const UpgradeTemplate& card) {
  SOP->SetButtonMode(true);
  SOP->CostDisplay->SetText("<style=Ticket>" + PlainText(CardRules::TicketPrice(card)) + "</style>");
}

void SuperscrollCard::DisplayAsSelected(bool selected) {
  SOP->GlowImage->Object().SetActive(selected);
  Dress(1, selected ? SelectedScale : OwnedScale);
}

void SuperscrollCard::Dress(float alpha, float scale) {
  SOP->FadeGroup().SetAlpha(alpha);
  SOP->Object().SetLocalScale(scale);
}

void SuperscrollCard::PurchaseClick() {
  if (origin_ == CardDisplayType::AscensionLifetimeSelectable)
    return AscensionGui::Get()->NotifyCardClick(*SOP, *this);
  Log::Info("prp");
  CardCollectionGui::Get()->PlayerRequestedPurchaseOf(*SOP->MyTemplate);
}

}  // namespace omnira
