#pragma once

#include <memory>

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct PetGoalerDefinition;
struct PetStatus;
struct PetTemplate;

// A pet's goal on the inspection screen. After a claim, goals run by as in a slot machine until the next one
// stays.
class PetGoalerPanel final : public Component {
 public:
  ButtonWidget ClaimButton{this, "ClaimButton", &PetGoalerPanel::ClaimClick};
  Event<> MultiplierRaised;  // and seen to be

  void SyncToPet(const PetTemplate& pet, std::shared_ptr<PetStatus> status);
  void ClaimClick();
  // The next goal is set with the claim: only its show ends.
  void MaybeForceFinishGoalerReveal();

  void OnDeactivated() override { MaybeForceFinishGoalerReveal(); }
  void OnStep() override;

 private:
  Routine NewGoalerReveal();
  void ShowGoal(const PetGoalerDefinition& goal);
  void ShowMultiplier();
  void SyncClaimButton();

  Widget<Label> GoalerText{this, "GoalerText"}, ActiveMultiplierText{this, "ActiveMultiplierText"};
  Widget<Label> ClaimText{this, "ClaimButton"};

  const PetTemplate* pet_ = nullptr;
  std::shared_ptr<PetStatus> status_;
  RoutineHandle reveal_;
  float revealSpeed_ = 1;  // rises with claims in quick succession
};

}  // namespace omnira
