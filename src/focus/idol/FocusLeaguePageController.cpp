/*
 * Wakes the idol once the island level reaches the heart socket's unlock level, leads the player
 * through the forge and blessing lessons, and hands out blessings. SyncButtons wires the two
 * buttons once and switches the page's parts by level. A tap for a blessing takes the free one
 * when the cooldown is over, and otherwise offers one for tickets at a price that climbs until the
 * next free one. The routine kept in waking_ runs the introduction, and both buttons ignore taps
 * while it runs.
 */
#include "focus/idol/FocusLeaguePageController.h"

#include <algorithm>
#include <utility>

#include "events/tickets/GetTicketsGui.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/idol/FocusInventory.h"
#include "focus/idol/IdolBlessingGui.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/DelayedCalls.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

constexpr float PulseSeconds = 0.4f;

bool IsHookHome() {
  const GameState state = PlayerActivity::CurrentState();
  return state == GameState::ViewingHome || state == GameState::OpeningBooty;
}

// Whose socket is taken, or who has moved the first focuses, has used the forge without a lesson.
bool CouldLearnForge() {
  const auto first = FocusInventory::At(1);
  return first && first->Slot == FocusSlot::Heart && FocusInventory::IsAllowedInIdol(*first) &&
         FocusInventory::At(2) && FocusInventory::At(3) && !FocusInventory::At(int(IdolSlotKey::Heart));
}

}  // namespace

void FocusLeaguePageController::OnFirstRun() {
  SyncButtons();
  if (AwakeIdol->ActiveSelf()) IntroduceYourself();
}

void FocusLeaguePageController::InitIfRequired() {
  // SyncButtons may call this again, and adding the handlers a second time would answer one tap
  // twice.
  if (std::exchange(inited_, true)) return;
  BlessingButton->ButtonTap.Add({this, &FocusLeaguePageController::InvokeBlessing});
  FocusesButton->ButtonTap.Add({this, &FocusLeaguePageController::PlaceFocusTap});
}

void FocusLeaguePageController::UpdateAvailability() {
  const bool isAwake =
      ThePlayer::Get()->data.CurrentAdvancementLevel >= LeagueMechanicManager::GetHeartSlotUnlockIdolLevel();
  BlessingButton->Object().SetActive(isAwake);
  FocusesButton->Object().SetActive(isAwake);
  AwakeIdol->SetActive(isAwake);
  MainLockPanel->SetActive(!isAwake);
}

void FocusLeaguePageController::SyncButtons() {
  InitIfRequired();
  UpdateAvailability();
}

int FocusLeaguePageController::GetBlessingCost() {
  // A stored cost below the base, such as zero, counts as 250.
  return std::max(BaseBlessingCost, ThePlayer::Get()->data.BlessingCost);
}

void FocusLeaguePageController::ResetBlessingCost() {
  ThePlayer::Get()->data.BlessingAccumulator = 0;
  ThePlayer::Get()->data.BlessingCost = BaseBlessingCost;
}

void FocusLeaguePageController::InvokeBlessing() {
  if (waking_.Running()) return;
  StopPointing();
  ThePlayer& player = *ThePlayer::Get();
  if (player.data.IdolCooldown <= 0) {
    IdolBlessingGui::Get()->ShowYourselfYouCoward();
    // Should the tap come before the button's next tick, that tick finds a fresh cooldown and
    // never turns ready, so the raised price would stay without this reset.
    ResetBlessingCost();  // the button looks at the clock only once a second
    player.data.IdolCooldown = BlessingCooldownHours * Helpers::OneHour;
    return player.ForceFlush(true);
  }
  if (!player.CanAfford(GetBlessingCost(), CurrencyType::Ticket))
    return GetTicketsGui::Get()->ShowYourselfYouCoward({.Blessing = true});

  YesNoBox::Ask("Seek a blessing for <style=Ticket>" + PlainText(GetBlessingCost()) + "</style>?",
                {this, &FocusLeaguePageController::BuyBlessing});
}

void FocusLeaguePageController::BuyBlessing() {
  constexpr int GrowthOfRise = 100;
  ThePlayer& player = *ThePlayer::Get();
  // The box may have stood open while the cooldown ran out; InvokeBlessing then takes its free
  // branch, and no tickets go.
  if (player.data.IdolCooldown <= 0) return InvokeBlessing();  // free by now
  const int cost = GetBlessingCost();
  player.RemoveTickets(cost);
  IdolBlessingGui::Get()->ShowYourselfYouCoward();
  // The rise itself grows by 100 with each purchase: 250 tickets at first, then 250 + 100 = 350,
  // then 350 + 200 = 550, then 550 + 300 = 850.
  player.data.BlessingAccumulator += GrowthOfRise;
  player.data.BlessingCost = cost + player.data.BlessingAccumulator;
  player.ForceFlush(true);
}

void FocusLeaguePageController::PlaceFocusTap() {
  if (!waking_.Running() && !FocusForgeGui::IsShown()) FocusForgeGui::Get()->ShowYourselfYouCoward();
}

void FocusLeaguePageController::IntroduceYourself() {
  const bool isKnown = ThePlayer::Get()->HasViewedTutorial(Lessons::IdolIntroduction);
  waking_ = Start(isKnown ? GoOnWithLessons() : ReallyIntroduceYourself());
}

Routine FocusLeaguePageController::ReallyIntroduceYourself() {
  constexpr float RumbleSeconds = 5;
  FocusInventory::BringStartingFocuses();
  if (!IsHookHome()) co_await Until{IsHookHome};
  // Held by the routine itself, so presses stay blocked through the rumble and until the message
  // is handed over.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  ShakeCamera(2, RumbleSeconds, JuicePriority::VeryImportant);
  Jukebox::Get()->Play("Fantasy_Game_Distant_Soft_Rumble_1");
  co_await Seconds{RumbleSeconds};

  WorldPageManager::Get()->SeekToIdol();
  // The lesson counts as viewed only when its message disappears, so a player who leaves before
  // that gets the whole awakening again next time.
  const auto leadToForge = [this] {
    ThePlayer::Get()->SetTutorialViewed(Lessons::IdolIntroduction);
    PulseSocketButton();
  };
  TutorialUI::Get()->ShowFreshMessage(
      {"Idol1", {{.MessageText = "The Idol has Awoken", .OnDisappearAction = {this, leadToForge}}}}, true);
}

Routine FocusLeaguePageController::GoOnWithLessons() {
  const ThePlayer& player = *ThePlayer::Get();
  const bool needsForge = !player.HasViewedTutorial(Lessons::ForgeExplain) && CouldLearnForge();
  const bool needsBlessing = !player.HasViewedTutorial(Lessons::BlessingExplain) &&
                             player.GetSimpleStat(Counters::LifetimeBlessingSeeked) == 0;
  if (!needsForge && !needsBlessing) co_return;
  co_await Until{PlayerActivity::IsIdle};
  WorldPageManager::Get()->SeekToIdol();
  // One lesson per run: when both are due the forge goes first, and the blessing waits for a later
  // call of IntroduceYourself.
  needsForge ? PulseSocketButton() : ExplainBlessings();
}

void FocusLeaguePageController::PulseSocketButton() {
  // At first the lock names no button; a second later it is set again with the forge button as the
  // one that may be pressed.
  qzInputModule::Get()->LockForLesson();
  Pulse{.Peak = 1.4f, .Seconds = PulseSeconds}.Start(FocusesButton->Object());
  Markers::Set(Markers::FocusStage1);
  Start(Helpers::CallThisMethodInSeconds(
      [this] { qzInputModule::Get()->LockForLesson(&FocusesButton->Object()); }, 1));
}

void FocusLeaguePageController::ExplainBlessings() {
  TutorialUI::Get()->ShowFreshMessage(
      {Lessons::BlessingExplain,
       {{.MessageText = "Every 3 days, you can also get a <i>Blessing</i> from the idol",
         .OnDisappearAction = {this, &FocusLeaguePageController::PulseBlessingButton}}}},
      true);
}

void FocusLeaguePageController::PulseBlessingButton() {
  qzInputModule::Get()->LockForLesson(&BlessingButton->Object());
  Pulse{.Rest = BlessingButtonScale, .Peak = 1, .Seconds = PulseSeconds}.Start(BlessingButton->Object());
}

// Boxes that finish by themselves take the view to the island, from where no swipe would lead back.
void FocusLeaguePageController::OnStep() {
  // Only a button below this page's own object pulls the view here; with no such button, or with
  // one elsewhere, the view stays where it is.
  const SceneObject* wayOn = qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules.Get();
  WorldPageManager& pages = *WorldPageManager::Get();
  if (wayOn && wayOn->IsBelow(Object()) && !pages.IsAtIdol()) pages.SeekToIdol();
}

void FocusLeaguePageController::StopPointing() {
  qzInputModule::Get()->EndLessonLock();
  for (const auto& [button, scale] : {std::pair{FocusesButton, 1.f}, {BlessingButton, BlessingButtonScale}}) {
    // Killing a pulse may leave the button at a size between rest and peak, so the resting scale
    // is put back by hand: 1 for the forge, 0.9 for the blessing.
    tween::Kill(&button->Object());
    button->Object().SetLocalScale(scale);
  }
}

}  // namespace omnira
