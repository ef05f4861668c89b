/*
 * Answers yes-or-no questions about which lesson steps apply now, worked out anew at each call
 * from the player's record. The answers rest on the lifetime cast count, on whether the lessons
 * are over, and on IsDue for a single lesson. The cast numbers belong with the scripted catches in
 * ThirdTutorialScheduler.cpp, so a step moved here may have to move there too.
 * StatefulShouldForceDoubleEgg and ShouldDoSafetyEgg also write to the record, so ask them only
 * where the answer is acted on.
 */
#include "missions/lessons/LessonGates.h"

#include "engine/scene/Log.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/Lessons.h"
#include "missions/records/MessageBase.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/IslandElement.h"
#include "pets/records/PetStatus.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

const PlayerData& Data() {
  return ThePlayer::Get()->data;
}

int Casts() {
  return Data().LifetimeCasts;
}

bool IsTaught() {
  return !LessonGates::KillTutorials();
}

bool HasReachedLevelFiveFight() {
  return ThePlayer::Get()->GetSimpleStat(Counters::RunsAtAL5) > 0;
}

}  // namespace

bool LessonGates::KillTutorials() {
  return ThePlayer::Get()->KillTutorials();
}

bool LessonGates::IsDue(std::string_view viewID) {
  return IsTaught() && !ThePlayer::Get()->HasViewedTutorial(viewID);
}

// Covers casts 0 to 6 and so ends where IsComboCast begins, at 7.
bool LessonGates::ShouldFakeClinkCompress() {
  return IsTaught() && Casts() < 7;
}

bool LessonGates::ShouldResetLifetimeCasts() {
  return IsTaught() && Casts() < 13;
}

bool LessonGates::IsFirstCatchAlone() {
  return IsTaught() && Casts() == 3;
}

bool LessonGates::ShouldShowSonarTutorial() {
  return IsTaught() && Casts() == 34;
}

// Together with ShouldShowSonarTutorial this splits the count: forbidden up to 33, taught at 34,
// and neither from 35 on.
bool LessonGates::SonarForbidden() {
  return IsTaught() && Casts() < 34;
}

bool LessonGates::ShouldForceSonar() {
  return ShouldShowSonarTutorial();
}

// Who has no pet yet, or has lost Cattenball's egg, finds one.
bool LessonGates::ShouldForceEgg() {
  return Casts() >= 6 &&
         (ThePlayer::Get()->GetSimpleStat(Counters::LifetimeEggsHatched) == 0 || !CanFightsBeWon());
}

bool LessonGates::StatefulShouldForceDoubleEgg() {
  if (!IsTaught() || ThePlayer::Get()->GetSimpleStat(Counters::DoBuddyForces) != 1) return false;
  // Clearing the counter uses up the request, so a second call answers false. Once the lessons are
  // over the function returns earlier and leaves the counter as it is.
  ThePlayer::Get()->SetSimpleStat(Counters::DoBuddyForces, 0);
  return true;
}

bool LessonGates::ShouldDoSafetyEgg() {
  constexpr std::string_view LastEgg = Counters::LifetimeLastEggGeneratedAtLTC;
  if (Casts() < 40 || ThePlayer::Get()->GetOmniras() == 0) return false;
  // The gap must be exceeded, not just reached: at cast 100 a last egg at 80 is still fine, while
  // one at 79 forces a new one. From cast 201 on, 36 casts have to pass.
  const int mostCastsWithout = Casts() <= 200 ? 20 : 35;
  if (Casts() - ThePlayer::Get()->GetSimpleStat(LastEgg) <= mostCastsWithout) return false;
  Log::Info("Gosh, hasnt been an egg for some time. forcing");
  // Starts the count again from this cast; without it each further call would force another egg.
  ThePlayer::Get()->SetSimpleStat(LastEgg, Casts());
  return true;
}

bool LessonGates::ShouldForceCatalog() {
  return IsDue(Counters::CatalogForce) &&
         ThePlayer::Get()->GetIslandElementAvailable(int(IslandElement::Treehouse)) &&
         ThePlayer::Get()->GetOmniras() == 0 && HasReachedLevelFiveFight();
}

bool LessonGates::IsComboCast() {
  return IsTaught() && Casts() == 7;
}

bool LessonGates::ShouldWaitOnTutorialBatchFinish() {
  constexpr int First = 7, Last = 9;  // who is still at level 1 in the seventh makes none
  return IsDue(Lessons::ComboExplain2) && Casts() >= First && Casts() <= Last;
}

bool LessonGates::ShouldPulseCastButtonAfterShop() {
  return IsTaught() && Casts() == 4;
}

bool LessonGates::IsFirstTutorialInspection() {
  return IsDue(Lessons::CompletedFirstPetInspection);
}

bool LessonGates::IsFirstGoalerClaimTutorialInspection() {
  return IsDue(Lessons::DoneFirstGoalerInspection) && Casts() == 3;
}

bool LessonGates::IsCattenballInspection() {
  return IsDue(Lessons::DoneCattenballInspection) && Casts() == 5;
}

bool LessonGates::ShouldBlockPetClick() {
  return IsTaught() && Casts() <= 5 && PlayerActivity::CurrentState() != GameState::ViewingHome;
}

bool LessonGates::PeekMaybeAdaptiveCattenball() {
  // The end of that look brings the cast button back.
  if (!IsDue(Lessons::CattenballAgain) || !IsCattenballInspection()) return false;
  // Find gives null for a pet without a record, which counts here as having built nothing. Nothing
  // is marked as seen, so this can be asked repeatedly; MaybeAdaptiveTutorialCattenball does the
  // marking.
  const auto* cattenball = Data().PetStatuses.Find("Cattenball");
  return !cattenball || (*cattenball)->PrimaryGeneratorCount == 0;
}

bool LessonGates::ShouldBlockForBuild(const BuildingTemplate& building) {
  return IsDue(Lessons::FirstBuildingLockout) && ThePlayer::Get()->GetOmniras() == 0 &&
         building.BuildingName == "Home Totem";
}

bool LessonGates::CanFightsBeWon() {
  return !IsTaught() || ThePlayer::Get()->SafeGetPetStatus("Cattenball")->Discovered;
}

bool LessonGates::ShouldCallForFights() {
  // Before Cattenball is discovered, only casts 1 and 3 call for a fight, each while its lesson
  // about losing is due. At cast 2 the answer is no.
  return CanFightsBeWon() || (Casts() == 1 && IsDue(Lessons::GraduationFail)) ||
         (Casts() == 3 && IsDue(Lessons::SecondGraduationFail));
}

bool LessonGates::HaveJustDoneFirstIslandLevelUp() {
  return IsTaught() && Casts() == 5;
}

bool LessonGates::ShouldAllowPrestigeButtonPress() {
  // Open from cast 15 on, or earlier once Pointing::UnlockProfile has set the counter.
  return !IsTaught() || Casts() > 14 ||
         ThePlayer::Get()->GetSimpleStat(Counters::LifetimeProfileButtonUnlocked) > 0;
}

bool LessonGates::HasPassedRoomOfRequirement() {
  return ThePlayer::Get()->GetOmniras() > 0 || HasReachedLevelFiveFight();
}

bool LessonGates::IsOnOmnirraPrecipice() {
  return ThePlayer::Get()->GetOmniras() == 0 && Casts() > 36;
}

bool LessonGates::SupressActualOmnira() {
  if (!IsTaught() || ThePlayer::Get()->GetOmniras() != 0) return false;
  const auto& quest = Data().ActiveQuest;
  // All conditions must hold at once: with 30 points but only 19 casts the reset stays held back.
  // The quest is tested before it is read because there may be none.
  const bool isReady = Casts() >= 20 && ThePlayer::Get()->HasFullyClaimedUpgrade("Buddy") && quest &&
                       quest->TutorialHelperID == MilestoneMissionGenerator::LastID &&
                       Data().ActualOmniraPointsEarnedThisPrestige >= 30;
  return !isReady;
}

bool LessonGates::ShouldDoBlockingTutorialCapacity() {
  return IsDue(Lessons::HowToOpenTicketMachine) && Data().TicketMachineLevel == 1;
}

}  // namespace omnira
