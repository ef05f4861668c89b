/*
 * Measures the tickets gained during a visit as the difference between the present balance and the
 * one noted by FromNowOn, which therefore has to be called before the first claim. The result
 * words the exit button and sizes the show.
 */
#include "events/tickets/ClaimedTickets.h"

#include "events/tickets/OverlayMachineAnimator.h"
#include "events/tickets/TicketMachine.h"
#include "service/ProfileViewGui.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

ClaimedTickets ClaimedTickets::FromNowOn() {
  ClaimedTickets claimed;
  claimed.bankedBefore_ = ThePlayer::Get()->data.BankedTickets;
  return claimed;
}

std::string ClaimedTickets::WordsToLeave() const {
  return Gained() > 0 ? "Collect <style=Ticket>" + std::to_string(Gained()) : "Back";
}

void ClaimedTickets::ShowArrival() const {
  const int gained = Gained();
  // With nothing gained, neither the hub nor the overlay is touched.
  if (gained <= 0) return;
  if (ProfileViewGui::IsShown()) ProfileViewGui::Get()->HideYourselfYouBraver();
  OverlayMachineAnimator::Get()->GoWith(
      bankedBefore_, gained,
      Stat(FilterRequest::MachineTicketBoost, TicketMachine::TicketsPerTicketWon * gained));
}

int ClaimedTickets::Gained() const {
  return ThePlayer::Get()->data.BankedTickets - bankedBefore_;
}

}  // namespace omnira
