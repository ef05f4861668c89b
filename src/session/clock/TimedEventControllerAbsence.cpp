/*
 * Plays the time away through the game when the player comes back. Losing focus stamps the save
 * time and saves; gaining it runs DoCatchup, which measures the time since that stamp and feeds it
 * to DoTickUpdate, first in short steps with pets and income, then in coarse steps without them.
 * Meanwhile PendingAwaySummary exists, which the steps read as the sign of a replay. Afterwards it
 * becomes LastAwaySummary, from which MaybeShowAwayMessage decides whether to ask for the welcome
 * screen. DoCatchup settles the season last, by the calendar.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Log.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandLife.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/reset/OmniraGui.h"
#include "session/clock/AwayGui.h"
#include "session/clock/TimedEventController.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {

namespace {

constexpr int FewestCastsForCatchup = 10;
constexpr int HoursThatCountInFull = 3;
// Three hours make 2160 full steps; a whole year makes at most 1095 coarse ones, which keeps a
// long replay short.
constexpr double FullStepSeconds = 5, CoarseStepSeconds = 8 * Helpers::OneHour;
constexpr int SecondsBetweenCheckpoints = 300;
// Boxes are touched as a second begins, and so one more time when the player is back.
constexpr float MomentOfReturnSeconds = 1e-7f;
// Nothing is still to come after so long, and a save from long ago must not keep the player waiting.
constexpr double LongestAbsenceSeconds = 365 * Helpers::OneDay;

// Coarse steps age buffs but not visits.
void RenewBonusesOfVisitors() {
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    if (pet && status->VisitTimeRemaining > 0) status->RegisterBuffs(*pet);
  }
}

}  // namespace

void TimedEventController::OnFocus(bool gained) {
  if (gained) {
    DoCatchup();
    MaybeShowAwayMessage();
  } else {
    // Paid before the save below, so that the gains are part of it.
    PendingGains::Get()->PayAll();
    // An absence begins now also while saves are held back, or each return would replay the last one.
    ThePlayer::Get()->data.LastSaveTime = DateTime::Now();
    ThePlayer::Get()->ForceFlush(true);
    SaveGameManager::Get()->FinishSaving();
    doneCatchupThisFrame_ = false;  // no frame needs to pass before the player is back
  }
}

void TimedEventController::DoCatchup() {
  // The exchange closes the guard and tells whether it was closed already, so a second call in the
  // same frame does nothing.
  if (std::exchange(doneCatchupThisFrame_, true)) return;
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  // A clock that was far ahead has put it off as far.
  DateTime& goldenMapTime = ThePlayer::Get()->data.NextGoldenHookTime;
  // A stored time three days ahead is pulled back to the next 9:30; an earlier one stays.
  goldenMapTime = std::min(goldenMapTime, DateTime::Now().NextAt(9, 30));
  if (ThePlayer::Get()->data.LifetimeCasts >= FewestCastsForCatchup) ReplayAbsence();
  CatchupSeasonalEvents();
}

void TimedEventController::ReplayAbsence() {
  ThePlayer& player = *ThePlayer::Get();
  // A clock that was set back gives a negative difference, which counts as no time away.
  const double away = std::clamp(DateTime::Now() - player.data.LastSaveTime, 0.0, LongestAbsenceSeconds);
  const int hours = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::MaxAwayTime, HoursThatCountInFull);
  // Away for 20 hours with 3 that count: 10800 seconds are replayed fully, and the other 17 hours
  // in coarse steps of 8, 8 and 1. Away for 2 hours, all of it counts and the coarse loop doesn't
  // run.
  const double counted = std::clamp(double(hours) * Helpers::OneHour, 0.0, away);

  BeginSummary();
  ReplayFully(counted);
  for (double rest = away - counted; rest > 0; rest -= CoarseStepSeconds)
    Replay(std::min(rest, CoarseStepSeconds), false);
  if (away > counted) RenewBonusesOfVisitors();
  // Must come while the summary is still pending, since UpdatePendingBoxes returns at once without
  // one.
  UpdatePendingBoxes(MomentOfReturnSeconds);
  // Ends the replay: from here on the steps behave as in play again.
  LastAwaySummary = std::exchange(PendingAwaySummary, std::nullopt);
  PassiveIncome::Get()->HardRecalculatePassiveRate();  // pets have left, and bonuses ended

  player.AddIdleTime(float(std::floor(counted)));
  player.ForceFlush(true);
}

void TimedEventController::BeginSummary() {
  IslandLife::Get()->Forget();
  // Makes the first UpdateBuffs of the replay look up the timed buffs afresh instead of using a
  // list from before.
  timedBuffsAsOf_ = -1;
  std::vector<const PetTemplate*> visitors = IslandLife::Get()->Visitors();
  AwaySummary& summary = PendingAwaySummary.emplace();
  // Taking the offered time and gold also sets them to zero, so they are counted in one summary
  // and not again in the next.
  summary.AwayTime = std::exchange(AwayGui::Get()->SecondsOfferedAgain, 0);
  summary.TotalGoldGenerated = std::exchange(AwayGui::Get()->GoldOfferedAgain, 0);
  summary.PetsVisitedAndRemaining = std::move(visitors);
  summary.SummaryCheckpoints.push_back({.CurrentGoldGenerated = summary.TotalGoldGenerated,
                                        .PetsArrivedThisCheckpoint = summary.PetsVisitedAndRemaining});
}

void TimedEventController::ReplayFully(double seconds) {
  AwaySummary& summary = *PendingAwaySummary;
  const auto addCheckpoint = [&](double at, std::vector<const PetTemplate*> arrived) {
    summary.SummaryCheckpoints.push_back(
        {at, summary.TotalGoldGenerated, std::move(arrived), int(summary.PetsDeparted.size())});
  };

  int sinceCheckpoint = 0;
  // Starts after the time carried over from an earlier offer, so later checkpoints lie behind it.
  double lastCheckpoint = summary.AwayTime;
  while (seconds > 0) {
    const double step = std::min(seconds, FullStepSeconds);
    Replay(step, true);
    seconds -= step;
    summary.AwayTime += step;
    if ((sinceCheckpoint += int(step)) < SecondsBetweenCheckpoints) continue;
    sinceCheckpoint = 0;
    lastCheckpoint += SecondsBetweenCheckpoints;
    addCheckpoint(lastCheckpoint, std::exchange(summary.DynamicPetsVisited, {}));
  }
  // The closing checkpoint takes what is left over. With 703 seconds and nothing carried over,
  // checkpoints fall at 300 and 600, and this one at 600 + 103 = 703. It is added even when
  // nothing is left, so the last checkpoint holds the final gold and departures.
  addCheckpoint(lastCheckpoint + sinceCheckpoint, std::exchange(summary.DynamicPetsVisited, {}));
}

// An error costs one step, as it does in play.
void TimedEventController::Replay(double seconds, bool includingPetStatusesAndIncome) {
  RunGuardedEachFrame(this, [&] { DoTickUpdate(float(seconds), includingPetStatusesAndIncome); });
}

void TimedEventController::MaybeShowAwayMessage() {
  // Used up by this return even if there would have been nothing to show.
  const bool hidden = std::exchange(DontShowSummaryOnNextReturn, false);
  if (hidden || !LastAwaySummary || LastAwaySummary->TotalGoldGenerated == 0 ||
      LastAwaySummary->AwayTime < AwayGui::AwayProcMinutes * Helpers::OneMinute)
    return;
  if (OmniraGui::IsShown() || AscensionGui::IsAscending()) return;  // that gold is being given up
  AwayGui::Get()->ShowOnceFree();
}

SeasonalEventControllerBase* TimedEventController::GetCurrentEvent() const {
  const bool active = ThePlayer::Get()->data.ActiveEvent == EventControllerForJinglesTwentyOne::Key;
  return active ? EventControllerForJinglesTwentyOne::Get().Get() : nullptr;
}

void TimedEventController::CatchupSeasonalEvents() {
  std::string& activeEvent = ThePlayer::Get()->data.ActiveEvent;
  const bool takesPart = ThePlayer::Get()->GetOmniras() > 0;
  const DateTime now = SeasonalEventControllerBase::GetNowForPurposesOfSeasonalEvents();

  SeasonalEventControllerBase* event = GetCurrentEvent();
  if (event && (now < event->GetStartDate() || now > event->GetEndDate())) {
    event->DoFallingEdge();
    event = nullptr;
  }
  // Also clears a key that GetCurrentEvent doesn't know, not just that of a season that has ended.
  if (!event) activeEvent.clear();

  SeasonalEventControllerBase& season = *EventControllerForJinglesTwentyOne::Get();
  if (!event && takesPart && season.GetStartDate() < now && now < season.GetEndDate()) {
    Log::Info("doing rising edge");
    season.DoRisingEdge();
    // Read back from the player's data, so the season shows below only if the rising edge has made
    // it the active event.
    event = GetCurrentEvent();
  }

  // A running event stays active for a player without omniras, but the scene keeps its ordinary
  // look.
  const bool shown = event && takesPart;
  MotesParent->SetActive(!shown);
  JinglesMotesParent->SetActive(shown);
  SnowyMaterial->SetActive(shown);
  if (shown) {
    PrestigeButton::Get()->ShowSeason(event->GetSeasonButtonSprite());
    event->DoSeasonInit();
  } else {
    PrestigeButton::Get()->HideSeason();
  }
}

}  // namespace omnira
