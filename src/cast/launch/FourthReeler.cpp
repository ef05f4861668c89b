// From the press of the button to its release.

#include "cast/launch/FourthReeler.h"

#include <algorithm>
#include <cmath>

#include "cast/catch/CatchController.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/LauncherRig.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/WaiterController.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/CopyLooks.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "foundation/Rolls.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/StringEvents.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/InputManager.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/start/GameCoordinator.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

// Of how near the line is to the marker, to how near its arrows are.
const Curve ProximityCurve{{0, 1}, {0.25f, 0.55f}, {1, 0}};

bool AreLessonsOn() {
  return !LessonGates::KillTutorials();
}

}  // namespace

void FourthReeler::StartPhase(FourthReelerPhase phase, Routine routine) {
  currentPhaseRoutine_.Stop();
  lessonTime_ = nullptr;
  CurrentPhase = phase;
  currentPhaseRoutine_ = Start(std::move(routine));
}

void FourthReeler::MoveLineTo(float y) {
  CurrentYValue = std::max(y, 0.f);
  LineParent->SetAnchoredPosition({0, CurrentYValue});
  constexpr float BelowMeter = 30;  // into the counter of metres
  HookRope->Frame().SetSize({HookRope->Frame().Size().X, CurrentYValue + BelowMeter});
}

void FourthReeler::Fade(CanvasGroup& group, float alpha) {
  tween::Kill(&group);
  tween::FadeTo(&group, alpha, 0.1f);
}

void FourthReeler::RequestPrestetch() {
  Log::Info("rps");
  if (!DoInstaCast) return StartPhase(FourthReelerPhase::Prestretch, ReallyDoPrestretch());
  CurrentPhase = FourthReelerPhase::Prestretch;
  DoPrestrechPrep();
  InputManager::Get()->CurrentState = GameState::FourthReelerExpanding;
  RequestExpandOut();
}

Routine FourthReeler::ReallyDoPrestretch() {
  DoPrestrechPrep();
  Prestretch stretch = Prestretch::Roll(DoSillyFastCast);
  camera_.ApproachLauncher(stretch.IsFast);
  for (float elapsed = 0; elapsed < stretch.Seconds; elapsed += Time::Delta()) {
    const float progress = elapsed / stretch.Seconds;
    ClickRatchet(stretch, progress);
    LauncherRig::Get()->DrawUpTo(stretch.Tilt * progress);
    RaiseLine(elapsed);
    LowerMarker(stretch, progress);
    if (const float overshoot = CurrentYValue - stretch.HeightAt(progress); overshoot > 50) {
      ShowMiss();
      PrestretchAbort(true);
      co_return;
    } else if (overshoot > -3.4f && AreLessonsOn() && ThePlayer::Get()->data.LifetimeCasts <= 1) {
      TeachToRelease();
    }
    co_await NextFrame{};
  }
}

void FourthReeler::DoPrestrechPrep() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchBegin);
  Jukebox::Get()->PlayPrestretch();
  WorldPageManager::Get()->Repage({});  // it is watched from the island

  const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap();
  WaiterController& waiters = *WaiterController::Get();
  waiters.WaiterEligible = !map;
  waiters.PreCastBegan();

  DisplayParent->Object().SetActive(true);
  Fade(*LineDisplayParent, 1);
  Fade(*DistanceDI->FadeGroup, 1);
  DistanceDI->SetDistance(0);
  MoveLineTo(0);
  ResetCatchWindow();
  HookRendererInner->SetPicture("RopeTopperInnerOpen");
  HookRendererOuter->SetPicture("RopeTopperOuterOpen");

  ColumnObserver& meter = *ColumnObserver::Get();
  meter.PrepareForNewCastAndFadeInButDontOccupant(map);
  meter.SetProgression(0);
  meter.HideOutOfRangeHinter();
  meter.UpdateMeterHinters();
  const float distance = LauncherDistance();
  WreckColumnProvider::Get()->GetActiveWreckColumn().DoWreckpurge(0.9f * distance -
                                                                  0.62f * meter.CurrentDepthRange);
  InitialBooster->SetToInitial();
  InitialBooster->DoFadeIn(1);
}

void FourthReeler::ResetCatchWindow() {
  SceneObject& window = CatchExacterArrows->Object();
  tween::Kill(&window);
  tween::Kill(CatchExacterArrows.Get());
  window.SetLocalScale(1);
  CatchExacterArrows->SetAlpha(1);
}

void FourthReeler::ClickRatchet(Prestretch& stretch, float progress) {
  if (untilClick_ >= 0) {
    untilClick_ -= Time::Delta() * 60 * Lerp(1.3f, 0.9f, progress);
    return;
  }
  untilClick_ = 40 - untilClick_;
  Jukebox::Get()->PlayWithPitch("KeyTry", 0.1f, stretch.ClickPitch);
  stretch.ClickPitch += 0.03f;
}

// Fast at first; soon it only creeps.
void FourthReeler::RaiseLine(float elapsed) {
  const float slowed = std::sin(std::min(elapsed * 0.6f, 1.f) * Pi / 2);
  MoveLineTo(CurrentYValue + (150 * (1 - slowed) + 5) * Time::Delta());
}

void FourthReeler::LowerMarker(Prestretch& stretch, float progress) {
  stretch.Wobble *= 1 - progress;
  const float height = stretch.HeightAt(progress);
  const float noise = Random::Noise(float(Time::SinceSceneLoad()) * 0.5f, 0);
  SetLocalY(InitialBooster->Object(), height + noise * stretch.Wobble);

  const float distance = CurrentYValue - height, outOfReach = distance < 0 ? 100 : 60;
  InitialBooster->UpdateBoostersForCurvedProgress(
      ProximityCurve.At(std::min(std::abs(distance) / outOfReach, 1.f)));
}

void FourthReeler::TeachToRelease() {
  if (!TutorialAreaHighligher::Get()->demo) InitialBooster->DoTutorialBouncer();
  TeachTo(InitialBooster->HelperLine->Object(), "2.", 0.0001f, StringEvents::FullExtensionBegin);
}

void FourthReeler::TeachTo(SceneObject& place, std::string number, float timeScale, std::string_view until) {
  if (!lessonTime_) lessonTime_ = Time::Hold(timeScale);
  if (Pointing::AtStep(place, std::move(number), until)) CancelMissLockout();
}

void FourthReeler::PrestretchAbort(bool wasPastCritical) {
  if (wasPastCritical && AreLessonsOn()) ThirdTutorialScheduler::Get()->MaybeShowDontMiss();
  if (AreLessonsOn() && ThePlayer::Get()->data.LifetimeCasts <= 1)
    GameCoordinator::Get()->LeadPlayerToFirstCast();
  Log::Info("prestrecth aborted");
  EndPrestretch();
  camera_.ReturnHome();
  InputManager::Get()->CurrentState = GameState::ViewingHome;
}

void FourthReeler::ShowMiss() const {
  ClinkNotification::Show(ClinkAccuracy::Miss, false, HookRendererOuter->Object().Position());
}

void FourthReeler::EndPrestretch() {
  EventPublisher::Get()->FireStringEvent(StringEvents::PrestretchAborted);
  WaiterController::Get()->CastAborted();
  currentPhaseRoutine_.Stop();
  lessonTime_ = nullptr;
  CurrentPhase = FourthReelerPhase::Idle;

  LauncherRig::Get()->LetDown();
  InitialBooster->FadeAway(0, 0.1f);
  ColumnObserver::Get()->FadeAway();
  ColumnObserver::Get()->EndObservation();
  Fade(*DistanceDI->FadeGroup, 0);
  Fade(*LineDisplayParent, 0);
}

bool FourthReeler::RequestExpandOut(std::optional<RoboCastOptions> robo) {
  if (BattlefieldFilter::Get()->NextCastIsUnderworld()) {
    DescendToUnderworld();
    return false;
  }
  GameCoordinator::Get()->MaybeSaveAtomicTutorial();
  const ClinkAccuracy aim = RateAim(robo);
  if (aim == ClinkAccuracy::Miss) {
    ShowMiss();
    PrestretchAbort(MarkerY() < CurrentYValue);
    return false;
  }
  CatchController::Get()->FinishBuffExpiry();
  FireHook(aim);
  LockMarker();
  const auto [accuracy, isSuperUpgraded] = RateCast(aim);
  ClinkNotification::Show(accuracy, isSuperUpgraded, HookRendererOuter->Object().Position());
  StartPhase(FourthReelerPhase::Outkast, OutKast(accuracy));
  return true;
}

float FourthReeler::MarkerY() const {
  return InitialBooster->Object().LocalPosition().Y;
}

ClinkAccuracy FourthReeler::RateAim(const std::optional<RoboCastOptions>& robo) const {
  if (DoInstaCast) return ClinkAccuracy::Great;
  if (robo) return robo->AccuracyToClink;
  const ClinkAccuracy aim = GetClinkAccuracyForYDiff(MarkerY(), CurrentYValue);
  if (!LessonGates::ShouldFakeClinkCompress()) return aim;
  if (aim == ClinkAccuracy::Perfect) return ClinkAccuracy::Excellent;
  return aim == ClinkAccuracy::Bad || aim == ClinkAccuracy::OK ? ClinkAccuracy::Good : aim;
}

FourthReeler::Rating FourthReeler::RateCast(ClinkAccuracy aim) {
  if (Stat(FilterRequest::ForceSuper) > 0) return {ClinkAccuracy::Excellent};
  if (Stat(FilterRequest::ClinkAccuracyEnabled) == 0) return {ClinkAccuracy::Good};
  if (ThePlayer::Get()->GetSimpleStat(Counters::CastsThisOmnira) == 0) return {ClinkAccuracy::Good};
  const bool isLucky =
      aim == ClinkAccuracy::Excellent && Helpers::HappensBelow(Stat(FilterRequest::SuperUpgradeChance));
  return isLucky ? Rating{ClinkAccuracy::Perfect, true} : Rating{aim};
}

void FourthReeler::FireHook(ClinkAccuracy aim) {
  LauncherRig& launcher = *LauncherRig::Get();
  const Vec3 way = launcher.Ahead(1) - launcher.Ahead(0);
  camera_.FollowHookTo(launcher.Ahead(13));
  launcher.Fire();

  constexpr int Vibrato = 5;
  Shaker& shaker = *Shaker::Get();
  tween::PunchPosition(shaker.MasterShakeParent.Get(), way * -2, 0.1f, Vibrato);
  tween::PunchPosition(shaker.UIShakeParent.Get(), {0, -10 * float(aim)}, 0.2f, Vibrato);
}

// The marker stays for a moment, with the catch window snapped onto it.
void FourthReeler::LockMarker() {
  InitialBooster->FadeAway(1, 1);
  InitialBooster->ChunkyLock();

  const SceneObject& window = CatchExacterArrows->Object();
  SceneObject& mark = CopyLooks(window, &InitialBooster->Object());
  mark.SetPosition(window.Position());
  tween::Sequence({tween::ScaleTo(&mark, 0.7f, 0.1f).With(Ease::OutCirc),
                   tween::ScaleTo(&mark, 1, 0.2f).With(Ease::OutBounce)});
  auto* image = &mark.Get<Image>();
  tween::FadeTo(image, 0, 1).Delay(1).OnEnd({image, [image] { image->Object().Destroy(); }});
}

void FourthReeler::CountPerfect(bool isPerfect) {
  if (!isPerfect) {
    sequentialPerfectCount_ = 0;
    return;
  }
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  player.IncrementSimpleMaximumStat("LIFETIME-PerfectLaunchCount");
  if (Stat(FilterRequest::RainbowTrailForPerfectCastsEnabled) > 0) {
    stats.RegisterBuff({.IsVisibleBuff = true,
                        .FriendlyName = "Perfect Collector",
                        .BuffSpriteName = "Treasure_Sprinkles",
                        .BuffIdentifier = "PerfectCollector",
                        .ExpiryValue = 1,
                        .FilterTag = "MasterTrailEnabledFlat",
                        .FilterValue = 1});
  }
  if (const int bonus = Stat(FilterRequest::TroveYSizePerfectConditionalAmount); bonus > 0) {
    stats.RegisterBuff({.FriendlyName = "Perfect Trove Size",
                        .BuffSpriteName = "Treasure_Sprinkles",
                        .BuffIdentifier = "PerfectTroveSize",
                        .ExpiryValue = 1,
                        .FilterTag = "TroveSizePercent",
                        .FilterValue = float(bonus)});
  }
  if (++sequentialPerfectCount_ < 3) return;
  player.RegisterSimpleMaximumStat(Counters::LifetimeLastLTCWeDidThreePerfectLaunchesInARow,
                                   player.data.LifetimeCasts);
  if (const float fever = stats.SimpleFilter(FilterRequest::PerfectFeverValue, 0.f); fever > 0) {
    GenericCentralNotification::SelfInstantiateAndGoWithText("Perfect Fever!");
    stats.RegisterBuff({.IsVisibleBuff = true,
                        .FriendlyName = "Perfect Fever",
                        .BuffSpriteName = "Treasure_Telescope",
                        .BuffIdentifier = "Perfect Fever",
                        .ExpiryValue = 2,
                        .FilterTag = "GenericBoxValueMulti",
                        .FilterValue = fever});
  }
}

}  // namespace omnira
