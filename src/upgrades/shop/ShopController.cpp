/*
 * Connects the home view with the launcher shop: it shows the banked gold, lets collected items
 * fly into the shop button, and opens or closes the shop. The gold of an item is promised when it
 * takes off and paid when it lands. A finished project makes the button hop until ClickedyClick
 * stops it and starts the celebration.
 */
#include "upgrades/shop/ShopController.h"

#include <utility>

#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/HomeFlight.h"
#include "columns/loot/LootBank.h"
#include "foundation/NumberTexts.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "upgrades/dormant/UpgradeGui.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

void ShopController::ShowGold() {
  BankedDisplay->SetGoldValue(ThePlayer::Get()->data.BankedGold, CurrencyType::Gold,
                              UCDDisplayOptions::ExtraPrecise);
}

void ShopController::ConsumeMe(ActiveLootItem& item, bool visualOnly) {
  item.LeaveWorld();
  SceneObject& object = item.Object();
  object.SetLocalScale(object.LocalScale() * (2 * CombinedLootDisplay::ItemScaleCurve.At(1)));
  Random& random = Random::Looks();
  const Vec3 swing{random.Range(-0.2f, -0.15f), random.Range(0.05f, 0.15f)};
  const Vec3 home = InputManager::Get()->ShopButton->Object().Position();
  PendingGains::Gain gold;
  if (!visualOnly)
    gold = PendingGains::Get()->Promise({.Kind = item.IsShiny ? GainKind::ShinyItem : GainKind::BoxItem,
                                         .Name = item.BaseTemplate->DisplayName,
                                         .Amount = LootBank::Worth(*item.BaseTemplate, item.IsShiny)});
  // Captures the gain by value, because it runs after this method has returned. The check for
  // IsPaid keeps a gain that was settled during the flight from being paid twice.
  const auto arrive = [this, gold] {
    InputManager::Get()->PunchShopButton();
    if (gold.IsPaid()) return;
    gold.Pay();
    tween::PunchScale(&BankedDisplay->Object(), {0.1f, 0.1f}, 0.2f);
  };
  FlyHome(object, *item.IconRenderer, swing, home).OnEnd({this, arrive});
}

void ShopController::ClickedyClick() {
  if (SimpleShop::IsOpen())
    SimpleShop::Get()->DoClose();
  else
    SimpleShop::Get()->ShowYourselfYouCoward();
  if (completeAndWaiting_.Running()) CelebrateProject();
}

void ShopController::ProcessGet() {
  // A second call during a hop would store a place in mid-air as the button's resting place.
  if (completeAndWaiting_.Running()) return;
  SceneObject* button = &InputManager::Get()->ShopButton->Object();
  buttonPlace_ = button->LocalPosition();
  completeAndWaiting_ =
      tween::Sequence(
          {tween::JumpLocalTo(button, buttonPlace_, 50, 1, 1).With(Ease::OutBounce), tween::Wait(button, 1)})
          .Loop(ForEver);
}

void ShopController::CelebrateProject() {
  InputManager& input = *InputManager::Get();
  completeAndWaiting_.Kill();
  // Killing the tween can leave the button in mid-hop, so it is put back where ProcessGet found
  // it.
  input.ShopButton->Object().SetLocalPosition(buttonPlace_);
  if (!PendingUpgrade) return;
  // Must be read before the transition, which replaces the current state.
  ModeToPopBackTo = PlayerActivity::CurrentState();
  PlayerActivity::TransitionTo(GameState::HoldThePressesDoingUpgradeShenanigans);
  UpgradeGui::Get()->UpgradeFinishedResearch(*PendingUpgrade);
}

void ShopController::UpdatePassiveRateDisplay(double calculatedPassiveRate) {
  PassiveRateDisplay->SetText("<style=GoldRate> " + Helpers::StringFormatBigNumber(calculatedPassiveRate) +
                              "<size=60%>/m</size>");
}

void ShopController::WithdrawFromBank(double cost) {
  ThePlayer::Get()->RemoveBankedGold(cost, true);
  // Shows the new amount at once instead of at the next step.
  ShowGold();
}

}  // namespace omnira
