/*
 * Runs the shop screen on top of JingleShoppe, which holds the rules and the record of purchases.
 * Opening it deals the offers left onto the panels. A click on a panel comes back through
 * ClickCallback, which buys at once, folds the panel flat and then lets UpdateThisGPPD refill or
 * hide it. A panel's SyncedOption tells which offer it holds, and the refill relies on it to avoid
 * showing one twice.
 */
#include "events/season/shop/EventShopGui.h"

#include <algorithm>
#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "events/season/shop/JingleShoppe.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Full width and no height, the scale of a panel that has folded away.
const Vec3 Flat{1, 0, 1};

// A tween still running from the last visit would overwrite the scale, so it is killed first.
void PutAtRest(SceneObject& widget) {
  tween::Kill(&widget);
  widget.SetLocalScale(1);
}

}  // namespace

void EventShopGui::OnCreated() {
  for (const auto& panel : GPPDs) panel->ClickCallback = {this, &EventShopGui::ClickCallback};
  Pulse{.Peak = 1.1f, .Seconds = 0.5f}.Start(*GiftButton->Object().Child("Present"));
}

void EventShopGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  SyncEventShop();
  // Must come before SyncShopPurchases, which prints the multiplier that this writes.
  JingleShoppe::UpdateIncomeMultiplier();
  SyncShopPurchases();
  ShowBalance();
  // GiftClick leaves the button disabled and shrunk, so each visit has to restore both.
  GiftButton->SetInteractable(true);
  PutAtRest(GiftButton->Object());
}

void EventShopGui::ShowBalance() {
  CurrentCurrencyCount->SetText("<style=Jingle>" +
                                Helpers::StringFormatPurse(ThePlayer::Get()->data.OwnedJingle) + "</style>");
}

void EventShopGui::SyncEventShop() {
  const auto offers = JingleShoppe::OffersLeft();
  for (std::size_t place = 0; place < GPPDs.size(); ++place) {
    GenericPurchasablePanelDisplay& panel = *GPPDs[place];
    PutAtRest(panel.Object());
    // A panel beyond the last offer must hold none, or it would keep an old one. With two offers
    // left, the first two panels are filled and the others are switched off.
    panel.SyncedOption = nullptr;
    panel.Object().SetActive(place < offers.size());
    if (place < offers.size()) panel.SyncToGenericPurchasable(*offers[place]);
  }
  AllItemsCompleteText->SetActive(offers.empty());
}

void EventShopGui::SyncShopPurchases() {
  CurrentSupplementalTextOne->SetText("Jingle Shoppe Purchases: " + PlainText(JingleShoppe::Purchases()) +
                                      "/30");
  CurrentSupplementalTextTwo->SetText(Helpers::OutlineStyles(
      "Jingle Income Multiplier: <style=GoldRate>" +
      Helpers::StringFormatBigNumber(ThePlayer::Get()->data.JingleIncomeMultiplier, true) + "x</style>"));
}

void EventShopGui::ClickCallback(GenericPurchasablePanelDisplay& gppd) {
  ShakeCamera(0.5f, 0.2f);
  Jukebox::Get()->Play("Game_Bubble_Pop_Click");
  // SyncedOption is set here, as PurchaseClick lets no click through without an offer that can be
  // paid.
  JingleShoppe::Buy(*gppd.SyncedOption);
  SceneObject& panel = gppd.Object();
  SendOffCopyOf(panel);
  tween::Kill(&panel);
  // The panel keeps the bought offer until it is flat. PurchaseClick has hidden its button, so it
  // can't be bought again meanwhile.
  tween::ScaleTo(&panel, Flat, 0.5f).OnEnd({this, [this, &gppd] { UpdateThisGPPD(gppd); }});
  SyncShopPurchases();
}

void EventShopGui::SendOffCopyOf(const SceneObject& panel) {
  SceneObject& copy = CopyInPlace(panel, Object());
  copy.SetLocalScale(1);
  // The copy stretches for 0.15 seconds and is flat at 0.45, so nothing is seen of it when the
  // move ends at 0.7 and destroys it.
  tween::MoveLocalBy(&copy, {0, 100}, 0.7f).With(Ease::OutBack).OnEnd({&copy, &SceneObject::Destroy});
  tween::ScaleTo(&copy, {1, 1.5f, 1}, 0.15f).With(Ease::OutSine);
  tween::ScaleTo(&copy, Flat, 0.3f).With(Ease::InSine).Delay(0.15f);
}

// Takes the first offer left that no panel holds. The offer just bought is no longer among those
// left, so this panel's old SyncedOption blocks nothing. With five offers on four panels, the
// first purchase brings in the fifth and the next one hides its panel.
void EventShopGui::UpdateThisGPPD(GenericPurchasablePanelDisplay& gppd) {
  for (const GenericPurchasableOption* offer : JingleShoppe::OffersLeft()) {
    if (std::ranges::any_of(GPPDs, [&](const auto& panel) { return panel->SyncedOption == offer; })) continue;
    gppd.SyncToGenericPurchasable(*offer);
    tween::ScaleTo(&gppd.Object(), 1, 0.5f);
    return;
  }
  gppd.Object().SetActive(false);
  AllItemsCompleteText->SetActive(
      std::ranges::none_of(GPPDs, [](const auto& panel) { return panel->Object().ActiveSelf(); }));
}

void EventShopGui::GiftClick() {
  Jukebox::Get()->Play("envelope_open_05");
  const JingleShoppe::Gift gift = JingleShoppe::ClaimGift(Helpers::PercentRoll());
  // The member is emptied before the call, so the same callback can't run a second time.
  std::exchange(GiftCallback, {})();
  if (gift.IsLarge) ShakeCamera(0.5f, 0.1f);
  ShowGiftLabel((gift.Currency == CurrencyType::Ticket ? "<style=Ticket>" : "<style=Jingle>") +
                PlainText(gift.Amount) + "</style>");
  GiftButton->SetInteractable(false);
  tween::ScaleTo(&GiftButton->Object(), 3, 0.2f).With(Ease::OutSine);
  tween::ScaleTo(&GiftButton->Object(), 0, 0.3f).With(Ease::InSine);
}

void EventShopGui::ShowGiftLabel(std::string text) {
  SceneObject& object = Layouts::Make("GiftLabel", &Object());
  Label* label = &object.Get<Label>();
  label->SetText(std::move(text));
  // The label has to be in place before the next line, which reckons the target of its rise from
  // its position.
  object.SetPosition(GiftButton->Object().Position());
  tween::MoveTo(&object, object.Position() + Vec3(0, 1), 2);
  // It has faded out at 2 seconds, when the rise ends, and is destroyed at 3.
  Glimpse(*label, {.In = 0.2f, .GoesAt = 1.8f, .Out = 0.2f});
  DestroyAfter(object, 3);
}

}  // namespace omnira
