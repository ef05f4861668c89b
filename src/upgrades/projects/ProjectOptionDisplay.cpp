/*
 * Shows one project as a card that is on offer, under way or ready for collection. On offer
 * SyncedJob is set, under way WatchedJob is, and awaitingCollection_ marks a finished job; the
 * update methods read these to decide what to do. SyncToJob starts a card on offer,
 * TransitionToActiveDisplay animates it into a running one, and LoadToActiveDisplay sets up a
 * running one at once. Clicks are passed on to SimpleShop.
 */
#include "upgrades/projects/ProjectOptionDisplay.h"

#include <algorithm>
#include <string>
#include <utility>

#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "shell/juice/Entrances.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

constexpr Vec2 TimeOnOffer{290, 100}, TimeUnderWay{-130, -36};
constexpr float TimeUnderWayScale = 1.5f;

// The bar's range, its progress and the time on offer all use this, so they agree during the
// lesson too.
int DurationOf(const JobTemplate& job) {
  return LessonGates::ShouldShowPressEggBuild() ? ProjectOptionDisplay::LessonSeconds : job.JobTimeInSeconds;
}

// 125 seconds give "02:05".
std::string MinutesAndSeconds(int seconds) {
  return TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}

}  // namespace

void ProjectOptionDisplay::SyncToJob(const JobTemplate& job) {
  DoReset();
  SyncedJob = &job;
  JobTitleMesh->SetText(job.JobFriendlyName);
  JobFlavourMesh->SetText(job.JobFlavourText);
  JobHintIcon->SetPicture(job.HintSprite);
  // UpdateAffordability turns on as many lines as the job has reagents. Their group keeps full
  // size for up to two, then shrinks to 0.8 for three and 0.6 for four.
  for (const auto& line : RequirementDisplays) line->Object().SetActive(false);
  // Three or four items have to move closer together.
  Requirements->SetLocalScale(std::min(1.0f, 2.4f / float(std::max<std::size_t>(1, job.Reagents.Size()))));
  slpb->Object().SetActive(false);
  RushButton->Object().SetActive(false);
  BuildButton->Object().SetActive(true);
  TimeIcon->Object().SetActive(true);
  TimeMesh->Object().SetActive(true);
  TimeMesh->Object().SetLocalPosition(TimeOnOffer);
  TimeMesh->Object().SetLocalScale(1);
  UpdateTimeMesh();
  UpdateAffordability();
}

void ProjectOptionDisplay::DoReset() {
  // Tweens from the card's last use are finished here, before the caller sets new values that they
  // would overwrite.
  tween::Complete(&TimeMesh->Object());
  tween::Complete(ProgressGroup.Get());
  Object().SetLocalRotation(0);
  SyncedJob = nullptr;
  WatchedJob.reset();
  awaitingCollection_ = false;
}

void ProjectOptionDisplay::UpdateAffordability() {
  if (!SyncedJob) return;
  bool affordable = true;
  // Goes on after the first reagent that is short, so that each line shows its own state. A job
  // with more reagents than there are lines makes at() throw.
  for (std::size_t i = 0; const auto& [item, amount] : SyncedJob->Reagents) {
    RequirementDisplay& line = *RequirementDisplays.at(i++);
    line.Object().SetActive(true);
    line.SyncToPair(Database::Get()->GetLootItemByName(item), amount);
    affordable &= line.CurrentlyAffordable;
  }
  BuildButton->SetInteractable(affordable);
}

void ProjectOptionDisplay::BuildClick() {
  SimpleShop::Get()->NotifyJobStart(*this);
}

void ProjectOptionDisplay::ShowRunning(std::shared_ptr<ActiveJob> job) {
  // With SyncedJob gone, UpdateAffordability does nothing and UpdateTimeMesh shows the time left
  // instead of the full duration.
  SyncedJob = nullptr;
  WatchedJob = std::move(job);
  for (const auto& line : RequirementDisplays) line->Object().SetActive(false);
  BuildButton->Object().SetActive(false);
  TimeIcon->Object().SetActive(false);
  RushButton->Object().SetActive(LessonGates::ShouldAllowRushing());
  RushGroup->SetAlpha(1);
  Rushtext->SetText("Rush");
  RushCostDisplay->Object().SetActive(true);
  RushCostDisplay->SetGoldValue(ActiveJob::GetRushCost(), UCDDisplayOptions::Standard, CurrencyType::Gold);
  slpb->Object().SetActive(true);
  slpb->Init(0, DurationOf(WatchedJob->GetTemplate()));
  ProgressGroup->SetAlpha(1);
  UpdateProgressBar();
}

void ProjectOptionDisplay::TransitionToActiveDisplay(std::shared_ptr<ActiveJob> active) {
  // Has to match DurationOf, or the bar would not start at zero.
  if (LessonGates::ShouldShowPressEggBuild()) active->TimeRemaining = LessonSeconds;
  ShowRunning(std::move(active));
  tween::MoveLocalTo(&TimeMesh->Object(), TimeUnderWay, 0.2f);
  tween::ScaleTo(&TimeMesh->Object(), TimeUnderWayScale, 0.2f);
  FadeIn(*ProgressGroup, 0.2f);
  if (RushButton->Object().ActiveSelf()) FadeIn(*RushGroup, 0.2f);
}

void ProjectOptionDisplay::LoadToActiveDisplay(std::shared_ptr<ActiveJob> j) {
  // Fills in title, text and icon, which ShowRunning leaves alone. It also resets the card, so it
  // has to come first.
  SyncToJob(j->GetTemplate());
  ShowRunning(std::move(j));
  TimeMesh->Object().SetLocalPosition(TimeUnderWay);
  TimeMesh->Object().SetLocalScale(TimeUnderWayScale);
  UpdateTimeMesh();
}

void ProjectOptionDisplay::TransitionToJobReadyForCollection() {
  // UpdateTimeMesh gets here again on each call while the finished job waits; only the first may
  // start the animations.
  if (std::exchange(awaitingCollection_, true)) return;
  SceneObject& button = RushButton->Object();
  button.SetActive(true);
  button.SetLocalScale(0.6f);
  tween::ScaleTo(&button, 1, 0.2f).With(Ease::OutBack);
  tween::FadeTo(ProgressGroup.Get(), 0, 0.1f).OnEnd({this, [this] { slpb->Object().SetActive(false); }});
  RushCostDisplay->Object().SetActive(false);
  Rushtext->SetText("Collect!");
  TimeMesh->Object().SetActive(false);
}

void ProjectOptionDisplay::UpdateProgressBar() {
  // A job of 60 seconds with 45 left puts the bar at 15.
  if (WatchedJob)
    slpb->ForceSetBarProgress(float(DurationOf(WatchedJob->GetTemplate())) - WatchedJob->TimeRemaining);
}

void ProjectOptionDisplay::UpdateTimeMesh() {
  if (SyncedJob) TimeMesh->SetText(MinutesAndSeconds(DurationOf(*SyncedJob)));
  if (!WatchedJob) return;
  const int seconds = RoundToInt(WatchedJob->TimeRemaining);
  // The rounded value counts, so a job with 0.4 seconds left is already shown as ready.
  if (seconds <= 0) return TransitionToJobReadyForCollection();
  TimeMesh->SetText(MinutesAndSeconds(seconds));
}

void ProjectOptionDisplay::JobRushClick() {
  // One button serves both purposes, and the flag tells which one the click means.
  if (awaitingCollection_) return SimpleShop::Get()->PleaseCollect(*this);
  SimpleShop::Get()->NotifyJobRushed(*this);
}

}  // namespace omnira
