/*
 * Runs the shop's lessons as routines that are started when the shop opens, when projects are
 * shown or when a job starts, and stopped when it closes. A typical lesson waits a moment, shows
 * its message and, once that has gone, limits presses to one button and highlights it. The lock on
 * the rank button is tracked in rankLock_ and can end through a purchase, a button that can't be
 * pressed, or the closing of the shop. After closing, the count of casts decides how the player is
 * led back to the cast button.
 */
#include "upgrades/shop/ShopLessons.h"

#include <string>
#include <utility>
#include <vector>

#include "cast/launch/CastButton.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "foundation/DelayedCalls.h"
#include "foundation/Texts.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/projects/ProjectOptionDisplay.h"
#include "upgrades/shop/CurrencyButton.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

// Both the start of the lesson at cast 4 and the end of its lock compare with this rank, so they
// stay in agreement.
constexpr int TaughtRank = 4;

bool WasViewed(std::string_view lesson) {
  return ThePlayer::Get()->HasViewedTutorial(lesson);
}

// The callback hangs on the last page and so runs once, after the whole message. There must be at
// least one page, since back() is called on the list.
void Explain(std::string id, const std::vector<std::string>& pages, Callback<> afterwards = {}) {
  TutorialBase lesson{std::move(id), {}};
  for (const std::string& page : pages) lesson.TutorialStrings.push_back({.MessageText = page});
  lesson.TutorialStrings.back().OnDisappearAction = std::move(afterwards);
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

void Highlight(const SceneObject& target) {
  TutorialAreaHighligher& ring = *TutorialAreaHighligher::Get();
  ring.Object().SetPosition(target.Position());
  ring.HighlightTap();
}

void LockUntilPressed(SceneObject& button) {
  qzInputModule::Get()->SetTutorialExclusive(button, true, true);
}

std::string PlaceOf(const SceneObject& object) {
  return "(" + PlainText(object.Position().X) + ", " + PlainText(object.Position().Y) + ")";
}

void BurstOpen(Image& lock) {
  // The lock stays in place while it fades for 0.7 seconds; from here on it no longer catches the
  // presses meant for what lies under it.
  lock.CatchesRays = false;
  tween::ScaleTo(&lock.Object(), 3, 0.3f);
  tween::FadeTo(&lock, 0, 0.7f).With(Ease::InQuad);
  // The lock needs a first child with an Image, which is the padlock that fades along with it.
  SceneObject& padlock = *lock.Object().Children().front();
  tween::ScaleTo(&padlock, 2, 0.4f);
  tween::FadeTo(&padlock.Get<Image>(), 0, 0.7f);
  ShakeCamera(0.3f, 0.5f);
  Fricter::Get()->RequestFriction(Fricter::StrongRampCurve, 0.4f, JuicePriority::Important, 0.3f);
}

void FadeCastButtonIn() {
  CastButton& button = *CastButton::Get();
  button.HookImage->SetPicture("CastButton");
  button.ShowCastAnew();
}

void PointAtCastButton() {
  PlayerActivity::TransitionTo(GameState::MapSelectedReadyToRoar);
  TutorialAreaHighligher* arrow = TutorialAreaHighligher::Get().Get();
  arrow->Object().SetPosition(CastButton::Get()->Object().Position());
  arrow->ShowArrowAndText("1.");
  // The arrow goes away when the player begins to stretch for the cast, and the oneshot is then
  // used up.
  EventPublisher::Get()->RegisterOneshotForStringEvent(StringEvents::PrestretchBegin,
                                                       {arrow, &TutorialAreaHighligher::GracefulStop});
}

void PulseCastButton() {
  SceneObject& button = CastButton::Get()->Object();
  Pulse{}.Start(button);
  EventPublisher::Get()->RegisterOneshotForStringEvent(StringEvents::PrestretchBegin,
                                                       {&button, [&button] { Pulse::Stop(button); }});
}

// The shop can also be visited in the middle of a cast, which must go on as it was.
bool IsBetweenCasts() {
  const GameState state = PlayerActivity::CurrentState();
  return state == GameState::ViewingHome || state == GameState::MapSelectedReadyToRoar ||
         state == GameState::HandlingSingleGuiPull;
}

}  // namespace

ShopLessons::ShopLessons(SimpleShop& shop) : shop_(&shop) {}

void ShopLessons::OnCreated() {
  EventPublisher::Get()->UpgradePurchased.Add({this, &ShopLessons::RankBought});
}

void ShopLessons::ShopOpened() {
  ThePlayer& player = *ThePlayer::Get();
  const int casts = player.data.LifetimeCasts;
  // Who left the game before the first visit hears it at the next one.
  if (casts >= 1 && casts <= 3) Start(LTCastsOneTute());
  if (casts == 4) Start(NewTuteLTTFour());
  if (LessonGates::ShouldProcHatchingCanBeYourFirstProject()) Start(LTCastsThreeTute());
  if (casts > 3 && player.GetSimpleStat("FlightUnlocked") == 0)
    player.RegisterSimpleMaximumStat("FlightUnlocked", 1);
  if (LessonGates::ShouldGoStraightToProjectPanelToHatch()) Start(HatchUnlockGotReagents());
}

void ShopLessons::ShopClosed() {
  // Stops waiting lessons first, so that none shows its message after the shop has closed. The
  // rank button is released even in the middle of a cast; only the hints below depend on being
  // between casts.
  StopRoutines();
  ReleaseRankButton();
  if (!IsBetweenCasts()) return;
  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  // These checks add up: after the first cast the player can get both the arrow and the fade-in.
  if (casts == 1 && !WasViewed(Lessons::CastAgain)) PointAtCastButton();
  if (casts <= 5) FadeCastButtonIn();
  if (LessonGates::ShouldPulseCastButtonAfterShop()) PulseCastButton();
}

Routine ShopLessons::LTCastsOneTute() {
  if (WasViewed(Lessons::UpgradeQuality)) co_return;
  co_await Seconds{0.5};
  Explain(Lessons::UpgradeQuality,
          {"Let's upgrade the <i>Quality</i> of our <i>Launcher</i>",
           "It will fly further and the treasure will be more valuable"},
          {this, [this] { LockToRankButton(RankLock::OnePurchase); }});
}

Routine ShopLessons::NewTuteLTTFour() {
  if (WasViewed("NewTuteLT4")) co_return;
  co_await Seconds{0.3};
  Explain("NewTuteLT4",
          {"The <i>Launcher Shop</i> lets you buy upgrades",
           "Upgrades let you launch further and find better treasure"},
          {this, [this] {
             // Checked when the message closes. A player who already has rank 4 gets no lock, as
             // there is nothing left to reach.
             if (ThePlayer::Get()->data.LauncherQuality < TaughtRank)
               LockToRankButton(RankLock::UntilRankFour);
           }});
}

void ShopLessons::LockToRankButton(RankLock lock) {
  rankLock_ = lock;
  SceneObject& button = shop_->Launcher->LauncherQualityButton->PurchaseButton->Object();
  Highlight(button);
  // The last argument is true only for a single purchase. The lock until rank 4 has to outlast
  // several presses, and RankBought lifts it.
  qzInputModule::Get()->SetTutorialExclusive(button, true, lock == RankLock::OnePurchase);
}

void ShopLessons::RankBought(UpgradeCategory, int newLevel) {
  // Under UntilRankFour, a purchase that reaches level 3 keeps the lock and one that reaches level
  // 4 ends it. The category isn't checked, since the lock leaves only the rank button to press.
  if (rankLock_ == RankLock::OnePurchase || newLevel >= TaughtRank) ReleaseRankButton();
}

void ShopLessons::OnStep() {
  // If the gold runs out before rank 4, the only button that may be pressed is disabled. Without
  // this release the player would be stuck.
  if (!shop_->Launcher->LauncherQualityButton->PurchaseButton->Interactable()) ReleaseRankButton();
}

void ShopLessons::ReleaseRankButton() {
  // Clears the lock and tests the old value in one go. Without a rank lock it returns here, so the
  // calls from OnStep don't release the exclusive button or stop the highlight of another lesson.
  if (std::exchange(rankLock_, RankLock::None) == RankLock::None) return;
  qzInputModule::Get()->ReleaseTutorialExclusive();
  TutorialAreaHighligher::Get()->GracefulStop();
}

Routine ShopLessons::LTCastsTwoTute() {
  if (!shop_->CustomLockPanel->Object().Active()) co_return;
  const Ref<SceneObject> card = &shop_->Cards->CustomUpgradePanelStore.front()->Object();
  // Shrunk before the wait, so that the card can grow out of the bursting lock.
  card->SetLocalScale(0.01f);
  co_await Seconds{0.6};
  BurstOpen(*shop_->CustomLockPanel);
  tween::ScaleTo(card.Get(), 1, 0.5f).Delay(0.1f);
}

Routine ShopLessons::LTCastsThreeTute() {
  if (!shop_->ProjectLockPanel->Object().Active()) co_return;
  // Set before the wait and before the check for T7, so HasUnlockedProjects answers true at once,
  // even if the message was seen earlier.
  doneTuteThree_ = true;
  co_await Seconds{0.6};
  Log::Info("projectheaderpanel is " + PlaceOf(shop_->ProjectPanelHeader->Object()));
  if (WasViewed("T7")) co_return;
  Log::Info("go for tute");
  const auto unlock = [this] {
    SceneObject& tab = shop_->ProjectPanelHeader->Object();
    LockUntilPressed(tab);
    BurstOpen(*shop_->ProjectLockPanel);
    Highlight(tab);
  };
  Explain("T7", {"Hatching that egg can be your first <i>Project</i>!"}, {this, unlock});
}

void ShopLessons::ProjectsShown() {
  // Ends the highlight on the projects tab, which has done its work once the projects are on view.
  TutorialAreaHighligher::Get()->GracefulStop();
  if (LessonGates::ShouldProcOhNotNotEnoughtReagents()) Start(TuteFour());
  if (!LessonGates::ShouldShowPressEggBuild() || shop_->Projects->LivePODs.empty()) return;
  const auto pointAtBuildButton = [this] {
    SceneObject& button = shop_->Projects->LivePODs.front()->BuildButton->Object();
    LockUntilPressed(button);
    Highlight(button);
  };
  // Put off by a frame, so Highlight reads the button's position then and not in the middle of
  // this call.
  Start(Helpers::CallThisMethodInFrames(pointAtBuildButton, 1));
}

Routine ShopLessons::TuteFour() {
  TutorialAreaHighligher::Get()->GracefulStop();
  co_await Seconds{1.5};
  if (WasViewed("T8")) co_return;
  Explain("T8", {"Looks like we don't have enough components to hatch the egg"},
          {this, &ShopLessons::PointAtMissingItems});
}

void ShopLessons::PointAtMissingItems() {
  // Runs only after the message has closed, so the list is checked again before front() is used.
  if (shop_->Projects->LivePODs.empty()) return;
  const ProjectOptionDisplay& card = *shop_->Projects->LivePODs.front();
  tween::PunchScale(&card.JobTitleMesh->Object(), {1.1f, 1.1f, 1.1f}, 0.1f).OnEnd({this, [this] {
                                                                                     Start(TuteFive());
                                                                                   }});
  // Random lengths keep the lines from shaking in step. The last one ends after at most 0.3 + 1.2
  // = 1.5 seconds, before TuteFive speaks at about 2.1.
  for (const auto& line : card.RequirementDisplays)
    tween::PunchPosition(&line->Object(), {40, 0}, Random::Looks().Range(0.8f, 1.2f)).Delay(0.3f);
}

Routine ShopLessons::TuteFive() {
  co_await Seconds{2};
  if (!WasViewed("T9")) Explain("T9", {"Can you find the extra treasure we need?"});
}

Routine ShopLessons::HatchUnlockGotReagents() {
  // Locks before the wait, so that nothing else can be pressed during the 0.4 seconds until the
  // highlight appears.
  LockUntilPressed(shop_->ProjectPanelHeader->Object());
  co_await Seconds{0.4};
  TutorialAreaHighligher::Get()->GracefulStop();
  Highlight(shop_->ProjectPanelHeader->Object());
  Log::Info("highlight pos now " + PlaceOf(TutorialAreaHighligher::Get()->Object()));
}

void ShopLessons::JobStarts(ProjectOptionDisplay& card) {
  if (LessonGates::ShouldShowPressEggBuild()) Start(WaitForEgg(&card));
}

Routine ShopLessons::WaitForEgg(Ref<ProjectOptionDisplay> card) {
  TutorialAreaHighligher::Get()->GracefulStop();
  // Held as a local of the routine, the block lasts until the routine ends. The rush button
  // becomes the exclusive one just before that, so no other press slips in between.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{ProjectOptionDisplay::LessonSeconds};
  LockUntilPressed(card->RushButton->Object());
}

}  // namespace omnira
