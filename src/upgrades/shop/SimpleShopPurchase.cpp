/*
 * Carries out the purchase of a dealt card, from the click to its arrival at the prestige button.
 * DoPurchase books it in Table first; experience, texts and flights follow. A final rank clears
 * the slots: the bought panel flies off, the others go to the discard pile, and StepDeck can deal
 * anew after the delay. With any other rank the cards stay, and the panel is synced again.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/ui/Layouts.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/Floating.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

void SimpleShop::DoPurchase(ShopOptionPanel& panelClicked) {
  // A panel that has left LiveCards, such as one already flying off, is refused here, so a card
  // can't be bought twice by a late click.
  const auto clicked = std::ranges::find(LiveCards, &panelClicked, &Ref<ShopOptionPanel>::Get);
  if (clicked == LiveCards.end()) return;
  const UpgradeTemplate& card = *panelClicked.MyTemplate;
  Jukebox::Get()->PlayPurchase();
  // The place in LiveCards is also the number of the slot in Table.
  Table.Buy(int(clicked - LiveCards.begin()));
  BoostLauncherExperience(card.ExperienceGain);
  ShowGetText(panelClicked);
  CheckPanelUpgradedByCustomUpgade(panelClicked.TargetRank());
  if (!panelClicked.IsFinalRank()) return OfferAgain(panelClicked);

  FlyToIsland(panelClicked);
  // The bought panel is left out, because ReturnCard would kill the flight that FlyToIsland has
  // just begun.
  for (const Ref<ShopOptionPanel>& other : std::exchange(LiveCards, {}))
    if (other && other != &panelClicked) ReturnCard(*other, *DiscardDeckDisplay);
  deckAddDelay_ += DrawDelayAfterPurchaseSeconds;
  if (card.Tier >= CardRules::FamiliarTier()) {
    ShakeCamera(0.2f, 0.4f);
    Fricter::Get()->RequestFriction(Fricter::StrongRampCurve, 0.5f, JuicePriority::Important, 0.1f);
  }
  RefreshPanels();
}

void SimpleShop::ShowGetText(const ShopOptionPanel& panel) {
  constexpr float Scale = 1.2f,
                  AboveCard = 310;  // on the card that is dealt next, it would seem to speak of that one
  SceneObject& text = Layouts::Make("CardGetText", UpgradeMasterParent.Get());
  Label* label = text.Find<Label>();
  label->SetText(panel.TargetRank().UpgradeNotificationText);
  text.SetLocalPosition(panel.Object().LocalPosition() + Vec3{0, AboveCard});
  text.Find<Floating>()->FullScale = Scale;
  tween::ScaleTo(&text, Scale, 0.4f).With(Ease::OutBack);
  tween::MoveLocalBy(&text, {0, 50}, 1.4f);
  tween::FadeTo(label, 0, 0.3f).Delay(0.9f);
  DestroyAfter(text, 1);
}

// No card of the game has a second rank.
void SimpleShop::OfferAgain(ShopOptionPanel& panel) {
  Log::Error("Legacy Rank Upgrade");
  tween::PunchScale(&panel.Object(), {0.1f, 0.1f, 0.1f}, 0.2f);
  panel.BounceDescription();
  ShakeCamera(0.1f, 0.2f);
  panel.SyncTo(*panel.MyTemplate, true);
}

// Above the shop, which covers the button that it flies to.
void SimpleShop::FlyToIsland(ShopOptionPanel& panel) {
  SceneObject& object = panel.Object();
  tween::Kill(&object);
  panel.FadeGroup().CatchesRays = false;
  object.SetParentKeepingPlace(qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  // The tweens work in the parent's space, so the button's place is converted, and only after the
  // change of parent. With home at (100, 50), the path leads through (-200, 550).
  const Vec3 home =
      object.Parent()->ToWorld().Inverse().Apply(PrestigeButton::Get()->CenterPoint->Position().Flat());
  const std::array path{home + Vec3{-300, 500}, home};
  const auto arrive = [this, &panel] {
    PrestigeButton::Get()->ReceiveItem();
    ReturnSOPToPool(panel);
  };
  tween::MoveLocalThrough(&object, path, 0.4f);
  tween::ScaleTo(&object, 1.4f, 0.2f).With(Ease::OutBack);
  // Growing takes 0.2 seconds and shrinking another 0.2, so the panel vanishes and arrives as the
  // path of 0.4 ends.
  tween::ScaleTo(&object, 0, 0.2f).With(Ease::InSine).Delay(0.2f).OnEnd({this, arrive});
}

}  // namespace omnira
