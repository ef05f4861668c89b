/*
 * Runs the card table of the launcher shop and keeps what is seen in step with it. Table holds the
 * rules and the decks, LiveCards the panels lying in its slots, and CustomUpgradePanelStore the
 * idle panels. LayOut starts a visit with a fresh table; after that OnStep asks Table for the next
 * action whenever the shared delay has run out, and each action sets a new delay to leave time for
 * its animation. Purchases and reshuffles change Table first, then send the panels flying, and a
 * panel goes back to the store when its flight ends.
 */
#include "upgrades/shop/CardDealer.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/Floating.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {

void CardDealer::OnCreated() {
  EventPublisher::Get()->UpgradeUnlocked.Add({this, &CardDealer::SimpleShop_UpgradeUnlocked});
}

void CardDealer::EndVisit() {
  isVisited_ = false;
  reshuffle_.Stop();
}

// The panels go back to the store before LiveCards is emptied, or they would be lost to later
// deals. The number of rerolls is read once here, so a change of the stat counts from the next
// layout.
void CardDealer::LayOut() {
  isVisited_ = true;
  for (const Ref<ShopOptionPanel>& panel : LiveCards)
    if (panel) ReturnSOPToPool(*panel);
  LiveCards = {};
  Table = CardTable(Stat(FilterRequest::LauncherShopRerolls));
  deckAddSeconds_ = FirstDeckAddSeconds;
  ReshuffleButton->Object().SetActive(Table.RerollsAllowed > 0);
  NoCardsText->Object().SetActive(false);
}

void CardDealer::SimpleShop_UpgradeUnlocked(std::string_view notifierSourceHint,
                                            const UpgradeTemplate& card) {
  // Outside a visit the unlock is not put on the table.
  if (!isVisited_) return;
  Log::Info("adding to pending src " + std::string(notifierSourceHint));
  // The source is kept with the card, as it decides later where its flight begins.
  const bool isFromBar = notifierSourceHint == UpgradeWatcher::BreakpointUpgrade;
  Table.Receive(card, isFromBar ? DeckCardMetadata::BreakpointSource : DeckCardMetadata::None);
}

void CardDealer::OnStep() {
  constexpr float HeldBackAlpha = 0.5f;
  CardGroup->SetAlpha(qzInputModule::Get()->IsHeldBack(*SOPParent) ? HeldBackAlpha : 1);
  UpgradeDeckDisplay->ShrinkBack();
  const bool hasCards = Table.HasCards();
  // The sign should be up exactly when there are no cards, so equal values mean that it is out of
  // date. With no cards and a hidden sign both are false, and it is shown; after that the text is
  // left alone until the state changes.
  if (NoCardsText->Object().ActiveSelf() == hasCards) SayWhyEmpty(!hasCards);
  for (const Ref<SceneObject>& holder : CardSlotHolders) holder->SetActive(hasCards);
  ReshuffleButton->SetInteractable(Table.CanReroll());
  RerollsText->SetText(PlainText(Table.RerollsAllowed));
  // What is above runs on each step; below, at most one action is taken, and only during a visit
  // with no delay left.
  deckAddDelay_ = std::max(0.f, deckAddDelay_ - Time::Delta());
  if (deckAddDelay_ > 0 || !isVisited_) return;

  switch (Table.NextAction()) {
    case CardTable::Action::Admit:
      return AdmitPendingCard();
    case CardTable::Action::Swap:
      return DoDiscardSwap();
    case CardTable::Action::Deal:
      // With all panels in use or still in flight nothing is dealt, and the next step tries again.
      if (!CustomUpgradePanelStore.empty()) DrawToSlot();
      return;
    case CardTable::Action::None:
      return;
  }
}

void CardDealer::SayWhyEmpty(bool isEmpty) {
  NoCardsText->Object().SetActive(isEmpty);
  if (isEmpty)
    NoCardsText->SetText(CardRules::HasCardsToFind()
                             ? "No cards just now.\n<size=70%>Cast on, and cast deeper, to find more!"
                             : "Every card is yours!\n<size=70%>They are dealt anew in the next run.");
}

void CardDealer::AdmitPendingCard() {
  DrawToUpgradeFromPendingAnim(Table.AdmitPendingCard());
  HoldBack(deckAddSeconds_);
  // Shortened only after the flight and the delay have used it, so a run of cards speeds up: the
  // second takes 94% of the first time, the third about 88%.
  deckAddSeconds_ *= 0.94f;
}

void CardDealer::DrawToUpgradeFromPendingAnim(UpgradeDeck::Entry entry) {
  SceneObject& flier = Layouts::Make("UpgradeAddEphemeralImage", &Object());
  Image* image = &flier.Get<Image>();
  image->SetPicture(ShopOptionPanel::BackSpriteFor(*entry.Card));
  if (entry.Metadata == DeckCardMetadata::BreakpointSource) flier.SetPosition(SparkParticles->Position());
  Jukebox::Get()->PlayCardDeal(0.8f);
  // Table already counts this card in the deck, but the pile should not show it until it lands.
  // ShowDeckCounts subtracts the cards in flight.
  ++cardsFlyingIn_;
  tween::MoveLocalTo(&flier, DrawPlace->LocalPosition(), deckAddSeconds_)
      .OnEnd({this, &CardDealer::ProcessDrawToUpgradeAnimationComplete});
  tween::ScaleTo(&flier, 0.2f, deckAddSeconds_).With(Ease::InCirc);
  tween::FadeTo(image, 0, deckAddSeconds_).With(Ease::InCirc);
  // Later than the end of the tweens, so the landing callback comes before the image is gone.
  DestroyAfter(flier, 2 * deckAddSeconds_ + 0.1);
}

void CardDealer::ProcessDrawToUpgradeAnimationComplete() {
  --cardsFlyingIn_;
  UpgradeDeckDisplay->Bump();
  ShowDeckCounts();
}

void CardDealer::DoDiscardSwap() {
  // Table swaps its decks first; then the two displays trade roles instead of contents, and each
  // moves to the place of its new role.
  Table.DoDiscardSwap();
  const Ref<DeckDisplay> emptied = UpgradeDeckDisplay, filled = DiscardDeckDisplay;
  UpgradeDeckDisplay = filled;
  DiscardDeckDisplay = emptied;
  DiscardDeckDisplay->VisualTransitionToDiscard(DiscardPlace->LocalPosition());
  UpgradeDeckDisplay->VisualTransitionToUpgrade(DrawPlace->LocalPosition());
  ShowDeckCounts();
  const int count = GetActualDeckCount();
  Log::Info("countertext ccheck " + PlainText(count));
  // A single card has no order to shuffle, so the animation is left out and the other delay
  // applies.
  if (count > 1) UpgradeDeckDisplay->JustShuffle();
  HoldBack(count > 1 ? ShuffleSeconds : NoShuffleSeconds);
}

void CardDealer::DrawToSlot() {
  const int slotIndex = Table.DrawToSlot();
  ShopOptionPanel& panel = TakeSOPFromPool();
  // Must come before the sync below, which passes over slots without a panel.
  LiveCards[slotIndex] = &panel;
  ReconcileUpgradeSlot(slotIndex);
  ShowDeckCounts();
  UpgradeDeckDisplay->Bump();
  Jukebox::Get()->PlayCardDeal();
  PlaceUpgradePanel(panel, slotIndex);
  HoldBack(0.2f);
}

void CardDealer::PlaceUpgradePanel(ShopOptionPanel& panel, int slotIndex) {
  SceneObject& object = panel.Object();
  object.SetLocalScale(0);
  object.SetLocalPosition(DrawPlace->LocalPosition());
  tween::ScaleTo(&object, 1, 0.3f);
  // The second tap of a double one must not buy what is flying in under the finger.
  panel.FadeGroup().CatchesRays = false;
  tween::MoveLocalTo(&object, CardSlotHolders[slotIndex]->LocalPosition(), 0.3f)
      .OnEnd({&panel, [&panel] { panel.FadeGroup().CatchesRays = true; }});
}

// The store must not be empty; OnStep checks that before it deals. Panels leave at the front and
// return at the back.
ShopOptionPanel& CardDealer::TakeSOPFromPool() {
  ShopOptionPanel& panel = *CustomUpgradePanelStore.front();
  CustomUpgradePanelStore.erase(CustomUpgradePanelStore.begin());
  panel.Object().SetActive(true);
  return panel;
}

// Undoes what the flights did to the panel: FlyToIsland changes its parent and ReturnCard its tint
// and scale. The tweens are killed first so that none goes on changing a stored panel. Presses are
// not switched on again here; PlaceUpgradePanel does that after the next landing.
void CardDealer::ReturnSOPToPool(ShopOptionPanel& thePanel) {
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
  CustomUpgradePanelStore.push_back(&thePanel);
}

void CardDealer::Refresh() {
  for (int slot = 0; slot < int(LiveCards.size()); ++slot) ReconcileUpgradeSlot(slot);
  ShowDeckCounts();
}

void CardDealer::ReconcileUpgradeSlot(int slotIndex) {
  // A panel in LiveCards needs a card in the same slot of Table, which is dereferenced without a
  // check.
  if (const Ref<ShopOptionPanel>& panel = LiveCards[slotIndex]) panel->SyncTo(*Table.Slots[slotIndex], true);
}

void CardDealer::ShowDeckCounts() {
  // Seven cards in the deck with two in flight show as five. The lower bound covers a deck that
  // shrinks while cards are still flying in.
  UpgradeDeckDisplay->ShowCount(std::max(0, GetActualDeckCount() - cardsFlyingIn_));
  DiscardDeckDisplay->ShowCount(Table.DiscardDeck.GetCount());
}

void CardDealer::ReshuffleClick() {
  Log::Info("rls");
  if (!Table.CanReroll()) return;
  SceneObject& button = ReshuffleButton->Object();
  // Ends an earlier punch and restores the scale, so that quick presses do not add up to a
  // distorted button.
  tween::Kill(&button);
  button.SetLocalScale(1);
  tween::PunchScale(&button, {0.5f, 0.5f, 0.5f}, 0.4f, 10, 0);
  // Kept so that EndVisit can stop it during its wait.
  reshuffle_ = Start(DoPeriReshuffle());
}

// The piles show what has happened once the cards are there.
Routine CardDealer::DoPeriReshuffle() {
  // A local of the routine, so it lives across the wait below.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  Table.Reroll();
  // LiveCards is emptied before the panels fly, so Refresh no longer touches them and they cannot
  // be bought.
  for (const Ref<ShopOptionPanel>& panel : std::exchange(LiveCards, {}))
    if (panel) ReturnCard(*panel, *UpgradeDeckDisplay);
  HoldBack(ShuffleSeconds + DrawDelayAfterPurchaseSeconds);
  // Just longer than the 0.4 seconds that ReturnCard takes.
  co_await Seconds{0.41};

  UpgradeDeckDisplay->Bump();
  UpgradeDeckDisplay->JustShuffle();
  ShowDeckCounts();
}

void CardDealer::ReturnCard(ShopOptionPanel& ret, const DeckDisplay& pile) {
  SceneObject& object = ret.Object();
  // The panel may still be flying in; its landing callback would make it catch presses again.
  tween::Kill(&object);
  ret.FadeGroup().CatchesRays = false;
  tween::MoveLocalTo(&object, pile.Object().LocalPosition(), 0.4f);
  tween::ColorTo(ret.BackerImage.Get(), {0.6f, 0.6f, 0.8f}, 0.3f);
  // During the flight the panel is neither in LiveCards nor in the store; this callback is what
  // brings it back into use.
  tween::ScaleTo(&object, 0, 0.4f).OnEnd({this, [this, &ret] { ReturnSOPToPool(ret); }});
}

bool CardDealer::Buy(ShopOptionPanel& panel) {
  // A panel that has already left the table is not found, so a late click buys nothing. The
  // position in LiveCards is also the slot in Table.
  const auto clicked = std::ranges::find(LiveCards, &panel, &Ref<ShopOptionPanel>::Get);
  if (clicked == LiveCards.end()) return false;
  Jukebox::Get()->PlayPurchase();
  Table.Buy(int(clicked - LiveCards.begin()));
  // Comes before the panel flies off or is synced anew, since the text takes its position and rank
  // from it.
  ShowGetText(panel);
  panel.IsFinalRank() ? ClearSlots(panel) : OfferAgain(panel);
  return true;
}

// Buying one card clears the whole row: the bought one flies to the island, the others to the
// discard pile, and the slots are free for a new deal after the delay.
void CardDealer::ClearSlots(ShopOptionPanel& bought) {
  FlyToIsland(bought);
  for (const Ref<ShopOptionPanel>& other : std::exchange(LiveCards, {}))
    if (other && other != &bought) ReturnCard(*other, *DiscardDeckDisplay);
  HoldBack(DrawDelayAfterPurchaseSeconds);
  if (bought.MyTemplate->Tier < CardRules::FamiliarTier()) return;
  ShakeCamera(0.2f, 0.4f);
  Fricter::Get()->RequestFriction(Fricter::StrongRampCurve, 0.5f, JuicePriority::Important, 0.1f);
}

void CardDealer::ShowGetText(const ShopOptionPanel& panel) {
  constexpr float Scale = 1.2f,
                  AboveCard = 310;  // on the card that is dealt next, it would seem to speak of that one
  SceneObject& text = Layouts::Make("CardGetText", &Object());
  Label* label = &text.Get<Label>();
  label->SetText(panel.TargetRank().UpgradeNotificationText);
  text.SetLocalPosition(panel.Object().LocalPosition() + Vec3{0, AboveCard});
  text.Get<Floating>().FullScale = Scale;
  tween::ScaleTo(&text, Scale, 0.4f).With(Ease::OutBack);
  tween::MoveLocalBy(&text, {0, 50}, 1.4f);
  tween::FadeTo(label, 0, 0.3f).Delay(0.9f);
  DestroyAfter(text, 1);
}

// No card of the game has a second rank.
void CardDealer::OfferAgain(ShopOptionPanel& panel) {
  Log::Error("Legacy Rank Upgrade");
  tween::PunchScale(&panel.Object(), {0.1f, 0.1f, 0.1f}, 0.2f);
  panel.BounceDescription();
  ShakeCamera(0.1f, 0.2f);
  panel.SyncTo(*panel.MyTemplate, true);
}

// Above the shop, which covers the button that it flies to.
void CardDealer::FlyToIsland(ShopOptionPanel& panel) {
  SceneObject& object = panel.Object();
  tween::Kill(&object);
  panel.FadeGroup().CatchesRays = false;
  object.SetParentKeepingPlace(qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  // Worked out after the change of parent, because the tween moves in the new parent's
  // coordinates: the button's world position is flattened and taken through the inverse of that
  // parent's transform.
  const Vec3 home =
      object.Parent()->ToWorld().Inverse().Apply(PrestigeButton::Get()->CenterPoint->Position().Flat());
  // The first point bends the path: for a home at (400, 100) the card passes (100, 600).
  const std::array path{home + Vec3{-300, 500}, home};
  const auto arrive = [this, &panel] {
    PrestigeButton::Get()->ReceiveItem();
    ReturnSOPToPool(panel);
  };
  tween::MoveLocalThrough(&object, path, 0.4f);
  tween::ScaleTo(&object, 1.4f, 0.2f).With(Ease::OutBack);
  // Growing for 0.2 seconds and then shrinking for 0.2 fills the 0.4 seconds of the flight, so the
  // button receives the item as the card gets there.
  tween::ScaleTo(&object, 0, 0.2f).With(Ease::InSine).Delay(0.2f).OnEnd({this, arrive});
}

}  // namespace omnira
