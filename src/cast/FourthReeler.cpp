/*
 * Passes the name of the called method to NotBuilt and changes neither the phase nor any other
 * field of the cast. RequestExpandOut alone has an answer, the result of NotBuilt as a bool.
 */
#include "cast/FourthReeler.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void FourthReeler::RequestPrestetch() {
  NotBuilt("FourthReeler::RequestPrestetch");
}

bool FourthReeler::RequestExpandOut(std::optional<RoboCastOptions>) {
  return NotBuilt("FourthReeler::RequestExpandOut");
}

void FourthReeler::NotifyCatchAttempt() {
  NotBuilt("FourthReeler::NotifyCatchAttempt");
}

void FourthReeler::NotifySecondChanceCatchAttempt() {
  NotBuilt("FourthReeler::NotifySecondChanceCatchAttempt");
}

void FourthReeler::CancelMissLockout() {
  NotBuilt("FourthReeler::CancelMissLockout");
}

void FourthReeler::MaybeKillTweens() {
  NotBuilt("FourthReeler::MaybeKillTweens");
}

}  // namespace omnira
