#include <algorithm>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "shell/clock/EventPublisher.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/SimpleShop.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

using enum UpgradeStatus;

std::string& SavedNameOf(int slotIndex) {
  PlayerData& data = ThePlayer::Get()->data;
  return slotIndex == 0 ? data.SlotOneUpgradeName : data.SlotTwoUpgradeName;
}

}  // namespace

void SimpleShop::WireDeck() {
  for (const Ref<ShopOptionPanel>& panel : CustomUpgradePanelStore)
    panel->PurchaseButton->Clicked.Add({this, [this, panel] { DoPurchase(*panel); }});
  EventPublisher::Get()->UpgradeUnlocked.Add({this, &SimpleShop::SimpleShop_UpgradeUnlocked});
}

// What was dealt or discarded at the last visit is back in the draw pile.
void SimpleShop::RebuildDecks() {
  for (const Ref<ShopOptionPanel>& panel : LiveCards)
    if (panel) ReturnSOPToPool(*panel);
  EmptySlots();
  PendingCards = DrawDeck = DiscardDeck = {};
  deckAddSeconds_ = FirstDeckAddSeconds;
  ReshuffleButton->Object().SetActive(RerollsAllowed > 0);

  ThePlayer& player = *ThePlayer::Get();
  for (const auto statuses = player.data.UpgradeStatus; const auto& [name, status] : statuses) {
    if (status != DiscoveredAndInUpgradeDeck && status != DiscoveredAndInDiscardDeck) continue;
    const UpgradeTemplate* card = FindOwned(Database::Get()->UpgradeTemplates, name);
    if (!card) continue;
    player.UpdateUpgradeStatus(*card, DiscoveredAndInUpgradeDeck);
    DrawDeck.AddToBottom(*card);
  }
  DrawDeck.LogicalShuffle();
}

void SimpleShop::CheckForPendingsUnlockedWhileClosed() {
  for (const auto& [name, status] : ThePlayer::Get()->data.UpgradeStatus) {
    if (status != DiscoveredAndPendingDeckAdd) continue;
    const UpgradeTemplate* card = FindOwned(Database::Get()->UpgradeTemplates, name);
    if (card && card->UpgradeCardType != CardType::Rara) PendingCards.AddToBottom(*card);
  }
}

void SimpleShop::SimpleShop_UpgradeUnlocked(std::string_view notifierSourceHint,
                                            const UpgradeTemplate& card) {
  if (!isOpen_) return;
  Log::Info("adding to pending src " + std::string(notifierSourceHint));
  // Neither a merchant's card, nor one that was a gift before its counter got there.
  if (ThePlayer::Get()->GetUpgradeStatusFor(card) != DiscoveredAndPendingDeckAdd) return;
  const bool isFromBar = notifierSourceHint == UpgradeWatcher::BreakpointUpgrade;
  PendingCards.AddToBottom(card, isFromBar ? DeckCardMetadata::BreakpointSource : DeckCardMetadata::None);
}

bool SimpleShop::HasCards() const {
  return LiveCards[0] || LiveCards[1] || !PendingCards.IsEmpty() || !DrawDeck.IsEmpty() ||
         !DiscardDeck.IsEmpty();
}

// One action at a time: new cards first, then the discard pile, then dealing.
void SimpleShop::StepDeck() {
  UpgradeDeckDisplay->ShrinkBack();
  const bool hasCards = HasCards();
  NoCardsText->SetActive(!hasCards);
  for (const Ref<SceneObject>& holder : CardSlotHolders) holder->SetActive(hasCards);
  ReshuffleButton->SetInteractable(hasCards && RerollsAllowed > 0);
  deckAddDelay_ = std::max(0.f, deckAddDelay_ - Time::Delta());
  if (deckAddDelay_ > 0 || !isOpen_ || !UpgradeMasterParent->Active()) return;

  if (!PendingCards.IsEmpty()) return AdmitPendingCard();
  if (DrawDeck.IsEmpty()) {
    if (!DiscardDeck.IsEmpty()) deckAddDelay_ += DoDiscardSwap() ? ShuffleSeconds : NoShuffleSeconds;
    return;
  }
  const auto slot = std::ranges::find_if(LiveCards, [](const auto& panel) { return !panel; });
  if (slot == LiveCards.end() || CustomUpgradePanelStore.empty()) return;
  DrawToSlot(int(slot - LiveCards.begin()));
  deckAddDelay_ += 0.2f;
}

void SimpleShop::AdmitPendingCard() {
  const auto [card, metadata] = PendingCards.DrawWithMetadata();
  ThePlayer::Get()->UpdateUpgradeStatus(*card, DiscoveredAndInUpgradeDeck);
  DrawDeck.AddToBottom(*card, metadata);
  DrawToUpgradeFromPendingAnim(metadata, *card);
  deckAddDelay_ += deckAddSeconds_;
  deckAddSeconds_ *= 0.94f;
}

void SimpleShop::DrawToUpgradeFromPendingAnim(DeckCardMetadata md, const UpgradeTemplate& upg) {
  SceneObject& flier = Layouts::Make("UpgradeAddEphemeralImage", UpgradeMasterParent.Get());
  Image* image = flier.Find<Image>();
  image->SetPicture(ShopOptionPanel::BackSpriteFor(upg));
  if (md == DeckCardMetadata::BreakpointSource)
    flier.SetPosition(LauncherExperienceBar->SparkParticles->Position());
  Jukebox::Get()->PlayCardDeal(0.8f);
  ++cardsFlyingIn_;
  tween::MoveLocalTo(&flier, DrawPlace->LocalPosition(), deckAddSeconds_)
      .OnEnd({this, &SimpleShop::ProcessDrawToUpgradeAnimationComplete});
  tween::ScaleTo(&flier, 0.2f, deckAddSeconds_).With(Ease::InCirc);
  tween::FadeTo(image, 0, deckAddSeconds_).With(Ease::InCirc);
  DestroyAfter(flier, 2 * deckAddSeconds_ + 0.1);
}

void SimpleShop::ProcessDrawToUpgradeAnimationComplete() {
  --cardsFlyingIn_;
  UpgradeDeckDisplay->Bump();
  ShowDeckCounts();
}

bool SimpleShop::DoDiscardSwap() {
  const Ref<DeckDisplay> emptied = UpgradeDeckDisplay, filled = DiscardDeckDisplay;
  emptied->VisualTransitionToDiscard(DiscardPlace->LocalPosition());
  const bool shuffles = filled->VisualTransitionToUpgrade(DrawPlace->LocalPosition());
  for (const auto& entry : DiscardDeck.Cards())
    ThePlayer::Get()->UpdateUpgradeStatus(*entry.Card, DiscoveredAndInUpgradeDeck);
  std::swap(DrawDeck, DiscardDeck);
  UpgradeDeckDisplay = filled;
  DiscardDeckDisplay = emptied;
  DrawDeck.LogicalShuffle();
  ShowDeckCounts();
  return shuffles;
}

void SimpleShop::DrawToSlot(int slotIndex) {
  DrawDeck.MaybeDoCartographyCheat();
  const UpgradeTemplate& card = DrawDeck.Draw();
  ShopOptionPanel& panel = TakeSOPFromPool();
  LiveCards[slotIndex] = &panel;
  panel.SyncTo(card, true);
  SavedNameOf(slotIndex) = card.UpgradeName;
  ThePlayer::Get()->Flush();

  ShowDeckCounts();
  UpgradeDeckDisplay->Bump();
  Jukebox::Get()->PlayCardDeal();
  PlaceUpgradePanel(panel, slotIndex);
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
  CustomUpgradePanelStore.push_back(&thePanel);
}

void SimpleShop::EmptySlots() {
  LiveCards = {};
  SavedNameOf(0).clear();
  SavedNameOf(1).clear();
  ThePlayer::Get()->Flush();
}

void SimpleShop::ShowDeckCounts() {
  UpgradeDeckDisplay->ShowCount(std::max(0, DrawDeck.GetCount() - cardsFlyingIn_));
  DiscardDeckDisplay->ShowCount(DiscardDeck.GetCount());
  RerollsText->SetText(PlainText(RerollsAllowed));
}

void SimpleShop::ReshuffleClick() {
  Log::Info("rls");
  if (RerollsAllowed <= 0 || !HasCards()) return;
  --RerollsAllowed;
  qzInputModule::Get()->SetFullBlock(true);
  SceneObject& button = ReshuffleButton->Object();
  tween::Kill(&button);
  button.SetLocalScale(1);
  tween::PunchScale(&button, {0.5f, 0.5f, 0.5f}, 0.4f, 10, 0);
  reshuffle_ = Start(DoPeriReshuffle());
}

Routine SimpleShop::DoPeriReshuffle() {
  for (const Ref<ShopOptionPanel>& panel : LiveCards)
    if (panel) ReturnCard(*panel);
  EmptySlots();
  ShowDeckCounts();
  deckAddDelay_ += ShuffleSeconds + DrawDelayAfterPurchaseSeconds;
  co_await Seconds{0.41};

  while (!DiscardDeck.IsEmpty()) DrawDeck.AddToBottom(DiscardDeck.Draw());
  DrawDeck.LogicalShuffle();
  UpgradeDeckDisplay->JustShuffle();
  ShowDeckCounts();
  qzInputModule::Get()->SetFullBlock(false);
}

// It is in the pile at once: its flight may end a frame after the shuffle has begun.
void SimpleShop::ReturnCard(ShopOptionPanel& ret) {
  DrawDeck.AddToBottom(*ret.MyTemplate);
  ++cardsFlyingIn_;
  SendToPile(ret, *UpgradeDeckDisplay, {this, &SimpleShop::ProcessDrawToUpgradeAnimationComplete});
}

void SimpleShop::SendToPile(ShopOptionPanel& panel, const DeckDisplay& pile, Callback<> arrived) {
  SceneObject& object = panel.Object();
  tween::Kill(&object);
  panel.FadeGroup().CatchesRays = false;
  tween::MoveLocalTo(&object, pile.Object().LocalPosition(), 0.4f);
  tween::ColorTo(panel.BackerImage.Get(), {0.6f, 0.6f, 0.8f}, 0.3f);
  tween::ScaleTo(&object, 0, 0.4f).OnEnd({this, [this, &panel, arrived] {
                                            ReturnSOPToPool(panel);
                                            arrived();
                                          }});
}

}  // namespace omnira
