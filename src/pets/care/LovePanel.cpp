/*
 * Keeps the love bar in step with the pet's status and swaps the care buttons for the level-up
 * button when the bar waits for it. SyncTo sets up a pet; FollowLove then compares its love with
 * boostTarget_ and sends the bar on when it has grown. DoLevelUp raises the level, lets the bar
 * move on and brings the care buttons back.
 */
#include "pets/care/LovePanel.h"

#include <utility>

#include "pets/care/PetCare.h"
#include "pets/records/PetStatus.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"

namespace omnira {

void LovePanel::SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status) {
  pet_ = &pet;
  status_ = std::move(status);
  boostTarget_ = status_->CurrentLove;
  LoveProgressBar->InitWithBreakpoints(PetCare::LoveThresholds(pet, *status_), status_->CurrentLove,
                                       status_->ActiveLoveLevel);
  // CheckAwaitingLevelUp does nothing while the level-up button is active, so one left over from
  // the last pet is put away first.
  OfferCare();
  CheckAwaitingLevelUp();
  UpdateContinuousLevel();
}

void LovePanel::FollowLove() {
  if (status_->CurrentLove > boostTarget_) {
    boostTarget_ = status_->CurrentLove;
    LoveProgressBar->BoostAnimation(boostTarget_);
  }
  CheckAwaitingLevelUp();
  UpdateContinuousLevel();
}

void LovePanel::CheckAwaitingLevelUp() {
  SceneObject& levelUp = LevelUpButton->Object();
  // FollowLove comes here in each frame; leaving when the button is already up keeps the sound and
  // the shake to one time.
  if (!LoveProgressBar->AwaitingUserLevelUp || levelUp.ActiveSelf()) return;
  Jukebox::Get()->Play("Vibrant_Game__Ding_Touch_1");
  tween::PunchScale(Sheet.Get(), {0.1f, 0.1f}, 0.1f);
  ShakeCamera(0.2f, 0.1f);
  Actions->SetActive(false);
  levelUp.SetActive(true);
  Pulse{.Peak = 1.1f}.Start(*LevelUpPulse);
}

// The more cooldowns run, the faster love grows, and the stripes of the bar drift.
void LovePanel::UpdateContinuousLevel() {
  constexpr float ScrollRates[] = {-0.02f, -0.1f, -0.2f, -0.3f};
  const int running = PetCare::CountRunningCooldowns(*status_);
  const bool isHighest = status_->ActiveLoveLevel >= status_->GetLoveLevelCap(*pet_);
  BarText->SetText(isHighest ? "Highest Level" : "");
  LoveParticles->SetActive(running > 0);
  if (LoveProgressBar->AwaitingUserLevelUp) return;
  LoveProgressBar->PassiveProgressIndicator->Object().SetActive(!isHighest);
  // PetCare counts three cooldowns at most, so running is 0 to 3 and fits the four rates.
  LoveProgressBar->PassiveProgressIndicator->scrollRate = ScrollRates[running];
  LoveProgressBar->SparkParticles->SetActive(running > 0 && !isHighest);
}

void LovePanel::OfferCare() {
  Pulse::Stop(*LevelUpPulse);
  LevelUpButton->Object().SetActive(false);
  Actions->SetActive(true);
}

void LovePanel::DoLevelUp() {
  if (!LoveProgressBar->AwaitingUserLevelUp) return;
  PetCare::RaiseLevel(*pet_);
  LoveProgressBar->WrapGreenlit(status_->CurrentLove);
  OfferCare();
  LevelRaised();
}

}  // namespace omnira
