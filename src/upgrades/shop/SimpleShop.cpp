/*
 * Opens, refreshes and closes the launcher shop, and passes purchases on to the panels that do the
 * work. ShowYourselfYouCoward marks the shop open, starts the visit afresh, fills the panels and
 * shows the screen; DoClose ends that visit once and then runs what follows the shop. In between,
 * isOpen_ and hasBought_ decide whether a lost focus flushes the player's data and whether the
 * close button is obeyed. Card purchases arrive from the buttons wired in OnCreated, while project
 * cards report job by job until PleaseCollect, which ends the visit.
 */
#include "upgrades/shop/SimpleShop.h"

#include <utility>

#include "cast/launch/ComeHome.h"
#include "engine/world/Particles.h"
#include "foundation/NumberTexts.h"
#include "missions/lessons/LessonGates.h"
#include "session/clock/TimedEventController.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Nudge.h"
#include "shell/screens/ScreenStack.h"
#include "shell/screens/qzCanvasEffects.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/projects/ProjectOptionDisplay.h"
#include "upgrades/projects/ProjectRules.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/FirstVisits.h"
#include "upgrades/shop/ShopLessons.h"

namespace omnira {

void SimpleShop::OnCreated() {
  lessons_ = &Object().Add<ShopLessons>(*this);
  // The reference is captured by value, which ties each button to its own panel, whichever card
  // that panel shows later.
  for (const Ref<ShopOptionPanel>& panel : Cards->CustomUpgradePanelStore)
    panel->PurchaseButton->Clicked.Add({this, [this, panel] { DoPurchase(*panel); }});
  // Its card flies in after the message.
  Launcher->ExperienceUnlocked.Add({this, [this] { Cards->HoldBack(0.2f); }});
  EventPublisher::Get()->UpgradeCostsChanged.Add({this, &SimpleShop::SimpleShop_UpgradeCostsChanged});
  // A purchase that doesn't pass through DoPurchase counts for the visit too.
  EventPublisher::Get()->UpgradePurchased.Add({this, [this](UpgradeCategory, int) { hasBought_ = true; }});
}

void SimpleShop::ShowYourselfYouCoward() {
  Object().SetActive(true);
  isOpen_ = true;
  hasBought_ = false;
  SetMode(true);
  InitIfRequired();
  CountVisit();
  const double gift = FirstVisits::HandOutGold();

  ScreenStack::Open(*this, "CashRegisterMod");
  EventPublisher::Get()->FireShopOpened();
  UpdateLockStatus();
  if (gift > 0)
    GenericCentralNotification::SelfInstantiateAndGoWithText(
        "<style=Gold>+" + Helpers::StringFormatPurse(gift) + "</style>", 2);
  lessons_->ShopOpened();
}

void SimpleShop::InitIfRequired() {
  Launcher->SetUp();
  Cards->LayOut();
  RefreshPanels();
}

void SimpleShop::RefreshPanels() {
  Launcher->RefreshPanels();
  Cards->Refresh();
}

void SimpleShop::CountVisit() {
  ThePlayer& player = *ThePlayer::Get();
  player.SetSimpleStat(Counters::CatchesSinceLastShopVisit, 0);
  player.IncrementSimpleMaximumStat(Counters::ShopVisitsThisOmnira);
  // Stores the number of casts, not a time: opened at 120 casts and looked at again at 150, the
  // difference gives 30 since the visit.
  player.SetSimpleStat(Counters::LifetimeLastGoldShopOpenedAt, player.data.LifetimeCasts);
}

// Acts only when focus is lost during a visit. Animations are ended before the flush, so that
// whatever ending them changes is part of it.
void SimpleShop::OnFocus(bool gained) {
  if (gained || !isOpen_) return;
  Launcher->FinishAnimations();
  ThePlayer::Get()->ForceFlush(true);
}

// Only this way out asks the buttons. DoClose itself doesn't, so HideYourselfYouBraver and
// PleaseCollect close the shop in any case.
void SimpleShop::CloseClick() {
  const std::vector<Button*> toPress = ButtonsThatKeepItOpen();
  if (toPress.empty()) return DoClose();
  for (Button* button : toPress) Nudge(button->Object());
}

// Nobody is held for a button that can't be pressed: there would be no way out.
std::vector<Button*> SimpleShop::ButtonsThatKeepItOpen() const {
  // Nothing to buy gives an empty list. Anything gives the launcher button and those of the dealt
  // cards, until a purchase releases the player. Any other answer gives the launcher button alone,
  // and there hasBought_ makes no difference.
  const FirstVisits::ToBuy toBuy = FirstVisits::WhatIsToBuy();
  if (toBuy == FirstVisits::ToBuy::Anything && hasBought_) return {};
  std::vector<Button*> buttons;
  if (toBuy != FirstVisits::ToBuy::Nothing)
    buttons.push_back(Launcher->LauncherQualityButton->PurchaseButton.Get());
  for (const Ref<ShopOptionPanel>& panel : Cards->LiveCards)
    if (panel && toBuy == FirstVisits::ToBuy::Anything) buttons.push_back(panel->PurchaseButton.Get());
  std::erase_if(buttons,
                [](const Button* button) { return !button->Interactable() || !button->Object().Active(); });
  return buttons;
}

void SimpleShop::DoClose() {
  // Clears the flag and tests its old value in one step, so a second call in the same visit, even
  // from a callback below, repeats nothing.
  if (!std::exchange(isOpen_, false)) return;
  Launcher->EndVisit();
  ThePlayer::Get()->ForceFlush(false);
  Jukebox::Get()->Play("smooth_button_click05");
  Cards->EndVisit();
  Object().Get<qzCanvasEffects>().DoFancyDisappearInactivateAndUnmanage(
      {this, [] { EventPublisher::Get()->FireGeneratorChanged(); }});
  // The member is emptied before the call, so the callback runs once and may set a successor
  // without having it wiped.
  std::exchange(FinishedCallback, {})();
  lessons_->ShopClosed();
  if (PlayerActivity::CurrentState() == GameState::HandlingSingleGuiPull) ComeHome(false);
}

void SimpleShop::SetMode(bool upgrade) {
  // Has to come before the launcher's object is switched off below.
  if (!upgrade) Launcher->FinishAnimations();
  UpgradePanelHeader->Object().SetLocalScale(upgrade ? 1.2f : 0.8f);
  ProjectPanelHeader->Object().SetLocalScale(upgrade ? 0.8f : 1.2f);
  Launcher->Object().SetActive(upgrade);
  Projects->Object().SetActive(!upgrade);
  LockPanelParent->SetActive(upgrade);
  UIBackgroundImage->SetPicture(upgrade ? "VeryTallUIBackNoHeader" : "FullHeightScrollingHeader");
  if (upgrade) return;
  Projects->Fill();
  lessons_->ProjectsShown();
}

// Where no lesson will open the projects, nothing tells of them.
void SimpleShop::UpdateLockStatus() {
  // Locked with a lesson to come shows header and lock; locked without one shows neither; unlocked
  // shows the header alone.
  const bool isUnlocked = LessonGates::IsProjectsFullyUnlocked() || lessons_->HasUnlockedProjects();
  const bool willOpen = LessonGates::ShouldProcHatchingCanBeYourFirstProject();
  ProjectPanelHeader->Object().SetActive(isUnlocked || willOpen);
  ProjectLockPanel->Object().SetActive(!isUnlocked && willOpen);
}

void SimpleShop::DoPurchase(ShopOptionPanel& panelClicked) {
  // Taken before Buy, so that the later steps speak of the card bought, whatever the panel shows
  // by then.
  const UpgradeTemplate& card = *panelClicked.MyTemplate;
  if (!Cards->Buy(panelClicked)) return;
  hasBought_ = true;
  Launcher->BoostLauncherExperience();
  Launcher->CheckPanelUpgradedByCustomUpgade(card.Ranks.front());
  RefreshPanels();
}

void SimpleShop::NotifyJobStart(ProjectOptionDisplay& card) {
  if (!card.SyncedJob) return;
  lessons_->JobStarts(card);
  card.TransitionToActiveDisplay(TimedEventController::Get()->StartJob(*card.SyncedJob));
  // Comes after the start, so that the other cards are judged by what is left.
  Projects->UpdateAffordability();
}

void SimpleShop::NotifyJobRushed(ProjectOptionDisplay& card) {
  card.TransitionToJobReadyForCollection();
}

// If Collect refuses, the card and the shop stay as they are. The effect hangs on the overlay and
// not on the shop, so it can outlast DoClose.
void SimpleShop::PleaseCollect(ProjectOptionDisplay& card) {
  if (!ProjectRules::Collect(card.WatchedJob)) return;
  Particles& effect =
      Particles::Create("AttractorEffect", qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  DestroyAfter(effect.Object(), 2);
  Projects->Remove(card);
  DoClose();
}

}  // namespace omnira
