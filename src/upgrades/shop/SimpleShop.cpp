#include "upgrades/shop/SimpleShop.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Time.h"
#include "engine/world/Particles.h"
#include "foundation/DelayedCalls.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/TimedEventController.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Nudge.h"
#include "shell/screens/ScreenStack.h"
#include "shell/screens/qzCanvasEffects.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/projects/ProjectOptionDisplay.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/shop/ShopLessons.h"

namespace omnira {
namespace {

// The first visits find just the gold that their lesson is about. The last one takes nothing away.
constexpr struct {
  int Cast;
  double Gold;
  bool KeepsMore = false;
} LessonGold[] = {{4, 240}, {6, 2800}, {8, 2100}, {12, 4000, true}};

// Once a cast, however often the shop is opened.
void HandOutLessonGold(ThePlayer& player) {
  constexpr char LastHandedOut[] = "LIFETIME-LessonGoldHandedOutAt";
  if (ThirdTutorialScheduler::KillTutorials()) return;
  PlayerData& data = player.data;
  for (const auto& [cast, gold, keepsMore] : LessonGold) {
    if (data.LifetimeCasts != cast || player.GetSimpleStat(LastHandedOut) >= cast) continue;
    data.BankedGold = keepsMore ? std::max(data.BankedGold, gold) : gold;
    player.SetSimpleStat(LastHandedOut, cast);
  }
}

void StartAttractor(const ActiveJob& finished) {
  const JobTemplate& job = finished.GetTemplate();
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = job.JobFriendlyName,
                                          .BuffSpriteName = job.HintSprite,
                                          .BuffIdentifier = job.JobFriendlyName,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 30 * Helpers::OneMinute,
                                          .FilterTag = "AttractorActive-" + job.JobFriendlyName,
                                          .FilterValue = 1});
  Particles& effect =
      Particles::Create("AttractorEffect", qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  DestroyAfter(effect.Object(), 2);
  TimedEventController::Get()->CreateAttractorSchedule(
      finished, ThirdTutorialScheduler::ShouldGoStraightToProjectPanelToHatch());
}

}  // namespace

void SimpleShop::OnCreated() {
  lessons_ = &Object().Add<ShopLessons>(*this);
  WireLauncher();
  WireDeck();
}

void SimpleShop::ShowYourselfYouCoward() {
  Object().SetActive(true);
  isOpen_ = true;
  InitIfRequired();
  CountVisit();
  HandOutLessonGold(*ThePlayer::Get());

  ScreenStack::Open(*this, "CashRegisterMod");
  EventPublisher::Get()->FireShopOpened();
  SetMode(true);
  UpdateLockStatus();
  lessons_->ShopOpened();
}

void SimpleShop::InitIfRequired() {
  SetUpLauncher();
  LayOutCards();
  RefreshPanels();
}

void SimpleShop::CountVisit() {
  ThePlayer& player = *ThePlayer::Get();
  player.SetSimpleStat(Counters::CatchesSinceLastShopVisit, 0);
  player.IncrementSimpleMaximumStat(Counters::ShopVisitsThisOmnira);
  player.SetSimpleStat(Counters::LifetimeLastGoldShopOpenedAt, player.data.LifetimeCasts);
}

void SimpleShop::OnStep() {
  GoldText->SetText(Helpers::StringFormatBigNumberWithExtraPrecision(ThePlayer::Get()->data.BankedGold));
  DoBoostSoundCheck();
  UpdateProjects();
  StepDeck();
}

// The save must hold the level that belongs to the experience in it.
void SimpleShop::OnFocus(bool gained) {
  if (gained || !isOpen_) return;
  FinishLauncherAnimations();
  ThePlayer::Get()->ForceFlush(true);
}

void SimpleShop::CloseClick() {
  const std::vector<Button*> toPress = ButtonsThatKeepItOpen();
  if (toPress.empty()) return DoClose();
  for (Button* button : toPress) Nudge(button->Object());
}

// Nobody is held for a button that can't be pressed: there would be no way out.
std::vector<Button*> SimpleShop::ButtonsThatKeepItOpen() const {
  const PlayerData& data = ThePlayer::Get()->data;
  const bool needsRanks = data.LifetimeCasts == 2 && data.LauncherQuality <= 3;
  const bool spendsAll = data.LifetimeCasts >= 6 && data.LifetimeCasts <= 25;
  if (data.timesAscended > 0 || (!needsRanks && !spendsAll)) return {};

  std::vector<Button*> buttons{LauncherQualityButton->PurchaseButton.Get()};
  for (const Ref<ShopOptionPanel>& panel : LiveCards)
    if (panel && spendsAll) buttons.push_back(panel->PurchaseButton.Get());
  std::erase_if(buttons,
                [](const Button* button) { return !button->Interactable() || !button->Object().Active(); });
  return buttons;
}

void SimpleShop::DoClose() {
  if (!std::exchange(isOpen_, false)) return;
  FinishLauncherAnimations();
  ThePlayer::Get()->ForceFlush(false);
  Jukebox::Get()->Play("smooth_button_click05");
  if (reshuffle_.Running()) qzInputModule::Get()->SetFullBlock(false);
  reshuffle_.Stop();
  Object().Find<qzCanvasEffects>()->DoFancyDisappearInactivateAndUnmanage(
      {this, [] { EventPublisher::Get()->FireGeneratorChanged(); }});
  std::exchange(FinishedCallback, {})();
  lessons_->ShopClosed();
  InputManager& input = *InputManager::Get();
  if (input.CurrentState == GameState::HandlingSingleGuiPull)
    input.TransitionTo(GameState::ViewingHome, false);
}

void SimpleShop::SetMode(bool upgrade) {
  UpgradePanelHeader->Object().SetLocalScale(upgrade ? 1.2f : 0.8f);
  ProjectPanelHeader->Object().SetLocalScale(upgrade ? 0.8f : 1.2f);
  UpgradeMasterParent->SetActive(upgrade);
  ProjectMasterParent->SetActive(!upgrade);
  LockPanelParent->SetActive(upgrade);
  UIBackgroundImage->SetPicture(upgrade ? "VeryTallUIBackNoHeader" : "FullHeightScrollingHeader");
  if (upgrade) return;
  FinishLauncherAnimations();
  ListProjects();
  lessons_->ProjectsShown();
}

void SimpleShop::UpdateLockStatus() {
  const bool isUnlocked =
      ThirdTutorialScheduler::IsProjectsFullyUnlocked() || lessons_->HasUnlockedProjects();
  ProjectLockPanel->Object().SetActive(!isUnlocked);
}

// What is under way comes first.
void SimpleShop::ListProjects() {
  MasterPool& pool = *ProjectPool;
  for (const auto& card : std::exchange(LivePODs, {})) pool.ReturnProjectOptionDisplay(*card);
  const auto addCard = [&]() -> ProjectOptionDisplay& {
    ProjectOptionDisplay& card = *LivePODs.emplace_back(&pool.GetProjectOptionDisplay());
    card.Object().SetParent(ProjectList.Get());
    card.Object().Name = LivePODs.size() == 1 ? "FirstProjectPanel" : "ProjectPanel";
    return card;
  };
  const auto& jobs = Database::Get()->JobLookup;
  const auto& running = ThePlayer::Get()->GetJobsInProgress();
  for (const auto& job : running)
    if (FindOwned(jobs, job->JobName)) addCard().LoadToActiveDisplay(job);
  for (const auto& [name, job] : jobs)
    if (std::ranges::find(running, name, &ActiveJob::JobName) == running.end()) addCard().SyncToJob(*job);
}

void SimpleShop::UpdateProjects() {
  for (const auto& card : LivePODs) card->UpdateProgressBar();
  if (Time::SinceSceneLoad() <= lastVisTick_ + 1) return;
  lastVisTick_ = Time::SinceSceneLoad();
  for (const auto& card : LivePODs) card->UpdateTimeMesh();
}

void SimpleShop::NotifyJobStart(ProjectOptionDisplay& card) {
  if (!card.SyncedJob) return;
  lessons_->JobStarts(card);
  card.TransitionToActiveDisplay(TimedEventController::Get()->StartJob(*card.SyncedJob));
  for (const auto& other : LivePODs) other->UpdateAffordability();
}

void SimpleShop::NotifyJobRushed(ProjectOptionDisplay& card) {
  card.TransitionToJobReadyForCollection();
}

void SimpleShop::PleaseCollect(ProjectOptionDisplay& card) {
  const std::shared_ptr<ActiveJob> job = card.WatchedJob;
  if (std::erase(ThePlayer::Get()->GetJobsInProgress(), job) == 0) return;
  StartAttractor(*job);
  std::erase(LivePODs, &card);
  ProjectPool->ReturnProjectOptionDisplay(card);
  DoClose();
}

}  // namespace omnira
