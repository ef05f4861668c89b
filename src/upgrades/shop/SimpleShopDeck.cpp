/*
 * Runs the card game of the shop: pending cards fly onto the draw pile, are dealt to slots and go
 * on to the discard pile. Table holds the state of the game and names the next action; StepDeck
 * carries out one at a time, and deckAddDelay_ keeps the animations apart. A panel leaves
 * CustomUpgradePanelStore when its card is dealt, stands in LiveCards under the index of its slot,
 * and returns through ReturnSOPToPool. The counts on the piles may trail Table while cards are
 * still in flight.
 */
#include <algorithm>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "shell/clock/EventPublisher.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/SimpleShop.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {

// Has to run before the first card is dealt, since a panel that is out of the store would get no
// handler.
void SimpleShop::WireDeck() {
  for (const Ref<ShopOptionPanel>& panel : CustomUpgradePanelStore)
    panel->PurchaseButton->Clicked.Add({this, [this, panel] { DoPurchase(*panel); }});
  EventPublisher::Get()->UpgradeUnlocked.Add({this, &SimpleShop::SimpleShop_UpgradeUnlocked});
}

void SimpleShop::LayOutCards() {
  // The panels go back before LiveCards is emptied, because afterwards nothing here would lead to
  // them.
  for (const Ref<ShopOptionPanel>& panel : LiveCards)
    if (panel) ReturnSOPToPool(*panel);
  LiveCards = {};
  Table = CardTable(Stat(FilterRequest::LauncherShopRerolls));
  // Undoes the speeding up that AdmitPendingCard builds up card by card.
  deckAddSeconds_ = FirstDeckAddSeconds;
  ReshuffleButton->Object().SetActive(Table.RerollsAllowed > 0);
}

void SimpleShop::SimpleShop_UpgradeUnlocked(std::string_view notifierSourceHint,
                                            const UpgradeTemplate& card) {
  if (!isOpen_) return;
  Log::Info("adding to pending src " + std::string(notifierSourceHint));
  const bool isFromBar = notifierSourceHint == UpgradeWatcher::BreakpointUpgrade;
  Table.Receive(card, isFromBar ? DeckCardMetadata::BreakpointSource : DeckCardMetadata::None);
}

void SimpleShop::StepDeck() {
  UpgradeDeckDisplay->ShrinkBack();
  const bool hasCards = Table.HasCards();
  NoCardsText->SetActive(!hasCards);
  for (const Ref<SceneObject>& holder : CardSlotHolders) holder->SetActive(hasCards);
  ReshuffleButton->SetInteractable(Table.CanReroll());
  RerollsText->SetText(PlainText(Table.RerollsAllowed));
  // Stops at zero, so idle time isn't saved up: with 0.2 left, a frame of 0.25 gives 0 and not
  // -0.05. The actions add to what remains.
  deckAddDelay_ = std::max(0.f, deckAddDelay_ - Time::Delta());
  if (deckAddDelay_ > 0 || !isOpen_ || !UpgradeMasterParent->Active()) return;

  switch (Table.NextAction()) {
    case CardTable::Action::Admit:
      return AdmitPendingCard();
    case CardTable::Action::Swap:
      return DoDiscardSwap();
    case CardTable::Action::Deal:
      // With every panel still out, the deal is put off to a later step, because TakeSOPFromPool
      // needs one in the store.
      if (!CustomUpgradePanelStore.empty()) DrawToSlot();
      return;
    case CardTable::Action::None:
      return;
  }
}

void SimpleShop::AdmitPendingCard() {
  DrawToUpgradeFromPendingAnim(Table.AdmitPendingCard());
  // The wait equals the flight just started, so the next card sets off as this one lands. Only
  // then is the time shortened: from 0.5 seconds, say, the gaps run 0.5, 0.47, 0.4418.
  deckAddDelay_ += deckAddSeconds_;
  deckAddSeconds_ *= 0.94f;
}

void SimpleShop::DrawToUpgradeFromPendingAnim(UpgradeDeck::Entry entry) {
  SceneObject& flier = Layouts::Make("UpgradeAddEphemeralImage", UpgradeMasterParent.Get());
  Image* image = flier.Find<Image>();
  image->SetPicture(ShopOptionPanel::BackSpriteFor(*entry.Card));
  if (entry.Metadata == DeckCardMetadata::BreakpointSource)
    flier.SetPosition(LauncherExperienceBar->SparkParticles->Position());
  Jukebox::Get()->PlayCardDeal(0.8f);
  // Table counts the card already; this keeps it out of the number shown until
  // ProcessDrawToUpgradeAnimationComplete takes it off again.
  ++cardsFlyingIn_;
  tween::MoveLocalTo(&flier, DrawPlace->LocalPosition(), deckAddSeconds_)
      .OnEnd({this, &SimpleShop::ProcessDrawToUpgradeAnimationComplete});
  tween::ScaleTo(&flier, 0.2f, deckAddSeconds_).With(Ease::InCirc);
  tween::FadeTo(image, 0, deckAddSeconds_).With(Ease::InCirc);
  // Well after the tweens, so that the end of the move is still reported: a flight of 0.5 seconds
  // leaves the flier 1.1.
  DestroyAfter(flier, 2 * deckAddSeconds_ + 0.1);
}

void SimpleShop::ProcessDrawToUpgradeAnimationComplete() {
  --cardsFlyingIn_;
  UpgradeDeckDisplay->Bump();
  ShowDeckCounts();
}

void SimpleShop::DoDiscardSwap() {
  Table.DoDiscardSwap();
  // No cards move on screen. The two displays trade roles, and each then glides to the place of
  // its new one.
  const Ref<DeckDisplay> emptied = UpgradeDeckDisplay, filled = DiscardDeckDisplay;
  UpgradeDeckDisplay = filled;
  DiscardDeckDisplay = emptied;
  DiscardDeckDisplay->VisualTransitionToDiscard(DiscardPlace->LocalPosition());
  UpgradeDeckDisplay->VisualTransitionToUpgrade(DrawPlace->LocalPosition());
  ShowDeckCounts();
  const int count = GetActualDeckCount();
  Log::Info("countertext ccheck " + PlainText(count));
  if (count > 1) UpgradeDeckDisplay->JustShuffle();
  deckAddDelay_ += count > 1 ? ShuffleSeconds : NoShuffleSeconds;
}

void SimpleShop::DrawToSlot() {
  const int slotIndex = Table.DrawToSlot();
  ShopOptionPanel& panel = TakeSOPFromPool();
  LiveCards[slotIndex] = &panel;
  panel.SyncTo(*Table.Slots[slotIndex], true);
  ShowDeckCounts();
  UpgradeDeckDisplay->Bump();
  Jukebox::Get()->PlayCardDeal();
  PlaceUpgradePanel(panel, slotIndex);
  // Shorter than the 0.3 seconds of the flight, so a second card sets off before the first has
  // landed.
  deckAddDelay_ += 0.2f;
}

void SimpleShop::PlaceUpgradePanel(ShopOptionPanel& panel, int slotIndex) {
  SceneObject& object = panel.Object();
  object.SetLocalScale(0);
  object.SetLocalPosition(DrawPlace->LocalPosition());
  tween::ScaleTo(&object, 1, 0.3f);
  // The second tap of a double one must not buy what is flying in under the finger.
  panel.FadeGroup().CatchesRays = false;
  tween::MoveLocalTo(&object, CardSlotHolders[slotIndex]->LocalPosition(), 0.3f)
      .OnEnd({&panel, [&panel] { panel.FadeGroup().CatchesRays = true; }});
}

// Shows the price as it is now.
void SimpleShop::ReconcileUpgradeSlot(int slotIndex) {
  if (const Ref<ShopOptionPanel>& panel = LiveCards[slotIndex]) panel->SyncTo(*panel->MyTemplate, true);
}

ShopOptionPanel& SimpleShop::TakeSOPFromPool() {
  ShopOptionPanel& panel = *CustomUpgradePanelStore.front();
  CustomUpgradePanelStore.erase(CustomUpgradePanelStore.begin());
  panel.Object().SetActive(true);
  return panel;
}

// Undoes what dealing and flying did to the panel, the change of parent in FlyToIsland included.
// Tweens are killed first, or they would go on writing over the values reset here. The rays stay
// as they are, since PlaceUpgradePanel turns them on again.
void SimpleShop::ReturnSOPToPool(ShopOptionPanel& thePanel) {
  SceneObject& object = thePanel.Object();
  SceneObject& button = thePanel.PurchaseButton->Object();
  tween::Kill(&object);
  tween::Kill(thePanel.BackerImage.Get());
  object.SetActive(false);
  object.SetParent(SOPParent.Get());
  object.SetLocalScale(1);
  thePanel.BackerImage->SetColor({});
  thePanel.RarityParticles->SetActive(false);
  button.SetLocalScale(1);
  button.SetLocalRotation(0);
  // Added at the back and taken from the front, so the panel that has rested longest is used next.
  CustomUpgradePanelStore.push_back(&thePanel);
}

void SimpleShop::ShowDeckCounts() {
  // Five cards with two of them in flight show as 3. The limit covers the case of more fliers than
  // cards in the pile.
  UpgradeDeckDisplay->ShowCount(std::max(0, GetActualDeckCount() - cardsFlyingIn_));
  DiscardDeckDisplay->ShowCount(Table.DiscardDeck.GetCount());
}

void SimpleShop::ReshuffleClick() {
  Log::Info("rls");
  if (!Table.CanReroll()) return;
  // Stays on until DoPeriReshuffle lifts it, so it must not be set before the check above has
  // passed.
  qzInputModule::Get()->SetFullBlock(true);
  SceneObject& button = ReshuffleButton->Object();
  tween::Kill(&button);
  // A punch cut short may have left the button at another size.
  button.SetLocalScale(1);
  tween::PunchScale(&button, {0.5f, 0.5f, 0.5f}, 0.4f, 10, 0);
  reshuffle_ = Start(DoPeriReshuffle());
}

// The piles show what has happened once the cards are there.
Routine SimpleShop::DoPeriReshuffle() {
  Table.Reroll();
  // LiveCards is emptied first, so a panel on its way back can no longer be found as a dealt card.
  for (const Ref<ShopOptionPanel>& panel : std::exchange(LiveCards, {}))
    if (panel) ReturnCard(*panel, *UpgradeDeckDisplay);
  deckAddDelay_ += ShuffleSeconds + DrawDelayAfterPurchaseSeconds;
  // Just over the 0.4 seconds that ReturnCard takes, so the cards have arrived before the pile is
  // shuffled and counted.
  co_await Seconds{0.41};

  UpgradeDeckDisplay->Bump();
  UpgradeDeckDisplay->JustShuffle();
  ShowDeckCounts();
  qzInputModule::Get()->SetFullBlock(false);
}

void SimpleShop::ReturnCard(ShopOptionPanel& ret, const DeckDisplay& pile) {
  SceneObject& object = ret.Object();
  // Stops the flight in from PlaceUpgradePanel, whose end would turn the rays on again.
  tween::Kill(&object);
  ret.FadeGroup().CatchesRays = false;
  tween::MoveLocalTo(&object, pile.Object().LocalPosition(), 0.4f);
  tween::ColorTo(ret.BackerImage.Get(), {0.6f, 0.6f, 0.8f}, 0.3f);
  tween::ScaleTo(&object, 0, 0.4f).OnEnd({this, [this, &ret] { ReturnSOPToPool(ret); }});
}

}  // namespace omnira
