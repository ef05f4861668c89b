/*
 * Fills a shop panel from an offer and guards its button. A click goes on to ClickCallback only if
 * the offer can be paid; the purchase itself is left to the callback.
 */
#include "events/season/shop/GenericPurchasablePanelDisplay.h"

#include <string>

#include "foundation/NumberTexts.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The bell's own red is lost on green and gold.
std::string WithBell(const std::string& words) {
  return "<style=Jingle><color=white>" + words + "</color></style>";
}

}  // namespace

void GenericPurchasablePanelDisplay::SyncToGenericPurchasable(const GenericPurchasableOption& opt) {
  // Only the address is kept, so the offer must outlive its time on the panel.
  SyncedOption = &opt;
  RewardImage->SetPicture(opt.PurchaseReward.empty() ? "CalendarReward"
                                                     : opt.PurchaseReward[0].GetSpriteName());
  HeaderText->SetText(WithBell(opt.OptionName));
  DescriptionText->SetText(opt.OptionDescription);
  // PurchaseClick hid the button, and a refilled panel needs it again.
  PurchaseButton->Object().SetActive(true);
  PurchaseText->SetText(WithBell(Helpers::StringFormatBigNumber(opt.OptionCost)));
  UpdateButton();
}

bool GenericPurchasablePanelDisplay::IsAffordable() const {
  return SyncedOption && ThePlayer::Get()->CanAfford(SyncedOption->OptionCost, SyncedOption->OptionCurrency);
}

void GenericPurchasablePanelDisplay::PurchaseClick() {
  if (!ClickCallback || !IsAffordable()) return;
  // Hidden before the callback, so one offer can't be clicked twice.
  PurchaseButton->Object().SetActive(false);
  ClickCallback(*this);
}

}  // namespace omnira
