/*
 * Leads the player through a level that must be won: the fight, a comparison of the old and new
 * level, the reward card, and the way back to the game. ItsMorphinTime starts the fight, the
 * controller's Won or Lost chooses the branch, and after a win two button presses carry it on. All
 * stages share step_, which is set once at the start. The level is taken only at the second press,
 * so everything before it must still count from the old one.
 */
#include "prestige/levels/RealtimePrestigeUpAnimator.h"

#include <string>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "prestige/levels/BoosterAddAnimation.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleSwell.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void RealtimePrestigeUpAnimator::OnCreated() {
  FightController->Won.Add({this, &RealtimePrestigeUpAnimator::NotifyPassedTheTrial});
  FightController->Lost.Add({this, &RealtimePrestigeUpAnimator::NotifyFightFail});
}

void RealtimePrestigeUpAnimator::OnStep() {
  // Skipped while another screen lies on top, so the fight isn't followed where the player can't
  // see it.
  if (!IsCovered()) FightController->FollowFight();
}

void RealtimePrestigeUpAnimator::ItsMorphinTime(int fromAL) {
  // An active object means that a level-up is under way. A second request would replace step_
  // beneath the routines that still read it.
  if (Object().Active()) return;
  Log::Info("LM0 morphin requested fromAL  " + std::to_string(fromAL));
  step_.emplace(fromAL);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  Object().SetActive(true);
  PrepForNew();
  FadeIn(*Darkener, 0.3f, 0.8f);
  Prefight();
}

// The same object serves level after level, so this undoes what the last show left behind: a group
// that takes no input, a disabled collect button, and reward parts still switched on.
void RealtimePrestigeUpAnimator::PrepForNew() {
  FadeGroup->SetAlpha(0);
  for (SceneObject* part : {RewardMessageParent.Get(), RewardCollectParticles.Get(), &GoParticles->Object(),
                            &CollectRewardButton->Object()})
    part->SetActive(false);
  FadeGroup->Interactable = true;
  ActualCollectRewardButton->SetInteractable(true);
}

void RealtimePrestigeUpAnimator::Prefight() {
  FadeGroup->Object().SetActive(false);
  FightController->DoTheFight();
}

void RealtimePrestigeUpAnimator::NotifyFightFail() {
  Log::Info("kk0 fight fail");
  Start(LeaveWhenUncovered(&RealtimePrestigeUpAnimator::CloseAfterLoss));
}

bool RealtimePrestigeUpAnimator::IsCovered() const {
  // While the canvas manager isn't live this is false whatever the stack holds, so a pending close
  // goes through.
  return qzCanvasManager::Get()->IsLive() && !ScreenStack::IsOnTop(*this);
}

// Takes the closing step as a member pointer so that loss and win share one wait. The check comes
// before the first wait, so with nothing on top no frame is lost.
Routine RealtimePrestigeUpAnimator::LeaveWhenUncovered(void (RealtimePrestigeUpAnimator::*leave)()) {
  while (IsCovered()) co_await NextFrame{};
  (this->*leave)();
}

void RealtimePrestigeUpAnimator::CloseAfterLoss() {
  PrestigeButton::Get()->ReturnToFightFailed();
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  ThirdTutorialScheduler& lessons = *ThirdTutorialScheduler::Get();
  lessons.MaybeExplainGraduationFail();
  lessons.MaybeShowSecondGraduationFail();
  // The first of these three that returns true stops the chain, so their order is their priority.
  // The two calls above are made in any case.
  if (!lessons.MaybePreventALFiveBalk() && !lessons.MaybeShowDropperReminder())
    lessons.MaybeShowEnchantmentReminder();
  Object().SetActive(false);
}

void RealtimePrestigeUpAnimator::NotifyPassedTheTrial() {
  Start(ShowLevelUp());
}

Routine RealtimePrestigeUpAnimator::ShowLevelUp() {
  const int bonus = ThePlayer::Get()->data.CachedAdvancementLevelValueBonus;
  FadeGroup->Object().SetActive(true);
  Comparison->Show(step_->From, bonus);
  co_await Seconds{0.4};
  tween::FadeTo(FadeGroup.Get(), 1, 0.4f);
  co_await Seconds{0.8};

  // The new header appears 0.4 + 0.2 = 0.6 seconds after this starts, which equals
  // anticipationTime. Change the waits and the swell together, or the text will switch at the
  // wrong moment of the leap.
  SimpleSwell{.anticipationTime = 0.6f, .anticipationScale = {0.9f, 0.8f, 1}, .SwellScale = {1.4f, 1.8f, 1}}
      .Swellergize(Comparison->HeaderText->Object(), 0, 0.5f);
  co_await Seconds{0.4};
  ShakeCamera(1, 0.2f, JuicePriority::CriticallyImportant);
  GoParticles->Object().SetActive(true);
  GoParticles->Emit(70);
  Jukebox::Get()->PlayWithPitch("qzPowerup", 1, 0.9f);
  co_await Seconds{0.2};
  Comparison->ShowHeader(step_->To);
  co_await Seconds{0.2};

  // The cached bonus is still that of the old level, so the new one is worked out here: with 10
  // cached and 5 added by the next level, the display leaps from 10 to 15.
  co_await Comparison->LeapValuesTo(&step_->To, bonus + step_->To.AdditiveValueBonus);
  co_await Seconds{0.3};
  PopUp(CollectRewardButton->Object(), 0.5f);
}

void RealtimePrestigeUpAnimator::CollectRewardFromMainScreen() {
  // Once the reward message is up a press does nothing; otherwise a second reward show would run
  // beside the first.
  if (RewardMessageParent->ActiveSelf()) return;
  FadeGroup->Interactable = false;
  Start(DoActualRewardShow());
}

Routine RealtimePrestigeUpAnimator::DoActualRewardShow() {
  const auto hideComparison = [this] { FadeGroup->Object().SetActive(false); };
  tween::FadeTo(FadeGroup.Get(), 0, 0.5f).Delay(0.1f).OnEnd({this, hideComparison});
  // Stays hidden until the card has turned, so it can't be collected before it is seen.
  ActualCollectRewardButton->Object().SetActive(false);
  CardReward->Object().SetActive(false);
  CardBack->SetActive(true);
  CardBack->SetLocalScale(1);
  PopUp(*RewardMessageParent, 0.5f);
  Jukebox::Get()->Play("Cooking_Game_Ingredient_Pickup_Swish_01");
  co_await KeepInSuspense();
  co_await TurnCard();
  PopUp(ActualCollectRewardButton->Object(), 0.3f);
}

// The card can hardly wait either: it trembles more with every dot.
Routine RealtimePrestigeUpAnimator::KeepInSuspense() {
  constexpr int MostDots = 5;
  for (int dots = 1; dots <= MostDots; ++dots) {
    YouGainedText->SetText("You Found" + std::string(std::size_t(dots), '.'));
    tween::PunchRotation(CardBack.Get(), 2.0f * float(dots), 0.45f);
    // Four waits of 0.6 to 1.0 seconds and a last one of 0.5 make the suspense 2.9 to 4.5 seconds
    // long.
    co_await Seconds{dots < MostDots ? Random::Looks().Range(0.6, 1.0) : 0.5};
  }
}

Routine RealtimePrestigeUpAnimator::TurnCard() {
  // The turn is played with width alone: the back narrows to nothing, then the front opens from
  // zero width.
  tween::ScaleTo(CardBack.Get(), {0, 1, 1}, 0.3f);
  co_await Seconds{0.3};

  const Ref<SceneObject> card = &CardReward->Object();
  card->SetActive(true);
  CardReward->ShowWithoutButton(step_->RewardCard);
  card->SetLocalScale({0, 0.8f, 1});
  tween::ScaleTo(card.Get(), 0.8f, 0.6f);
  co_await Seconds{1};

  ShakeCamera(1.5f, 0.3f, JuicePriority::CriticallyImportant);
  tween::ScaleTo(card.Get(), 1.2f, 0.2f).With(Ease::InCirc);
  Jukebox::Get()->Play("Puzzle_Game_Achievement_01");
  RewardCollectParticles->SetActive(true);
  co_await Seconds{0.2};
  tween::ScaleTo(card.Get(), 1, 0.7f).With(Ease::InOutElastic);
  co_await Seconds{0.4};
}

void RealtimePrestigeUpAnimator::ActualCollectReward() {
  // Further presses end here until PrepForNew enables the button again, so the reward is taken
  // once per show.
  if (!ActualCollectRewardButton->Interactable()) return;
  ActualCollectRewardButton->SetInteractable(false);
  Jukebox::Get()->Play("click_organic_nav_23");
  tween::FadeTo(Darkener.Get(), 0, 0.2f);
  const auto close = [this] { Start(LeaveWhenUncovered(&RealtimePrestigeUpAnimator::CloseGui)); };
  tween::ScaleTo(RewardMessageParent.Get(), 0, 0.4f).With(Ease::InBack).OnEnd({this, close});
  // Called at the press and not when the shrinking ends, so the level is already taken when
  // CloseGui writes the backup.
  step_->TakeWithReward();
}

void RealtimePrestigeUpAnimator::CloseGui() {
  LevelUp::WriteBackup();
  Object().SetActive(false);
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  // From is the level left behind, so this concerns only the step out of level 1.
  if (step_->From.AdvancementLevel == 1 && !LessonGates::KillTutorials())
    MessageController::Get()->DoInitialMessageBehaviour();
  LeagueMechanicManager::Get()->NotifyIslandLevelUp(step_->To.AdvancementLevel);
  ShowBoosterGain();
}

void RealtimePrestigeUpAnimator::ShowBoosterGain() {
  BoosterAddAnimation::CreateAt({}).ShowBoosterGain(false, step_->CountBoosters());
}

}  // namespace omnira
