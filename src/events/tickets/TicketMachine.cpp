/*
 * Moves tickets between the player and the machine: Win pays both, 3 tickets adding 30 to the
 * machine, and Collect pays the contents out and raises the level.
 */
#include "events/tickets/TicketMachine.h"

#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::TicketMachine {

void Win(int tickets) {
  ThePlayer::Get()->AddTickets(tickets);
  ThePlayer::Get()->AddTicketMachineContents(TicketsPerTicketWon * tickets);
}

int Collect() {
  PlayerData& data = ThePlayer::Get()->data;
  // Read first, since the contents are overwritten below.
  const int collected = data.TicketMachineContents;
  ++data.TicketMachineLevel;
  ThePlayer::Get()->AddTickets(collected);
  data.TicketMachineContents = BattlefieldFilter::Get()->AdvancedFilterStartTickets(-1);
  ThePlayer::Get()->Flush();
  return collected;
}

}  // namespace omnira::TicketMachine
