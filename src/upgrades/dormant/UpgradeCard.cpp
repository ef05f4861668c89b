#include "upgrades/dormant/UpgradeCard.h"

#include "upgrades/dormant/UpgradeGui.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

void UpgradeCard::SyncToTemplate(const UpgradeTemplate& card) {
  MyTemplate = &card;
  UpgradeImage->SetPicture(card.UpgradeIconName);
  UpgradeImage->Object().SetActive(true);
}

void UpgradeCard::Appear() {
  Object().SetActive(true);
  Object().SetLocalScale(0);
  tween::ScaleTo(&Object(), 1, 0.2f).With(Ease::OutBack);
}

void UpgradeCard::Disappear() {
  tween::ScaleTo(&Object(), 0, 0.1f);
}

void UpgradeCard::Click() {
  UpgradeGui::Get()->NotifyCardClick(*this);
}

}  // namespace omnira
