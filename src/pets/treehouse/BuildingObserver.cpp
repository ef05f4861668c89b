/*
 * Shows one piece of furniture with its state and lets the player build and claim it. SyncToItem
 * is the centre: it hides the optional parts, then turns on those for the case at hand, be it no
 * piece, a construction, no further level, an offer or a list of requirements. OnStep refreshes
 * what changes with time and syncs again when a construction ends. BuildClick and ClaimPending
 * change the state through Construction and then sync, so that the panel follows the stored
 * status.
 */
#include "pets/treehouse/BuildingObserver.h"

#include <cmath>
#include <vector>

#include "engine/scene/Time.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "foundation/ValueTexts.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/records/Lessons.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureGui.h"
#include "shell/dialogs/Notices.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

std::string DescribeUpgrade(const std::string& present, const std::string& next) {
  // The present text supplies the wording, and Showing gets the bracketed tokens of both levels.
  // If either text has no token, or the present one has a second "[" after its first, the present
  // text is returned as it is.
  const auto from = BracketedText::Split(present), to = BracketedText::Split(next);
  return from && to && !Contains(from->After, "[") ? from->Showing(from->Token, to->Token) : present;
}

std::string DescribeCosts(const BuildingTemplate& level) {
  const double seconds = Construction::AtBuildSpeed(Construction::SecondsToWaitFor(level));
  return "<style=Gold>" + Helpers::StringFormatBigNumber(Construction::PriceOf(level)) +
         "</style>    <style=Time>" +
         (Construction::IsInstant(level) ? "Instant" : Helpers::StringFormatSecondsToNiceTimeShort(seconds)) +
         "</style>";
}

std::string Describe(const BuildingBuildRequirement& requirement) {
  std::string text = requirement.PrereqFriendlyText;
  // A requirement of any other data type keeps a "$" in its text.
  if (requirement.StatDataType == "Int")
    text = ReplaceAll(text, "$", PlainText(requirement.IntRequiredValue));
  if (requirement.StatDataType == "Double")
    text = ReplaceAll(text, "$", Helpers::StringFormatBigNumberLongString(requirement.DoubleRequiredValue));
  return (requirement.IsSatisfied() ? "<Style=Tick>" : "<Style=Cross>") + text + "</Style>";
}

}  // namespace

double BuildingObserver::GetBuildTimeReductionMod() {
  return Construction::TimeFactor();
}

std::string BuildingObserver::FancyDecode(const BuildingTemplate& bt) {
  if (bt.PassiveEffects.empty()) return bt.BuildingText;
  // The first passive effect alone feeds the text. A value of 300 fills "@" with 300 and "$" with
  // 3; 250 gives 2 for "$", since nearbyint by default rounds halves to the even neighbour.
  const double value = bt.PassiveEffects.front().ModTokenValue;
  const std::string hundreds = Helpers::StringFormatBigNumberLongString(std::nearbyint(value / 100));
  return ReplaceAll(ReplaceAll(bt.BuildingText, "$", hundreds), "@", PlainText(value));
}

const FurnitureStatus& BuildingObserver::Status() const {
  // Follows SyncedTemplate without a check, so callers have to make sure that a piece is set.
  return *ThePlayer::Get()->GetFurnitureStatus(SyncedTemplate->FurnitureGroupID);
}

void BuildingObserver::InitialInvokeDisplay() {
  BuildInProgressParent->SetActive(false);
  SeperatorLabel->Object().SetActive(false);
}

void BuildingObserver::HideFaces() {
  // Whatever a single case may show goes off here, so each branch of SyncToItem just turns on its
  // own parts and nothing stays from the piece before.
  InitialInvokeDisplay();
  for (SceneObject* face : {BuildingDetailsPanel.Get(), &NoUpgradeAvailableText->Object(),
                            &BuildButton->Object(), &LockedRequirements->Object(), TreeLockNote.Get()})
    face->SetActive(false);
}

void BuildingObserver::SyncToItem(const BuildingTemplate* test, bool gotTreePrereqs) {
  SyncedTemplate = test;
  // Kept for later: the branches below read it, and OnStep passes it on when it syncs again.
  gotTreePrereqs_ = gotTreePrereqs;
  HideFaces();
  NullSyncText->Object().SetActive(!test);
  BuildingImage->Object().Parent()->SetActive(test);
  Object().Get<CanvasGroup>().SetAlpha(!test || gotTreePrereqs ? 1 : 0.8f);
  if (!test) return;

  const BuildingTemplate& present = ThePlayer::Get()->GetUpgradeAwareBT(*test);
  BuildingImage->SetPicture(test->PickerSpriteName);
  BuildingNameMesh->SetText(present.BuildingName);
  BIPName->SetText(present.BuildingName);
  // The brackets mark the part that DescribeUpgrade compares, so they are stripped where no
  // comparison is shown.
  MainText->SetText(ReplaceAll(ReplaceAll(FancyDecode(present), "[", ""), "]", ""));

  const FurnitureState state = Status().MyState;
  // A construction takes over the panel, and the details and the offer stay hidden until it is
  // claimed.
  if (state == FurnitureState::UnderConstruction || state == FurnitureState::ConstructedNotClaimed)
    return SyncToConstruction();
  BuildingDetailsPanel->SetActive(true);
  const BuildingTemplate* target = ThePlayer::Get()->GetUpgradeTargetBT(*test);
  // Without a next level there is nothing to offer, and the calls below need a target to refer to.
  if (!target) return NoUpgradeAvailableText->Object().SetActive(true);
  SeperatorLabel->Object().SetActive(true);
  if (Status().IsNextDevelopmentLevelStatRequirementUnlocked())
    SyncBuildingToStatRequirementsUnlocked(*target);
  else
    SyncBuildingToLocked(*target);
}

void BuildingObserver::SyncBuildingToStatRequirementsUnlocked(const BuildingTemplate& target) {
  SeperatorLabel->SetText("<u>_" + std::string(37, ' ') + "_</u>");
  // The piece's own requirements are met, but those of the tree are not. The note stands in for
  // the build button, and while that is inactive OnStep refreshes no offer.
  if (!gotTreePrereqs_) return TreeLockNote->SetActive(true);

  // At level 0 there is no earlier level to compare with, so the text from SyncToItem stays.
  if (Status().FurnitureDevelopmentLevel >= 1)
    MainText->SetText(DescribeUpgrade(FancyDecode(ThePlayer::Get()->GetUpgradeAwareBT(*SyncedTemplate)),
                                      FancyDecode(target)));
  BuildButton->Object().SetActive(true);
  ShowOffer();
}

void BuildingObserver::SyncBuildingToLocked(const BuildingTemplate& target) {
  SeperatorLabel->SetText(Status().FurnitureDevelopmentLevel >= 1 ? "~ Upgrade Requirements ~"
                                                                  : "~ Unlock Requirements ~");
  std::string lines;
  for (const BuildingBuildRequirement& requirement : target.BuildingPrereqs)
    lines += (lines.empty() ? "" : "\n") + Describe(requirement);
  LockedRequirements->SetText(std::move(lines));
  LockedRequirements->Object().SetActive(true);
}

void BuildingObserver::SyncToConstruction() {
  const bool isFinished = Status().MyState == FurnitureState::ConstructedNotClaimed;
  BuildInProgressParent->SetActive(true);
  BIPClaim->Object().SetActive(isFinished);
  BIPClock->SetActive(!isFinished);
  // The range has to be set before ShowProgress puts the bar at a share from 0 to 1.
  BuildInProgressProgressBar->Init(0, 1);
  if (!isFinished) ShowProgress();
}

void BuildingObserver::ShowProgress() {
  const double speed = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::CatalogBuildSpeed, 1.0);
  BIPTimeRemains->SetText(
      Helpers::StringFormatSecondsToNiceTimeLong(Construction::AtBuildSpeed(Status().TimeRegister)));
  BIPCurrentMultiplier->SetText(std::string("Build Speed: <size=130%>") +
                                (speed > 2 ? "<color=#ccffcc>" : "") +
                                Helpers::StringFormatBigNumber(speed, true) + "x");
  // When there is no share to tell, the bar counts as full.
  BuildInProgressProgressBar->ForceSetBarProgress(Construction::ShareDone(*SyncedTemplate).value_or(1));
}

// Gold and bonuses come and go meanwhile.
void BuildingObserver::ShowOffer() {
  // Relies on there being a next level. SyncToItem turns the build button on after finding one,
  // and OnStep comes here just while that button is active.
  const BuildingTemplate& target = *ThePlayer::Get()->GetUpgradeTargetBT(*SyncedTemplate);
  const bool affordable = Construction::CanBegin(*SyncedTemplate);
  BuildButtonText->SetText((Status().FurnitureDevelopmentLevel >= 1 ? "Upgrade\n" : "Build\n") +
                           DescribeCosts(target));
  BuildButton->SetInteractable(affordable);
  BuildButtonText->SetAlpha(affordable ? 1 : 0.7f);
}

void BuildingObserver::OnStep() {
  if (!SyncedTemplate) return;
  const FurnitureState state = Status().MyState;
  if (state == FurnitureState::UnderConstruction) ShowProgress();
  if (state == FurnitureState::ConstructedNotClaimed) {
    // A claim button that is still hidden means that the construction has ended since the last
    // sync. The sync shows the button, so this doesn't repeat at each step.
    if (!BIPClaim->Object().Active()) SyncToItem(SyncedTemplate, gotTreePrereqs_);
    // Swings between 0.7 and 0.8 of full size, about once in 1.6 seconds.
    BIPClaim->Object().SetLocalScale(0.75f + 0.05f * float(std::sin(4 * Time::SinceSceneLoad())));
  }
  if (BuildButton->Object().Active()) ShowOffer();
}

void BuildingObserver::BuildClick() {
  // Asked again at the click, because the button shows what was true at its last refresh.
  if (!SyncedTemplate || !gotTreePrereqs_ || !Construction::CanBegin(*SyncedTemplate)) return;
  // Taken before Begin changes the status, so that TeachAbout gets the level this click was for.
  const BuildingTemplate& target = *ThePlayer::Get()->GetUpgradeTargetBT(*SyncedTemplate);
  const Construction::Luck luck = Construction::Begin(*SyncedTemplate);
  if (luck.WasFree) Notices::AnnounceLuck("Free!");
  Jukebox::Get()->Play("Building Upgrade 1");
  if (luck.WasInstabuilt) Notices::AnnounceLuck("Instabuild!");
  SyncToItem(SyncedTemplate, true);

  // Right after Begin this state means that the building took no time. With Quickclaim at 1 or
  // more the claim then follows without a click.
  if (Status().MyState == FurnitureState::ConstructedNotClaimed && Stat(FilterRequest::Quickclaim) >= 1) {
    tween::PunchScale(&Object(), {0.05f, 0.05f, 0.05f}, 0.2f);
    ClaimPending();
  }
  // Comes last because it reads the status again: a piece claimed just above is no longer waiting,
  // so the player isn't sent to a claim button that has gone.
  TeachAbout(target);
}

// The very first piece is watched to its end. Who leaves the game meanwhile is taught when claiming it. For
// the next ones nobody needs to wait.
void BuildingObserver::TeachAbout(const BuildingTemplate& built) {
  const FurnitureState state = Status().MyState;
  if (!LessonGates::ShouldBlockForBuild(built)) {
    if (state == FurnitureState::UnderConstruction) ThirdTutorialScheduler::Get()->ShowSecondFurnitureTute();
    return;
  }
  // A piece that is finished at once needs no waiting, so the lesson goes straight to the claim.
  if (state == FurnitureState::ConstructedNotClaimed) InsistOnClaim();
  if (state == FurnitureState::UnderConstruction) {
    qzInputModule::Get()->LockForLesson();
    Markers::Set(Markers::BuildingUnblockToken);
  }
}

void BuildingObserver::InsistOnClaim() {
  qzInputModule::Get()->EndLessonLock();
  qzInputModule::Get()->SetTutorialExclusive(BIPClaim->Object(), true, true);
}

void BuildingObserver::ClaimPending() {
  // Keeps pieces that are still under construction, or have nothing to claim, away from Claim.
  if (!SyncedTemplate || Status().MyState != FurnitureState::ConstructedNotClaimed) return;
  // The lesson counts as viewed at the claim and not at the build, so leaving during the
  // construction doesn't skip it.
  if (LessonGates::ShouldBlockForBuild(*SyncedTemplate))
    ThePlayer::Get()->SetTutorialViewed(Lessons::FirstBuildingLockout);
  Jukebox::Get()->Play("Craft Hardware Collect 1");
  Construction::Claim(*SyncedTemplate);
  // Passes true whatever the flag was before, so the next level's offer isn't replaced by the
  // tree's note.
  SyncToItem(SyncedTemplate, true);
  // Comes after Claim, so that the trees are judged by the new status.
  if (FurnitureGui::IsShown()) FurnitureGui::Get()->SomethingHasBeenClaimedPerhapsReevaluateTrees();
}

}  // namespace omnira
