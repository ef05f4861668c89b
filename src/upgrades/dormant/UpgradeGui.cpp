/*
 * Leads the player from a finished project to the choice of the next. Celebrate, HideAndSwitch,
 * OfferChoices and ConfirmNextProject are timed routines, and CurrentMode tells the clicks which
 * of these stages they fall in. A temporary copy of the project's picture flies between the left
 * button and the middle, while the resting picture is hidden. The same labels serve both the
 * celebration and the choice, so running fades are killed before new values are set.
 */
#include "upgrades/dormant/UpgradeGui.h"

#include <initializer_list>

#include "engine/scene/CopyLooks.h"
#include "foundation/definitions/Database.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Shaker.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/ShopController.h"

namespace omnira {
namespace {

// A fade still running would overwrite the new alpha, so it is killed first.
void SetAlpha(Graphic& graphic, float alpha) {
  tween::Kill(&graphic);
  graphic.SetAlpha(alpha);
}

// Hands back the tween so that the caller can delay it; older tweens on the graphic stop at once,
// even if the new one starts later.
Tween FadeOut(Graphic& graphic) {
  tween::Kill(&graphic);
  return tween::FadeTo(&graphic, 0, 0.1f);
}

}  // namespace

void UpgradeGui::Activate() {
  // Going from celebration to choice calls this again on an open screen. The early return keeps
  // the reset below from running then, and OfferChoices does its own.
  if (Object().Active()) return;
  Object().SetActive(true);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  for (Label* text : {UpgradeName.Get(), UpgradeText.Get(), UpgradeCompleteCelebrationText.Get()})
    SetAlpha(*text, 0);
  for (const auto& option : Options) option->Object().SetActive(false);
  for (SceneObject* part :
       {&UpgradeSelector->Object(), UpgradeHappyBacker.Get(), UpgradeCelebrationParticles.Get()})
    part->SetActive(false);
  RightButton->SetInteractable(false);
  SetAlpha(*RightImage, 0);
}

void UpgradeGui::Deactivate() {
  if (!Object().Active()) return;
  if (ephemeralUpgradeIcon_) ephemeralUpgradeIcon_->Object().Destroy();
  Object().SetActive(false);
  qzCanvasManager::Get()->UnmanageCanvas(*this);
}

void UpgradeGui::UpgradeFinishedResearch(const UpgradeTemplate& pendingUpgrade) {
  Activate();
  // The effects are registered before the show begins, so cutting the celebration short loses none
  // of them.
  for (const UpgradeRank& rank : pendingUpgrade.Ranks)
    BattlefieldFilter::Get()->RegisterPersistentEffect(pendingUpgrade.UpgradeName, rank.RankToken,
                                                       rank.RankTokenValue);
  Start(Celebrate(&pendingUpgrade));
}

// Takes a pointer that is used after several waits, so the template has to outlive the routine.
Routine UpgradeGui::Celebrate(const UpgradeTemplate* card) {
  CurrentMode = UpgradeGuiMode::ShowingAttainedUpgrade;
  ShopButtonImage->SetPicture(card->UpgradeIconName);
  // Copied while the button's picture has its new look and place; only then is the original
  // hidden, and the copy takes over.
  MakeEphemeralIcon(*ShopButtonImage, 0.75f);
  ShopButtonImage->Object().SetActive(false);
  tween::MoveLocalTo(&ephemeralUpgradeIcon_->Object(), {0, 100}, 0.1f);
  tween::ScaleTo(&ephemeralUpgradeIcon_->Object(), 1.5f, 0.3f);
  co_await Seconds{0.1};

  RightImage->SetPicture("ContinueButton");
  RightButton->SetInteractable(true);
  FadeIn(*RightImage, 0.1f);
  Flasher::Get()->RequestFlash({1, 1, 1, 0.8f}, 0.2f);
  UpgradeCelebrationParticles->SetActive(true);
  co_await Seconds{0.05};

  PopUp(*UpgradeHappyBacker, 0.1f);
  AfterEvenIfHidden(5, [this] { UpgradeCelebrationParticles->SetActive(false); });
  ShakeCamera(0.5f, 0.2f);
  co_await Seconds{0.1};

  LeftButton->Object().SetActive(false);
  InputManager::Get()->GoDarken();
  co_await Seconds{0.1};

  UpgradeCompleteCelebrationText->SetText("Project Complete!");
  FadeIn(*UpgradeCompleteCelebrationText, 0.2f);
  PopUp(UpgradeCompleteCelebrationText->Object(), 0.2f);
  co_await Seconds{0.1};

  Describe(*card);
  FadeIn(*UpgradeName, 0.2f);
  FadeIn(*UpgradeText, 0.2f).Delay(0.1f);
  tween::PunchScale(&RightButton->Object(), {1.05f, 1.05f, 1.05f}, 0.1f).Delay(2);
}

void UpgradeGui::RightClick() {
  if (CurrentMode == UpgradeGuiMode::ShowingAttainedUpgrade) {
    // Stops a celebration that is still under way, which would otherwise fade texts in again while
    // HideAndSwitch fades them out.
    StopRoutines();
    Start(HideAndSwitch());
  } else if (CurrentMode == UpgradeGuiMode::SelectingNextUpgrade && SelectedCard) {
    Start(ConfirmNextProject());
  }
}

Routine UpgradeGui::HideAndSwitch() {
  FadeOut(*UpgradeCompleteCelebrationText);
  FadeOut(*ephemeralUpgradeIcon_).Delay(0.05f);
  FadeOut(*UpgradeName).Delay(0.1f);
  FadeOut(*UpgradeText).Delay(0.15f);
  // Set before the first wait: a further right click then finds the selecting mode without a card,
  // and does nothing.
  CurrentMode = UpgradeGuiMode::SelectingNextUpgrade;
  SelectedCard = nullptr;
  // The icon's fade starts at 0.05 and lasts 0.1, so it is over at 0.15 and the icon can go at
  // 0.16.
  co_await Seconds{0.16};
  ephemeralUpgradeIcon_->Object().Destroy();
  co_await Seconds{0.04};
  ShowYourStuff();
}

void UpgradeGui::ShowYourStuff() {
  Activate();
  CurrentMode = UpgradeGuiMode::SelectingNextUpgrade;
  SelectedCard = nullptr;
  Start(OfferChoices());
}

Routine UpgradeGui::OfferChoices() {
  // Asks for no more choices than there are cards, as the loop below uses one index for both. With
  // fewer, the remaining cards stay hidden.
  const auto choices =
      Database::Get()->GetBottomXUnclaimedAndUnlockedUpgrades(int(Options.size()), CardType::Standard);
  LeftImage->SetPicture("BackButton");
  FadeIn(*LeftImage, 0.1f);
  ShopButtonImage->Object().SetActive(false);
  RightButton->SetInteractable(false);
  SetAlpha(*RightImage, 0);
  for (const auto& option : Options) option->Object().SetActive(false);
  UpgradeCompleteCelebrationText->SetText("Select Next Project");
  FadeIn(*UpgradeCompleteCelebrationText, 0.1f);
  for (std::size_t i = 0; i < choices.size(); ++i) {
    Options[i]->SyncToTemplate(*choices[i]);
    Options[i]->Appear();
    co_await Seconds{0.1};
  }
}

// Clicks count only while selecting, so a card clicked during the closing animation cannot replace
// the confirmed one. Clicking another card before that simply moves the selection.
void UpgradeGui::NotifyCardClick(UpgradeCard& card) {
  if (CurrentMode != UpgradeGuiMode::SelectingNextUpgrade) return;
  SelectedCard = &card;
  UpgradeSelector->Object().SetActive(true);
  UpgradeSelector->Object().SetLocalPosition(card.Object().LocalPosition());
  Describe(*card.MyTemplate);
  RightImage->SetPicture("PurchaseButton");
  RightButton->SetInteractable(true);
  // The list type is spelled out because images and labels are different pointer types, from which
  // no common one would be deduced.
  for (Graphic* part : std::initializer_list<Graphic*>{UpgradeSelector.Get(), UpgradeName.Get(),
                                                       UpgradeText.Get(), RightImage.Get()})
    SetAlpha(*part, 1);
}

Routine UpgradeGui::ConfirmNextProject() {
  // Leaving the selecting mode first makes further clicks on the cards or the right button do
  // nothing.
  CurrentMode = UpgradeGuiMode::ClosingSelf;
  RightButton->SetInteractable(false);
  for (Graphic* part : std::initializer_list<Graphic*>{RightImage.Get(), UpgradeSelector.Get(),
                                                       UpgradeCompleteCelebrationText.Get(),
                                                       UpgradeText.Get(), UpgradeName.Get()})
    FadeOut(*part);
  InputManager::Get()->ReleaseUIDarkener();
  LeftImage->SetPicture("ShopButton");
  FadeIn(*LeftImage, 0.1f);
  ShopButtonImage->Object().SetActive(false);

  // The copy starts from the chosen card and has to be made before that card's own picture is
  // hidden.
  MakeEphemeralIcon(*SelectedCard->UpgradeImage, 0.8f);
  SceneObject& icon = ephemeralUpgradeIcon_->Object();
  tween::ScaleTo(&icon, 0.75f, 0.3f);
  // Flies to the place of the hidden button picture, which EphemeralHasReturned shows again on
  // arrival.
  tween::MoveTo(&icon, ShopButtonImage->Object().Position(), 0.3f)
      .OnEnd({this, &UpgradeGui::EphemeralHasReturned});
  SelectedCard->UpgradeImage->Object().SetActive(false);
  co_await Seconds{0.1};

  for (const auto& option : Options) option->Disappear();
  UpgradeHappyBacker->SetLocalScale(0);
}

void UpgradeGui::EphemeralHasReturned() {
  ShopButtonImage->Object().SetActive(true);
  // The picture is read from the flying copy, so this must come before the copy is destroyed.
  ShopButtonImage->SetPicture(ephemeralUpgradeIcon_->Picture());
  ephemeralUpgradeIcon_->Object().Destroy();
}

void UpgradeGui::LeftClick() {
  InputManager& input = *InputManager::Get();
  input.ReleaseUIDarkener();
  // The state goes back only if this screen's own state is current, and before the buttons are set
  // for it.
  if (PlayerActivity::CurrentState() == GameState::HoldThePressesDoingUpgradeShenanigans)
    PlayerActivity::TransitionTo(ShopController::Get()->ModeToPopBackTo);
  input.SetButtonsForState();
  Deactivate();
}

void UpgradeGui::MakeEphemeralIcon(const Image& original, float scale) {
  SceneObject& icon = CopyLooks(original.Object(), &Object());
  // The original may be hidden at this point, so the copy is switched on explicitly.
  icon.SetActive(true);
  icon.SetPosition(original.Object().Position());
  icon.SetLocalScale(scale);
  ephemeralUpgradeIcon_ = icon.Find<Image>();
}

void UpgradeGui::Describe(const UpgradeTemplate& card) {
  UpgradeName->SetText(card.UpgradeName);
  UpgradeText->SetText(card.FormattedUpgradeText);
}

}  // namespace omnira
