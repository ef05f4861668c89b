#pragma once

// The machine that fills while the player wins tickets. Both operations ask for a save.
namespace omnira::TicketMachine {

// For each ticket that an achievement, a team or a present brings.
inline constexpr int TicketsPerTicketWon = 10;

// The player gets them, and the machine its share.
void Win(int tickets);
// All that it holds is the player's, and it begins its next level. Answers how many that were.
int Collect();

}  // namespace omnira::TicketMachine
