#include "events/season/shop/GenericPurchasablePanelDisplay.h"

#include "foundation/NumberTexts.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void GenericPurchasablePanelDisplay::SyncToGenericPurchasable(const GenericPurchasableOption& opt) {
  SyncedOption = &opt;
  RewardImage->SetPicture(opt.PurchaseReward.empty() ? "CalendarReward"
                                                     : opt.PurchaseReward[0].GetSpriteName());
  HeaderText->SetText("<style=Jingle>" + opt.OptionName + "</style>");
  DescriptionText->SetText(opt.OptionDescription);
  PurchaseButton->Object().SetActive(true);
  PurchaseText->SetText("<style=Jingle>" + Helpers::StringFormatBigNumber(opt.OptionCost) + "</style>");
  UpdateButton();
}

bool GenericPurchasablePanelDisplay::IsAffordable() const {
  return SyncedOption && ThePlayer::Get()->CanAfford(SyncedOption->OptionCost, SyncedOption->OptionCurrency);
}

void GenericPurchasablePanelDisplay::PurchaseClick() {
  if (!ClickCallback || !IsAffordable()) return;
  PurchaseButton->Object().SetActive(false);
  ClickCallback(*this);
}

}  // namespace omnira
