/*
 * Decides whether a letter's lines are fulfilled and restarts the count of its goal. Counters only
 * give totals, so a line stores the total it started from and the total it must reach, and a reset
 * moves both. The answer kept in the letter is refreshed by CheckPerformanceValidity alone, so it
 * can lag behind the player's counters until the next call.
 */
#include "missions/records/MessageBase.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "missions/records/PerformanceGoal.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

int CounterOf(const PerformanceGoal& goal, const MessageDefiner& line) {
  const std::string& custom = line.CustomStatisticToCompare;
  if (custom.empty()) return goal.GetCurrentStatForGoal(line.ObservationHint);
  if (custom != Counters::GoldSpentThisPrestige) return ThePlayer::Get()->GetSimpleStat(custom);
  // Gold is counted in fractions and cut down, so 99.9 spent doesn't yet meet a goal of 100.
  return RoundToInt(std::trunc(ThePlayer::Get()->GetDoubleStat(custom)));
}

bool IsMet(const MessageDefiner& line) {
  if (line.DefinerType == DefinerType::PerformanceGoal) return MessageBase::EvaluatePerformanceGoal(line);
  if (line.DefinerType != DefinerType::Delivery) return true;
  return line.ItemHint && ThePlayer::Get()->GetInventoryCount(*line.ItemHint) >= line.QuantityHint;
}

// The needed amount has to be taken before the start is overwritten. A line from 100 to 115 needs
// 15; with the counter at 240 it becomes 240 to 255, or 235 to 250 when 5 are already done.
void CountFromNow(MessageDefiner& line, int alreadyDone) {
  const PerformanceGoal& goal = PerformanceGoal::Of(line.ObservationCategory);
  const double needed = double(line.QuantityHint) - line.StartQuantityHint;
  const double start = double(goal.GetCurrentStatForGoal(line.ObservationHint)) - alreadyDone;
  line.StartQuantityHint = RoundToInt(start);
  line.QuantityHint = RoundToInt(start + needed);
}

}  // namespace

bool MessageBase::IsPersistent() const {
  return std::ranges::any_of(
      definers, [](const MessageDefiner& line) { return line.DefinerType != DefinerType::NoAction; });
}

bool MessageBase::IsMilestone() const {
  return Contains(TutorialHelperID, "Milestone");
}

bool MessageBase::CheckPerformanceValidity() {
  // The result is stored as well as returned. A letter without lines counts as fulfilled.
  return HasCompletedPerformanceGoal = std::ranges::all_of(definers, IsMet);
}

bool MessageBase::EvaluatePerformanceGoal(const MessageDefiner& definer) {
  const PerformanceGoal& goal = PerformanceGoal::Of(definer.ObservationCategory);
  if (goal.GoalType == PerformanceMissionObservationTarget::Autocomplete) return true;
  return CounterOf(goal, definer) >= definer.QuantityHint;
}

void MessageBase::ResetPerformance() {
  if (definers.empty()) return;
  CountFromNow(definers.front(), 0);
  HasCompletedPerformanceGoal = false;
}

void MessageBase::ResetPerformanceWithInitialBoost(int boost) {
  if (definers.empty()) return;
  CountFromNow(definers.front(), boost);
  // The boost alone may cover the whole need, so the answer is worked out at once.
  CheckPerformanceValidity();
}

}  // namespace omnira
