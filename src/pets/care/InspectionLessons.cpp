/*
 * Holds the player in a pet's inspection while a lesson that is due still has a button to press.
 * KeepPlayerIn only asks; MayLeave also nudges those buttons or, with none left, starts what comes
 * next and marks the lesson as viewed. Both take the buttons from LeftToDo, which drops those that
 * can't be pressed, so a lesson with nothing to press lets the player go.
 */
#include "pets/care/InspectionLessons.h"

#include <algorithm>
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
// Two rows name the Egghog, so the name alone doesn't choose a lesson; the IsDue of each row has
// to tell them apart.
constexpr Lesson AllLessons[] = {
    {"Egghog", Lessons::CompletedFirstPetInspection, LessonGates::IsFirstTutorialInspection, false, true,
     &ThirdTutorialScheduler::ShowDropperTute},
    {"Egghog", Lessons::DoneFirstGoalerInspection, LessonGates::IsFirstGoalerClaimTutorialInspection, true,
     false, &ThirdTutorialScheduler::ShowLetsTryAgain},
    {"Cattenball", Lessons::DoneCattenballInspection, LessonGates::IsCattenballInspection, true, true,
     &ThirdTutorialScheduler::TonightWeDineInHell}};

bool IsDue(const Lesson& lesson, const PetTemplate& pet) {
  return pet.PetName == lesson.PetName && lesson.IsDue();
}

// Nobody is held for a button that can't be pressed.
bool CanBePressed(const Button& button) {
  return button.Object().Active() && button.Interactable();
}

}  // namespace

std::vector<Button*> InspectionLessons::LeftToDo(bool teachesGoals, bool teachesPetting) const {
  std::vector<Button*> buttons;
  if (!GeneratorLockPanel->Active()) buttons.push_back(FirstGeneratorPanel->BuildButton.Get());
  if (teachesGoals) buttons.push_back(GoalerPanel->ClaimButton.Get());
  // The care buttons are hidden while the level-up button is up, so that one stands in for petting
  // then.
  if (teachesPetting)
    buttons.push_back(CanBePressed(*LevelUpButton) ? LevelUpButton.Get() : PetButton->TheButton.Get());
  std::erase_if(buttons, [](const Button* button) { return !CanBePressed(*button); });
  return buttons;
}

bool InspectionLessons::KeepPlayerIn(const PetTemplate& pet) const {
  return std::ranges::any_of(AllLessons, [&](const Lesson& lesson) {
    return IsDue(lesson, pet) && !LeftToDo(lesson.TeachesGoals, lesson.TeachesPetting).empty();
  });
}

bool InspectionLessons::MayLeave(const PetTemplate& pet) {
  for (const Lesson& lesson : AllLessons) {
    // The loop goes on after a finished lesson, so a later row that is due can still hold the
    // player.
    if (!IsDue(lesson, pet)) continue;
    const std::vector<Button*> toPress = LeftToDo(lesson.TeachesGoals, lesson.TeachesPetting);
    for (Button* button : toPress) Nudge(button->Object());
    if (!toPress.empty()) return false;
    std::invoke(lesson.GoOn, *ThirdTutorialScheduler::Get());
    CastButton::Get()->ShowCast();
    ThePlayer::Get()->SetTutorialViewed(lesson.ViewID);
    ThePlayer::Get()->Flush();
  }
  return true;
}

}  // namespace omnira
