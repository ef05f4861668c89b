/*
 * Passes the name of the called method to NotBuilt, for each method of ColumnObserver. No state is
 * read or written, so the calls need no order here, and the parameters are unnamed because nothing
 * uses them.
 */
#include "columns/ColumnObserver.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void ColumnObserver::PrepareForNewCastAndFadeInButDontOccupant(std::shared_ptr<TreasureMap>) {
  // The name is a plain string, so renaming a method means changing its string by hand.
  NotBuilt("ColumnObserver::PrepareForNewCastAndFadeInButDontOccupant");
}

void ColumnObserver::BeginExhibition() {
  NotBuilt("ColumnObserver::BeginExhibition");
}

void ColumnObserver::SetProgression(float) {
  NotBuilt("ColumnObserver::SetProgression");
}

void ColumnObserver::UpdateMeterHinters() {
  NotBuilt("ColumnObserver::UpdateMeterHinters");
}

void ColumnObserver::UpdateOutOfRangeHinter(int) {
  NotBuilt("ColumnObserver::UpdateOutOfRangeHinter");
}

void ColumnObserver::HideOutOfRangeHinter() {
  NotBuilt("ColumnObserver::HideOutOfRangeHinter");
}

// Both parameters are floats, so the compiler won't notice if a caller swaps them.
float ColumnObserver::NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(float,
                                                                                          float) const {
  // What NotBuilt returns has to convert to float here, as in the other methods that give a depth
  // or a percentage.
  return NotBuilt("ColumnObserver::NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP");
}

float ColumnObserver::GetDynamicDepthForLinearPercentProgress(float) const {
  return NotBuilt("ColumnObserver::GetDynamicDepthForLinearPercentProgress");
}

float ColumnObserver::GetLinearPercentageProgressForCurrentDepthStats(float) const {
  return NotBuilt("ColumnObserver::GetLinearPercentageProgressForCurrentDepthStats");
}

float ColumnObserver::GetDepthForWaiterSprite(const WaiterDisplay&) const {
  return NotBuilt("ColumnObserver::GetDepthForWaiterSprite");
}

// The list is taken by reference and isn't kept, so the caller goes on owning it.
void ColumnObserver::NotifyMoversOfDistanceChange(float, float,
                                                  const std::vector<Ref<ColumnOccupantVisualisation>>&) {
  NotBuilt("ColumnObserver::NotifyMoversOfDistanceChange");
}

void ColumnObserver::CheckStattacos(float) {
  NotBuilt("ColumnObserver::CheckStattacos");
}

void ColumnObserver::HandleVisualsForCatchOn(const std::vector<Ref<ColumnOccupantVisualisation>>&) {
  NotBuilt("ColumnObserver::HandleVisualsForCatchOn");
}

void ColumnObserver::EndObservation() {
  NotBuilt("ColumnObserver::EndObservation");
}

void ColumnObserver::FadeAway() {
  NotBuilt("ColumnObserver::FadeAway");
}

}  // namespace omnira
