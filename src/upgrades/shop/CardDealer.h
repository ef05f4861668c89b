#pragma once

#include <array>
#include <string_view>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/shop/CardTable.h"
#include "upgrades/shop/DeckDisplay.h"

namespace omnira {

// Shows the card table of the launcher shop. Whatever is due there it does when the last move has been seen.
class CardDealer final : public Component {
 public:
  CardTable Table;
  std::array<Ref<ShopOptionPanel>, 2> LiveCards;                                 // what lies in its slots
  Widgets<ShopOptionPanel> CustomUpgradePanelStore{this, "CustomUpgradePanel"};  // the idle ones

  // Begins a new visit.
  void LayOut();
  // Shows the prices and counts as they are now.
  void Refresh();
  void HoldBack(float seconds) { deckAddDelay_ += seconds; }
  // Only a card that lies in a slot can be bought: false for any other.
  bool Buy(ShopOptionPanel& panel);
  void ReshuffleClick();
  // Maybe in the middle of a reroll.
  void EndVisit();
  int GetActualDeckCount() const { return Table.DrawDeck.GetCount(); }

  void OnCreated() override;
  void OnStep() override;

 private:
  // One deck action waits for the other, so that each can be seen.
  static constexpr float FirstDeckAddSeconds = 0.3f, ShuffleSeconds = 1.3f, NoShuffleSeconds = 0.5f,
                         DrawDelayAfterPurchaseSeconds = 0.05f;

  void SimpleShop_UpgradeUnlocked(std::string_view notifierSourceHint, const UpgradeTemplate& card);
  void AdmitPendingCard();
  void DrawToUpgradeFromPendingAnim(UpgradeDeck::Entry entry);
  void ProcessDrawToUpgradeAnimationComplete();
  void DoDiscardSwap();
  void DrawToSlot();
  void PlaceUpgradePanel(ShopOptionPanel& panel, int slotIndex);
  void ReconcileUpgradeSlot(int slotIndex);
  ShopOptionPanel& TakeSOPFromPool();
  void ReturnSOPToPool(ShopOptionPanel& thePanel);
  void ShowDeckCounts();
  void SayWhyEmpty(bool isEmpty);
  Routine DoPeriReshuffle();
  void ReturnCard(ShopOptionPanel& ret, const DeckDisplay& pile);
  void ShowGetText(const ShopOptionPanel& panel);
  void OfferAgain(ShopOptionPanel& panel);
  void ClearSlots(ShopOptionPanel& bought);
  void FlyToIsland(ShopOptionPanel& panel);

  Widget<DeckDisplay> UpgradeDeckDisplay{this, "UpgradeDeckDisplay"},
      DiscardDeckDisplay{this, "DiscardDeckDisplay"};
  Widget<SceneObject> DrawPlace{this, "DrawPlace"}, DiscardPlace{this, "DiscardPlace"};
  Widget<SceneObject> SOPParent{this, "SOPParent"};
  Widget<CanvasGroup> CardGroup{this, "SOPParent"};
  Widget<Label> NoCardsText{this, "NoCardsText"};
  Widgets<SceneObject> CardSlotHolders{this, "CardSlotHolder"};
  ButtonWidget ReshuffleButton{this, "ReshuffleButton", &CardDealer::ReshuffleClick};
  ButtonWidget DiscardReshuffleButton{this, "DiscardReshuffleButton", &CardDealer::ReshuffleClick};
  Widget<Label> RerollsText{this, "RerollsText"};
  Widget<SceneObject> SparkParticles{this, "SparkParticles"};  // of the experience bar, which unlocks cards
  float deckAddDelay_ = 0;
  float deckAddSeconds_ = FirstDeckAddSeconds;
  int cardsFlyingIn_ = 0;  // in the draw pile, but not yet counted on it
  RoutineHandle reshuffle_;
  bool isVisited_ = false;
};

}  // namespace omnira
