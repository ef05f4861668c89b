/*
 * Shows a project's picture and passes clicks on to the screen, which decides whether they count.
 */
#include "upgrades/dormant/UpgradeCard.h"

#include "shell/juice/Entrances.h"
#include "upgrades/dormant/UpgradeGui.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

void UpgradeCard::SyncToTemplate(const UpgradeTemplate& card) {
  MyTemplate = &card;
  UpgradeImage->SetPicture(card.UpgradeIconName);
  // Needed when a card is used again, as confirming a project hides the picture of the chosen one.
  UpgradeImage->Object().SetActive(true);
}

void UpgradeCard::Appear() {
  PopUp(Object(), 0.2f);
}

void UpgradeCard::Disappear() {
  tween::ScaleTo(&Object(), 0, 0.1f);
}

void UpgradeCard::Click() {
  UpgradeGui::Get()->NotifyCardClick(*this);
}

}  // namespace omnira
