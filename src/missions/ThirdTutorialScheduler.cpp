/*
 * Decides which tutorial steps and forced events apply at the moment, mostly from the lifetime
 * casts, the omniras and the tutorials already viewed. Most questions only read the player's state
 * and can be asked freely. StatefulShouldForceDoubleEgg and ShouldDoSafetyEgg also write a stat
 * when they say yes, so ask them only when the answer will be acted on.
 */
#include "missions/ThirdTutorialScheduler.h"

#include "engine/scene/Log.h"
#include "missions/MessageBase.h"
#include "pets/BuildingTemplate.h"
#include "state/ThePlayer.h"

namespace omnira {
namespace {

const PlayerData& Data() {
  return ThePlayer::Get()->data;
}

int Casts() {
  return Data().LifetimeCasts;
}

bool IsTaught() {
  return !ThirdTutorialScheduler::KillTutorials();
}

bool IsTaughtAndNew(std::string_view viewID) {
  return IsTaught() && !ThePlayer::Get()->HasViewedTutorial(viewID);
}

bool HasReachedLevelFiveFight() {
  return ThePlayer::Get()->GetSimpleStat("RunsAtAL5") > 0;
}

}  // namespace

bool ThirdTutorialScheduler::KillTutorials() {
  // One ascension ends the tutorials for good. Get() is tested first, so the question can be asked
  // while there is no scheduler.
  return Data().timesAscended > 0 || (Get() && Get()->DebugForceNoTutorials);
}

bool ThirdTutorialScheduler::ShouldFakeClinkCompress() {
  return IsTaught() && Casts() < 7;
}

bool ThirdTutorialScheduler::ShouldResetLifetimeCasts() {
  return IsTaught() && Casts() < 13;
}

bool ThirdTutorialScheduler::ShouldShowSonarTutorial() {
  return IsTaught() && Casts() == 34;
}

bool ThirdTutorialScheduler::ShouldForceEgg() {
  // Doesn't ask whether tutorials are on, so it holds from 6 casts until the first egg hatches,
  // even with tutorials killed.
  return Casts() >= 6 && ThePlayer::Get()->GetSimpleStat("LIFETIME-EggsHatched") == 0;
}

bool ThirdTutorialScheduler::StatefulShouldForceDoubleEgg() {
  if (!IsTaught() || ThePlayer::Get()->GetSimpleStat("DoBuddyForces") != 1) return false;
  // Uses up the request: the next call says no until the stat is set to 1 again.
  ThePlayer::Get()->SetSimpleStat("DoBuddyForces", 0);
  return true;
}

bool ThirdTutorialScheduler::ShouldDoSafetyEgg() {
  constexpr std::string_view LastEgg = "LIFETIME-LastEggGeneratedAtLTC";
  if (Casts() < 40 || ThePlayer::Get()->GetOmniras() == 0) return false;
  const int mostCastsWithout = Casts() <= 200 ? 20 : 35;
  // The gap must exceed the limit. With the last egg at cast 80, cast 100 gives no and cast 101
  // gives yes. After 200 casts the limit is 35.
  if (Casts() - ThePlayer::Get()->GetSimpleStat(LastEgg) <= mostCastsWithout) return false;
  Log::Info("Gosh, hasnt been an egg for some time. forcing");
  // Starts the count anew. Without it, every later call would force another egg.
  ThePlayer::Get()->SetSimpleStat(LastEgg, Casts());
  return true;
}

bool ThirdTutorialScheduler::ShouldForceCatalog() {
  constexpr int Treehouse = 1;
  return IsTaughtAndNew("CatalogForce") && ThePlayer::Get()->GetIslandElementAvailable(Treehouse) &&
         ThePlayer::Get()->GetOmniras() == 0 && HasReachedLevelFiveFight();
}

bool ThirdTutorialScheduler::IsComboCast() {
  return IsTaught() && Casts() == 7;
}

bool ThirdTutorialScheduler::ShouldWaitOnTutorialBatchFinish() {
  // The same cast as IsComboCast, but only until the explanation has been viewed.
  return IsTaughtAndNew("ComboExplain2") && Casts() == 7;
}

bool ThirdTutorialScheduler::ShouldPulseCastButtonAfterShop() {
  return IsTaught() && Casts() == 4;
}

bool ThirdTutorialScheduler::IsFirstTutorialInspection() {
  return IsTaughtAndNew("CompletedFirstPetInspection");
}

bool ThirdTutorialScheduler::IsFirstGoalerClaimTutorialInspection() {
  return IsTaughtAndNew("DoneFirstGoalerInspection") && Casts() == 3;
}

bool ThirdTutorialScheduler::IsCattenballInspection() {
  return IsTaughtAndNew("DoneCattenballInspection") && Casts() == 5;
}

bool ThirdTutorialScheduler::PeekMaybeAdaptiveCattenball() {
  if (!IsTaughtAndNew("CattenballAgain") || Casts() != 5) return false;
  const auto* cattenball = Data().PetStatuses.Find("Cattenball");
  // A pet without a status counts as having no generators. That test must come first, because the
  // status is dereferenced after it.
  return !cattenball || (*cattenball)->PrimaryGeneratorCount == 0;
}

bool ThirdTutorialScheduler::ShouldBlockForBuild(const BuildingTemplate& building) {
  return IsTaughtAndNew("FirstBuildingLockout") && ThePlayer::Get()->GetOmniras() == 0 &&
         building.BuildingName == "Home Totem";
}

bool ThirdTutorialScheduler::HaveJustDoneFirstIslandLevelUp() {
  return IsTaught() && Casts() == 5;
}

bool ThirdTutorialScheduler::ShouldAllowPrestigeButtonPress() {
  return !IsTaught() || Casts() > 14 || ThePlayer::Get()->GetSimpleStat("LIFETIME-ProfileButtonUnlocked") > 0;
}

bool ThirdTutorialScheduler::HasPassedRoomOfRequirement() {
  return ThePlayer::Get()->GetOmniras() > 0 || HasReachedLevelFiveFight();
}

bool ThirdTutorialScheduler::IsOnOmnirraPrecipice() {
  return ThePlayer::Get()->GetOmniras() == 0 && Casts() > 36;
}

bool ThirdTutorialScheduler::SupressActualOmnira() {
  if (!IsTaught() || ThePlayer::Get()->GetOmniras() != 0) return false;
  const auto& quest = Data().ActiveQuest;
  // All conditions must hold together before the omnira is let through, and the quest is tested
  // for null before its id is read. Once the player has an omnira, nothing is held back.
  const bool isReady = Casts() >= 20 && ThePlayer::Get()->HasFullyClaimedUpgrade("Buddy") && quest &&
                       quest->TutorialHelperID == "Milestone-2" &&
                       Data().ActualOmniraPointsEarnedThisPrestige >= 30;
  return !isReady;
}

bool ThirdTutorialScheduler::ShouldDoBlockingTutorialCapacity() {
  return IsTaughtAndNew("HowToOpenTicketMachine") && Data().TicketMachineLevel == 1;
}

}  // namespace omnira
