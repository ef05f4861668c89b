/*
 * Runs the island level button and its bar, from the points gained to the start of a level up.
 * Gold events only mark the progress as old. OnStep then recalculates it, lets the displayed bar
 * climb after it and calls CheckShowtime, which offers the big button once the bar is full.
 * BigLevelUpClick checks the conditions again and hands over to one of two animators. When the
 * level has been raised, UpdateForNewLevel starts the bar from empty.
 */
#include "prestige/levels/PrestigeButton.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "engine/scene/CopyLooks.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/island/IslandManager.h"
#include "prestige/fight/Fight.h"
#include "prestige/levels/QuickPrestigeAnimator.h"
#include "prestige/levels/RealtimePrestigeUpAnimator.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "service/ProfileViewGui.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr double FirstIslandPoints = 1200;

double IslandPoints() {
  return ThePlayer::Get()->GetDoubleStat(Counters::IslandPointsGainedThisPrestige);
}

bool HasFoughtForThisLevel() {
  return ThePlayer::Get()->GetSimpleStat(Counters::FightAttemptsThisLevel) > 0;
}

// A new player is left to finish a cast first.
bool IsBusyWithFirstCasts() {
  const GameState state = PlayerActivity::CurrentState();
  return ThePlayer::Get()->data.LifetimeCasts <= 3 && state != GameState::ViewingHome &&
         state != GameState::OpeningBooty;
}

}  // namespace

void PrestigeButton::DoInit() {
  // RecalculateProgress calls back into this method, so the flag must be set before that call, or
  // the two would call each other without end.
  if (inited_) return;
  inited_ = true;
  IslandLevelSLPB->Init(0, 1);
  IPHintParticles->Home = EnchantmentHintParticles->Home = CenterPoint;
  ShowLevel();
  UpdatePrestiges();
  EventPublisher& events = *EventPublisher::Get();
  // Only a mark, so that many gold changes within a frame cost one recalculation in OnStep.
  for (auto* event : {&events.GoldBanked, &events.GoldSpent})
    event->Add({this, [this](double) { isProgressOld_ = true; }});
  events.GoldSpent.Add({this, [this](double amount) {
                          HintIslandPointGain(Stat(FilterRequest::IslandConversionFactor, 1) * amount);
                        }});
  events.CanvasStackCleared.Add({this, [this] { CheckShowtime(false); }});
  RecalculateProgress();
}

void PrestigeButton::UpdatePrestiges() {
  CurrentPrestigeLevel = &ThePlayer::Get()->GetAdvancementLevel();
  // Null at the last level, which the other methods take as "no level up to offer".
  PendingPrestigeLevel = Database::Get()->AdvancementLevels.Get(CurrentPrestigeLevel->AdvancementLevel + 1);
}

void PrestigeButton::RecalculateProgress() {
  DoInit();
  isProgressOld_ = false;
  auto& counters = ThePlayer::Get()->data.SimpleDoubleCounters;
  const double* counted = counters.Find(Counters::IslandPointsGainedThisPrestige);
  // A player without this counter starts with 1200 points. They are stored and not just assumed,
  // so that IslandPoints reads them too.
  const double points =
      counted ? *counted : counters.Set(Counters::IslandPointsGainedThisPrestige, FirstIslandPoints);

  if (!PendingPrestigeLevel) {
    CurrentActualProgress = 0;  // a full bar would promise another level
    return;
  }
  const double from = CurrentPrestigeLevel->MassagedEarningRequired;
  const double to = PendingPrestigeLevel->MassagedEarningRequired;
  // Also keeps a span of zero or less out of the division below. Between 1000 and 3000, 1500
  // points give 0.25.
  if (to <= from || points >= to) {
    CurrentActualProgress = 1;
  } else {
    // A float must not round the last missing points away.
    const auto progress = float((points - from) / (to - from));
    // CheckShowtime takes 1 as ready, so the most that is allowed here is the float just below it.
    // Points under `from` give 0.
    CurrentActualProgress = std::clamp(progress, 0.0f, std::nextafter(1.0f, 0.0f));
  }
}

// The player's level must have been raised already, as it is read here; `newTemplate` is the one
// after it, or null. The displayed progress has to be set back by hand, because OnStep only lets
// it climb.
void PrestigeButton::UpdateForNewLevel(const AdvancementLevelTemplate* newTemplate) {
  CurrentPrestigeLevel = &ThePlayer::Get()->GetAdvancementLevel();
  PendingPrestigeLevel = newTemplate;
  ShowLevel();
  RecalculateProgress();
  CurrentDisplayedProgress = 0;
  IslandLevelSLPB->ForceSetBarProgress(0);
  NotifierParticles->SetActive(false);
}

void PrestigeButton::ShowLevel() {
  const int level = ThePlayer::Get()->data.CurrentAdvancementLevel;
  const bool isLast = !Database::Get()->AdvancementLevels.Has(level + 1);
  PrestigeLevelText->SetText("Lv. " + std::to_string(level) + (isLast ? " Max" : ""));
}

// The big button stands where boxes float. While there are any, or the hook brings them, it is only there if
// a lesson asks for it.
void PrestigeButton::MakeWayForBoxes() {
  constexpr float ChangeSeconds = 0.2f;
  const bool areThere = !CatchController::Get()->PullablesCaught.empty();
  const bool areComing =
      PlayerActivity::CurrentState() == GameState::FourthReelerRetracting && FourthReeler::Get()->HasHooked();
  const bool hasBoxes = (areThere || areComing) &&
                        qzInputModule::Get()->TutorialExclusiveButton != &BigIslandLevelupButton->Object();
  const float change = Time::RealDelta() / ChangeSeconds;
  LevelUpOffer->SetAlpha(std::clamp(LevelUpOffer->Alpha() + (hasBoxes ? -change : change), 0.f, 1.f));
  // Switches at once while the alpha still moves, so a button that is fading out takes no more
  // taps.
  LevelUpOffer->CatchesRays = !hasBoxes;
}

void PrestigeButton::OnStep() {
  MakeWayForBoxes();
  if (DeveloperKeys::Pressed(Key::End)) IPHintParticles->Emit(1);
  if (punchScale_ > 1) {
    // Shrinks by 5 per second, so a punch of 1.2 is over after 0.04 seconds.
    punchScale_ = std::max(1.0f, punchScale_ - 5 * Time::Delta());
    Body->SetLocalScale(punchScale_);
  }
  if (isProgressOld_) RecalculateProgress();
  if (CurrentActualProgress > CurrentDisplayedProgress) {
    // An empty bar needs one second to fill. The limit makes it end on exactly the actual
    // progress, so a complete one reaches 1 and opens the way in CheckShowtime.
    CurrentDisplayedProgress = std::min(CurrentDisplayedProgress + Time::Delta(), CurrentActualProgress);
    IslandLevelSLPB->ForceSetBarProgress(CurrentDisplayedProgress);
  }
  if (!qzCanvasManager::Get()->IsLive()) CheckShowtime(false);
}

// Offers the big button if the level is complete, and may be called in every frame. `forceBig`
// skips the climb of the bar and shows the button loudly, but it doesn't get round missing points
// or a missing next level.
void PrestigeButton::CheckShowtime(bool forceBig) {
  if (forceBig) {
    RecalculateProgress();
    if (CurrentActualProgress >= 1) {
      CurrentDisplayedProgress = 1;
      IslandLevelSLPB->GoFilled();
    }
  }
  SceneObject& big = BigIslandLevelupButton->Object();
  if (CurrentDisplayedProgress < 1 || !PendingPrestigeLevel) return;
  const bool calls = forceBig || CallsForFight();
  // Nothing has changed since the button was shown. Without this the sound and the pop would start
  // again in each frame.
  if (big.ActiveSelf() && calls == BigIslandLevelupButton->Interactable() && !forceBig) return;
  BigIslandLevelupButton->SetInteractable(calls);
  if (!calls) return ShowWhatIsMissing();

  const Ref<SceneObject>& exclusive = qzInputModule::Get()->TutorialExclusiveButton;
  // Loud is for the first try at a level, and only while no lesson holds the input for another
  // button. After a fight the offer is quiet.
  if (forceBig || (!HasFoughtForThisLevel() && (!exclusive || exclusive == &big)))
    ShowLoud();
  else
    QuietInitToGraduationReady();
}

// A lesson that leads to the button means the fight, also one that must be lost.
bool PrestigeButton::CallsForFight() const {
  return LessonGates::CanFightsBeWon() ||
         qzInputModule::Get()->TutorialExclusiveButton == &BigIslandLevelupButton->Object();
}

void PrestigeButton::LockInputToLevelUp() {
  CheckShowtime(true);
  SceneObject& big = BigIslandLevelupButton->Object();
  // Locked only if the button is really there; otherwise the input would be bound to something
  // that can't be tapped.
  if (big.Active()) qzInputModule::Get()->SetTutorialExclusive(big, true, true);
}

void PrestigeButton::ShowLoud() {
  Jukebox::Get()->Play("Epic Button Click 1");
  CalmBigButton();
  NotifierParticles->SetActive(true);
  BigText->Block.Look.Size = 64;
  BigText->SetText("Level Up!");
  SceneObject& big = BigIslandLevelupButton->Object();
  PopUp(big, 0.3f);
  Pulse{.Seconds = 0.4f, .DelaySeconds = 0.3f}.Start(big);
}

void PrestigeButton::QuietInitToGraduationReady() {
  ShowQuietly("Level Up Challenge Ready!");
}

// Shown when the bar is full but CallsForFight says no; CheckShowtime has already made the button
// not interactable.
void PrestigeButton::ShowWhatIsMissing() {
  CalmBigButton();
  ShowQuietly("Find a second Pet to level up");
}

void PrestigeButton::ShowQuietly(std::string words) {
  NotifierParticles->SetActive(false);
  BigText->Block.Look.Size = 37.4f;
  BigText->SetText(std::move(words));
  BigIslandLevelupButton->Object().SetActive(true);
  BigIslandLevelupButton->Object().SetLocalScale(0.8f);
}

// The click has hidden the button, so CheckShowtime doesn't stop at its early return and brings it
// back.
void PrestigeButton::ReturnToFightFailed() {
  CalmBigButton();
  CheckShowtime(false);
}

// Turns a quiet offer loud again when there was no fight at this level yet, or when the pets now
// on the island would make it easy. A button that is hidden, not interactable or already pulsing
// is left alone.
void PrestigeButton::MaybeCallAgain() {
  const SceneObject& big = BigIslandLevelupButton->Object();
  const bool isQuiet = big.ActiveSelf() && BigIslandLevelupButton->Interactable() && !Pulse::IsOn(big);
  if (!isQuiet || !PendingPrestigeLevel) return;
  if (!HasFoughtForThisLevel() ||
      Fight::For(*PendingPrestigeLevel).IsEasyFor(IslandManager::Get()->VisitorNames()))
    ShowLoud();
}

// A tween that is cut off halfway can leave the button tilted, so the rotation is set back as
// well.
void PrestigeButton::CalmBigButton() {
  SceneObject& big = BigIslandLevelupButton->Object();
  tween::Kill(&big);
  big.SetLocalRotation(0);
}

void PrestigeButton::BigLevelUpClick() {
  if (IsBusyWithFirstCasts()) return;
  // A waiting lesson takes the click in any state, but it is started only when the player is
  // viewing home.
  if (LessonGates::PeekMaybeAdaptiveCattenball()) {
    if (PlayerActivity::CurrentState() == GameState::ViewingHome)
      ThirdTutorialScheduler::Get()->MaybeAdaptiveTutorialCattenball();
    return;
  }
  // The conditions may have changed since the button was shown, so it is brought up to date
  // instead.
  if (!CallsForFight()) return CheckShowtime(false);
  CalmBigButton();
  BigIslandLevelupButton->Object().SetActive(false);
  NotifierParticles->SetActive(false);

  const int level = ThePlayer::Get()->data.CurrentAdvancementLevel;
  const AdvancementLevelTemplate* next = Database::Get()->AdvancementLevels.Get(level + 1);
  if (!next) return;
  // Checked against the counter itself and not the bar, which may lag behind it.
  if (IslandPoints() < next->MassagedEarningRequired)
    return Log::Error("Attempted to level up but i dont even enough IPS");
  // Whoever lacks the reward card goes to the realtime animator, and whoever has it fully claimed
  // goes to the quick one. Only the quick way sends the league its notice from here.
  if (!ThePlayer::Get()->HasFullyClaimedUpgrade(next->RewardString))
    return RealtimePrestigeUpAnimator::Get()->ItsMorphinTime(level);
  QuickPrestigeAnimator::Create().ItsMorphinTime(level);
  LeagueMechanicManager::Get()->NotifyIslandLevelUp(next->AdvancementLevel);
}

void PrestigeButton::ShowProfile() {
  // Fast taps would otherwise start a new swell on top of one that is still running.
  if (!tween::Running(&TheButton->Object())) InputManager::Get()->SwellPrestigeButton();
  if (!LessonGates::ShouldAllowPrestigeButtonPress()) return ShowLock();
  ProfileViewGui::Get()->ShowYourselfYouCoward();
}

void PrestigeButton::ShowLock() {
  const SceneObject& original = LockNotifier->Object();
  // Each tap gets a copy of its own, so several locks can rise at once and the original keeps its
  // place and scale. The copy has faded by 0.6 seconds and is destroyed after 1.
  SceneObject& lock = CopyLooks(original, original.Parent());
  lock.SetActive(true);
  auto* image = &lock.Get<Image>();
  Glimpse(*image, {.In = 0.05f, .GoesAt = 0.4f, .Out = 0.2f});
  lock.SetLocalScale(0);
  tween::ScaleTo(&lock, original.LocalScale(), 0.2f).With(Ease::OutBack);
  tween::MoveTo(&lock, lock.Position() + Vec3{0, 1}, 0.7f);
  DestroyAfter(lock, 1);
  ShakeCamera(0.01f, 0.05f);
}

void PrestigeButton::ShowSeason(std::string_view buttonSprite) {
  SupplementalEventImage->SetPicture(buttonSprite);
  SupplementalEventButton->Object().SetActive(true);
}

void PrestigeButton::SupplementalEventClick() {
  if (!ThePlayer::Get()->data.ActiveEvent.empty()) EventBattlepassGui::Get()->ShowYourselfYouCoward();
}

void PrestigeButton::HintIslandPointGain(double islandPointsToGain) {
  // The negated comparison also turns away NaN, which `<= 0` would let through. Infinity has no
  // usable logarithm, and an inactive object has nothing to show.
  if (!(islandPointsToGain > 0) || !std::isfinite(islandPointsToGain) || !Object().Active()) return;
  // Grows with the digits and not the amount: 1 point gives 4 hints and 1,000,000 give 7. Tiny
  // fractions can give a count below 1, for which EmitHints does nothing.
  Start(EmitHints(RoundToInt(std::log10(islandPointsToGain) * 0.5) + 4));
}

Routine PrestigeButton::EmitHints(int count) {
  double pause = 0.1;
  // Each pause is 4% shorter than the one before: 0.1, 0.096, then about 0.092 seconds. Every
  // third hint brings an enchantment particle, so 7 hints bring 2.
  for (int hint = 1; hint <= count; ++hint, pause *= 0.96) {
    IPHintParticles->Emit(1);
    if (hint % 3 == 0) EnchantmentHintParticles->Emit(1);
    // More softly where purchases follow each other fast.
    Jukebox::Get()->PlayRandom("mini_whoosh14", 0, 0.5f);
    co_await Seconds{pause};
  }
}

}  // namespace omnira
