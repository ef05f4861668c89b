/*
 * Answers each call to the clock by passing the method's own name to NotBuilt. No method here
 * reads its arguments, keeps state or calls another, so in this code the order of calls makes no
 * difference. Methods with a result return what NotBuilt gives them, converted to their own type.
 */
#include "shell/TimedEventController.h"

#include "foundation/NotBuilt.h"
#include "upgrades/ActiveJob.h"

namespace omnira {

void TimedEventController::OnFirstRun() {
  NotBuilt("TimedEventController::OnFirstRun");
}
void TimedEventController::OnStep() {
  NotBuilt("TimedEventController::OnStep");
}
void TimedEventController::OnLateStep() {
  NotBuilt("TimedEventController::OnLateStep");
}
// Initialiser::StartUp() calls this with true after GameCoordinator::DoStateLoad(), so the
// managers are initialised and the player's state has been asked for by then.
void TimedEventController::OnFocus(bool) {
  NotBuilt("TimedEventController::OnFocus");
}
void TimedEventController::DoTickUpdate(float, bool) {
  NotBuilt("TimedEventController::DoTickUpdate");
}
void TimedEventController::UpdatePetStatuses(float) {
  NotBuilt("TimedEventController::UpdatePetStatuses");
}
void TimedEventController::TickIntervalBasedIncome(float) {
  NotBuilt("TimedEventController::TickIntervalBasedIncome");
}
void TimedEventController::UpdateJobs(float) {
  NotBuilt("TimedEventController::UpdateJobs");
}
void TimedEventController::UpdateBuffs(float) {
  NotBuilt("TimedEventController::UpdateBuffs");
}
void TimedEventController::UpdateWanderingPets(float) {
  NotBuilt("TimedEventController::UpdateWanderingPets");
}
void TimedEventController::TickFavouritePetChangeCooldown(float) {
  NotBuilt("TimedEventController::TickFavouritePetChangeCooldown");
}
void TimedEventController::CheckGoldenHook() {
  NotBuilt("TimedEventController::CheckGoldenHook");
}
void TimedEventController::UpdatePowerCharges(float) {
  NotBuilt("TimedEventController::UpdatePowerCharges");
}
void TimedEventController::UpdatePendingBoxes(float) {
  NotBuilt("TimedEventController::UpdatePendingBoxes");
}
void TimedEventController::UpdateBuildingTimers(float) {
  NotBuilt("TimedEventController::UpdateBuildingTimers");
}
void TimedEventController::UpdateOthers(float) {
  NotBuilt("TimedEventController::UpdateOthers");
}
void TimedEventController::UpdateJingle(float) {
  NotBuilt("TimedEventController::UpdateJingle");
}
void TimedEventController::UpdateRealtimeCounters() {
  NotBuilt("TimedEventController::UpdateRealtimeCounters");
}
void TimedEventController::HardRecalculatePassiveRate() {
  NotBuilt("TimedEventController::HardRecalculatePassiveRate");
}
void TimedEventController::DoIrregulars() {
  NotBuilt("TimedEventController::DoIrregulars");
}
// Neither the name nor the FilterSquirrel is read, so a null pointer makes no difference here.
double TimedEventController::GetIncomeRateForSinglePet(std::string_view, FilterSquirrel*) {
  return NotBuilt("TimedEventController::GetIncomeRateForSinglePet");
}
// NotBuilt's result has to convert to a shared_ptr here, to a double above and to a plain pointer
// in GetCurrentEvent(). A change to its type must keep all three.
std::shared_ptr<ActiveJob> TimedEventController::StartJob(const JobTemplate&) {
  return NotBuilt("TimedEventController::StartJob");
}
void TimedEventController::CreateAttractorSchedule(const ActiveJob&, bool) {
  NotBuilt("TimedEventController::CreateAttractorSchedule");
}
void TimedEventController::ForceGoldenHook() {
  NotBuilt("TimedEventController::ForceGoldenHook");
}
void TimedEventController::DoCatchup() {
  NotBuilt("TimedEventController::DoCatchup");
}
void TimedEventController::MaybeShowAwayMessage() {
  NotBuilt("TimedEventController::MaybeShowAwayMessage");
}
void TimedEventController::CatchupSeasonalEvents() {
  NotBuilt("TimedEventController::CatchupSeasonalEvents");
}
SeasonalEventControllerBase* TimedEventController::GetCurrentEvent() const {
  return NotBuilt("TimedEventController::GetCurrentEvent");
}

}  // namespace omnira
