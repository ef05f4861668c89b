#include "pets/care/InspectionLessons.h"

#include <functional>

#include "cast/launch/CastButton.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/records/Lessons.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Nudge.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// All three teach to build droppers.
struct Lesson {
  const char *PetName, *ViewID;
  bool (*IsDue)();
  bool TeachesGoals, TeachesPetting;
  void (ThirdTutorialScheduler::*GoOn)();
};
constexpr Lesson AllLessons[] = {
    {"Egghog", Lessons::CompletedFirstPetInspection, LessonGates::IsFirstTutorialInspection, false, true,
     &ThirdTutorialScheduler::ShowDropperTute},
    {"Egghog", Lessons::DoneFirstGoalerInspection, LessonGates::IsFirstGoalerClaimTutorialInspection, true,
     false, &ThirdTutorialScheduler::ShowLetsTryAgain},
    {"Cattenball", Lessons::DoneCattenballInspection, LessonGates::IsCattenballInspection, true, true,
     &ThirdTutorialScheduler::TonightWeDineInHell}};

// Nobody is held for a button that can't be pressed.
bool NudgeIfPressable(Button& button) {
  if (!button.Object().Active() || !button.Interactable()) return false;
  Nudge(button.Object());
  return true;
}

}  // namespace

bool InspectionLessons::NudgeBuild() {
  return !GeneratorLockPanel->Active() && NudgeIfPressable(*FirstGeneratorPanel->BuildButton);
}

bool InspectionLessons::NudgeClaim() {
  return NudgeIfPressable(*GoalerPanel->ClaimButton);
}

bool InspectionLessons::NudgePetting() {
  return NudgeIfPressable(*LevelUpButton) || NudgeIfPressable(*PetButton->TheButton);
}

bool InspectionLessons::MayLeave(const PetTemplate& pet) {
  for (const Lesson& lesson : AllLessons) {
    if (pet.PetName != lesson.PetName || !lesson.IsDue()) continue;
    const bool build = NudgeBuild(), claim = lesson.TeachesGoals && NudgeClaim(),
               petting = lesson.TeachesPetting && NudgePetting();
    if (build || claim || petting) return false;
    std::invoke(lesson.GoOn, *ThirdTutorialScheduler::Get());
    CastButton::Get()->ShowCast();
    ThePlayer::Get()->SetTutorialViewed(lesson.ViewID);
    ThePlayer::Get()->Flush();
  }
  return true;
}

}  // namespace omnira
