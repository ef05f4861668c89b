#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/tickets/TicketStreams.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Shows for three seconds, above whatever else goes on, that tickets were gained and that the machine got its
// share. It pays nothing. The first time that the machine is full it hands over to the lesson about it.
class OverlayMachineAnimator final : public Screen<OverlayMachineAnimator, Component> {
 public:
  // After the tickets were banked. A show that is still running gives way.
  void GoWith(int StartTicketAmount, int BankedGainAmount, int MachineGainAmount);

 private:
  Widget<CanvasGroup> MainCanvasGroup{this, "MainCanvasGroup"};
  Widget<TicketStreams> Streams{this, "Streams"};
  Widget<Label> CurrentTickets{this, "CurrentTickets"};
  Widget<CanvasGroup> CounterGroup{this, "CurrentTickets"};

  Routine DoTicketAntics(int startTicketAmount, int bankedGainAmount, int machineGainAmount);
  void CountTickets(int startAmount, int gain);
  void FeedMachine(int gain);
  void ShowTickets(int tickets);
  void CheckTutorialBlock();

  RoutineHandle counting_, feeding_;
  bool IsAtCapacity = false;
  PressBlock TutorialFlag;  // until the lesson begins
};

}  // namespace omnira
