// The three inspections that the player can't leave before all is done that they teach.
#include "cast/launch/CastButton.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/records/Lessons.h"
#include "pets/care/CareButton.h"
#include "pets/care/GeneratorPanel.h"
#include "pets/care/PetGoalerPanel.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Nudge.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Nobody is held for a button that can't be pressed.
bool NudgeIfPressable(Button& button) {
  // The result tells whether the player still has something to press; the callers hold the player
  // back only on true.
  if (!button.Object().Active() || !button.Interactable()) return false;
  Nudge(button.Object());
  return true;
}

void MarkViewed(std::string_view lesson) {
  CastButton::Get()->ShowCast();
  ThePlayer::Get()->SetTutorialViewed(lesson);
  ThePlayer::Get()->Flush();
}

}  // namespace

bool PetInspectionGui::NudgeBuild() {
  // While the lock panel is up, building isn't asked for, even if the button itself could be
  // pressed.
  return !GeneratorLockPanel->Object().Active() && NudgeIfPressable(*FirstGeneratorPanel->BuildButton);
}

bool PetInspectionGui::NudgePetting() {
  // Levelling up goes first. The pet button is nudged only when the level button can't be pressed,
  // so at most one of the two moves.
  return NudgeIfPressable(*LevelUpButton) || NudgeIfPressable(*PetButton->TheButton);
}

// True lets the player go. Outside the lesson that is the answer at once, with no nudge and
// nothing recorded.
bool PetInspectionGui::MayLeaveFirstInspection() {
  if (WatchedPet->PetName != "Egghog" || !ThirdTutorialScheduler::IsFirstTutorialInspection()) return true;
  // Both are called before either result is looked at. Joined in one condition with ||, the second
  // button would get no nudge while the first one can be pressed.
  const bool build = NudgeBuild(), petting = NudgePetting();
  if (build || petting) return false;
  ThirdTutorialScheduler::Get()->ShowDropperTute();
  // Reached only when nothing was left to nudge, so the lesson is recorded as viewed in the same
  // call that lets the player leave.
  MarkViewed(Lessons::CompletedFirstPetInspection);
  return true;
}

bool PetInspectionGui::MayLeaveFirstGoal() {
  if (WatchedPet->PetName != "Egghog" || !ThirdTutorialScheduler::IsFirstGoalerClaimTutorialInspection())
    return true;
  const bool build = NudgeBuild(), claim = NudgeIfPressable(*GoalerPanel->ClaimButton);
  if (build || claim) return false;
  ThirdTutorialScheduler::Get()->ShowLetsTryAgain();
  MarkViewed(Lessons::DoneFirstGoalerInspection);
  return true;
}

bool PetInspectionGui::MayLeaveCattenball() {
  if (WatchedPet->PetName != "Cattenball" || !ThirdTutorialScheduler::IsCattenballInspection()) return true;
  // The strictest of the three: building, claiming and petting must all have nothing left to
  // press.
  const bool build = NudgeBuild(), claim = NudgeIfPressable(*GoalerPanel->ClaimButton),
             petting = NudgePetting();
  if (build || claim || petting) return false;
  ThirdTutorialScheduler::Get()->TonightWeDineInHell();
  MarkViewed(Lessons::DoneCattenballInspection);
  return true;
}

}  // namespace omnira
