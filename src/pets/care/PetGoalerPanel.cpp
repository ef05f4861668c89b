/*
 * Shows one pet's goal, what its claims have earned so far, and the button that claims it.
 * SyncToPet takes over the pet and a status shared with the caller; from then on each step asks
 * PetGoals whether the goal is met. A claim changes that status at once. The routine that follows
 * is only a show, and it ends on the goal already stored, so it can be stopped at any point.
 */
#include "pets/care/PetGoalerPanel.h"

#include <algorithm>

#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "pets/care/Offer.h"
#include "pets/care/PetGoals.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetStatus.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"

namespace omnira {
namespace {

constexpr float TextRestY = 6;

}  // namespace

void PetGoalerPanel::SyncToPet(const PetTemplate& pet, std::shared_ptr<PetStatus> status) {
  MaybeForceFinishGoalerReveal();
  pet_ = &pet;
  status_ = std::move(status);
  ShowGoal(PetGoals::CurrentGoaler(*status_));
  ShowMultiplier();
  SyncClaimButton();
}

void PetGoalerPanel::OnStep() {
  // Speed falls by about 4% a second: 2 is down to roughly 1.34 after ten seconds. The lower bound
  // keeps a reveal from running slower than normal.
  revealSpeed_ = std::clamp(revealSpeed_ * (1 - 0.04f * Time::Delta()), 1.0f, 4.0f);
  if (status_) SyncClaimButton();
}

void PetGoalerPanel::ShowGoal(const PetGoalerDefinition& goal) {
  // A reveal cut short can leave the text faded and out of place. Its fade runs on the label and
  // its move on the object, so both have to be killed before either is set back.
  tween::Kill(GoalerText.Get());
  tween::Kill(&GoalerText->Object());
  SetLocalY(GoalerText->Object(), TextRestY);
  GoalerText->SetAlpha(1);
  GoalerText->SetText(
      Helpers::OutlineStyles(PetGoals::RectifyFriendlyText(goal, status_->CurrentGoalerLevel)));
}

void PetGoalerPanel::ShowMultiplier() {
  const double factor =
      PetGoalerDefinition::GetMutiplierForGoalerIncrementsCompleted(status_->CurrentGoalerIncrements);
  ActiveMultiplierText->SetText("<style=GoldRate>" + PlainText(factor) + "x</style>");
}

void PetGoalerPanel::SyncClaimButton() {
  const bool isMet = !reveal_.Running() && PetGoals::CanClaim(*status_);
  Offer(*ClaimButton, *ClaimText, isMet);
  SceneObject& words = ClaimText->Object();
  // This runs on each step, so the pulse is touched only when the answer changes.
  if (isMet == Pulse::IsOn(words)) return;
  isMet ? Pulse{.Peak = 1.12f, .Seconds = 0.45f}.Start(words) : Pulse::Stop(words);
}

void PetGoalerPanel::ClaimClick() {
  // PetGoals::Claim doesn't check that the goal is met, so this test must come first.
  if (!ClaimButton->Interactable()) return;
  PetGoals::Claim(*pet_, *status_);
  ShowMultiplier();
  reveal_ = Start(NewGoalerReveal());
  SyncClaimButton();
}

Routine PetGoalerPanel::NewGoalerReveal() {
  // Read once, so a reveal keeps its pace: at speed 2 the first wait is 0.1 seconds instead of
  // 0.2.
  const float pace = 1 / revealSpeed_;
  const auto beat = [pace] { return Seconds{Random::Looks().Range(0.08f, 0.12f) * pace}; };

  tween::FadeTo(GoalerText.Get(), 0, 0.3f * pace);
  tween::MoveLocalYTo(&GoalerText->Object(), 100, 0.4f * pace).With(Ease::InBack);
  co_await Seconds{0.2 * pace};

  tween::PunchScale(&ActiveMultiplierText->Object(), {1, 1}, 0.8f, 10, 0.3f);
  Jukebox::Get()->PlayGoalerGetWithAscendantPitch();
  MultiplierRaised();
  co_await Seconds{1.4 * pace};

  SetLocalY(GoalerText->Object(), TextRestY);
  tween::FadeTo(GoalerText.Get(), 1, 0.6f * pace);
  for (int rolls = Random::Looks().Range(12, 16); rolls > 0; --rolls) {
    co_await beat();
    Jukebox::Get()->Play("bwv_ratchet_05");
    // Rolled for the eye only: RollGoaler stores nothing, and the goal set by the claim stays in
    // the status.
    ShowGoal(PetGoals::RollGoaler(status_->CurrentGoalerLevel));
  }
  ShowGoal(PetGoals::CurrentGoaler(*status_));
  revealSpeed_ += 0.4f;
}

void PetGoalerPanel::MaybeForceFinishGoalerReveal() {
  reveal_.Stop();
}

}  // namespace omnira
