/*
 * Plays the overlay in which won tickets stream into the counter and the machine. It only shows:
 * the count is held to the balance that the player already has. GoWith starts one routine that
 * lays out the timing, and two ArrivalBoost routines beside it drive the counter and the machine.
 * IsAtCapacity is read once at the start, and the others rely on it.
 */
#include "events/tickets/OverlayMachineAnimator.h"

#include <algorithm>
#include <string>
#include <utility>

#include "engine/tween/Tween.h"
#include "events/tickets/ArrivalBoost.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Both counts are spread over the same time, however many tickets there are.
constexpr float CountSeconds = 0.8f, CounterScale = 3.4f;

int Banked() {
  return ThePlayer::Get()->data.BankedTickets;
}

}  // namespace

void OverlayMachineAnimator::GoWith(int StartTicketAmount, int BankedGainAmount, int MachineGainAmount) {
  // A show still running would go on changing the same counter and switch the overlay off in the
  // middle of this one.
  StopRoutines();
  Object().SetActive(true);
  FadeIn(*MainCanvasGroup, 0.1f);

  IsAtCapacity = ThePlayer::Get()->IsTicketMachineFull();
  if (IsAtCapacity && LessonGates::ShouldDoBlockingTutorialCapacity()) {
    // Held until the overlay has faded, when CheckTutorialBlock clears it and shows the tutorial.
    TutorialFlag = qzInputModule::Get()->BlockPresses();
  }
  Start(DoTicketAntics(StartTicketAmount, BankedGainAmount, MachineGainAmount));
}

Routine OverlayMachineAnimator::DoTicketAntics(int startTicketAmount, int bankedGainAmount,
                                               int machineGainAmount) {
  CountTickets(startTicketAmount, bankedGainAmount);
  FeedMachine(machineGainAmount);
  Streams->BringOutMachine({150, 150});
  TicketStreams::BringOut(*CounterGroup, {-150, 150}, CounterScale);
  co_await Seconds{0.15};
  Streams->Pour(bankedGainAmount);
  co_await Seconds{1.7};
  Streams->StopPouring();
  co_await Seconds{0.6};

  // A large gain is still being counted.
  counting_.Stop();
  feeding_.Stop();
  // Stopping the count also skips its OnEnd, so the final balance has to be set here.
  ShowTickets(Banked());
  TicketStreams::PutAway(*Streams->TicketMachineHinter);
  co_await Seconds{0.2};
  TicketStreams::PutAway(*CounterGroup);
  // The fade ends 0.4 seconds from here, ahead of the switch-off at 0.6, so CheckTutorialBlock
  // runs while the overlay is still active.
  tween::FadeTo(MainCanvasGroup.Get(), 0, 0.1f)
      .Delay(0.3f)
      .OnEnd({this, &OverlayMachineAnimator::CheckTutorialBlock});
  co_await Seconds{0.6};
  Object().SetActive(false);
}

void OverlayMachineAnimator::CountTickets(int startAmount, int gain) {
  ShowTickets(startAmount);
  const auto count = [this, startAmount](int done) {
    ShowTickets(std::min(startAmount + done, Banked()));
    TicketStreams::Clatter();
  };
  // A gain of 40 gives 41 pulses 0.02 seconds apart, and the balance caps the extra one. A gain of
  // 0 still has one pulse, and max keeps the division from failing. As CatchesUp is off, a gain of
  // hundreds advances one ticket a frame and takes longer than CountSeconds.
  counting_ =
      Start(ArrivalBoost(&CurrentTickets->Object(), {.StartDelay = 0.6f,
                                                     .Pulses = gain + 1,
                                                     .Interval = CountSeconds / float(std::max(gain, 1)),
                                                     .ScaleBase = CounterScale,
                                                     .ShrinkSpeed = 5.1f,
                                                     .ScaleAmount = 1.2f,
                                                     .Swells = !IsAtCapacity,
                                                     .OnPulse = count,
                                                     .OnEnd = [this] { ShowTickets(Banked()); }}));
}

void OverlayMachineAnimator::FeedMachine(int gain) {
  // The machine throbs once for three tickets: a gain of 20 makes 6 mouthfuls, so 7 pulses with
  // the extra one. Below 3 there are none, and a single pulse remains.
  const int mouthfuls = gain / 3;
  const auto swallow = [this](int done) {
    // On a full machine every third pulse brings up the notice, while the swelling is off.
    if (IsAtCapacity && done % 3 == 0) Streams->SayFull({.Height = 0.25f, .Punch = 1.1f, .FadeDelay = 0.6f});
    TicketStreams::Clatter();
  };
  feeding_ = Start(ArrivalBoost(&Streams->TicketMachineHinter->Object(),
                                {.StartDelay = 0.55f,
                                 .Pulses = mouthfuls + 1,
                                 .Interval = CountSeconds / float(std::max(mouthfuls, 1)),
                                 .ScaleBase = 2,
                                 .ShrinkSpeed = float(gain) / 12,
                                 .ScaleAmount = 1.1f,
                                 .Swells = !IsAtCapacity,
                                 .OnPulse = swallow}));
}

void OverlayMachineAnimator::ShowTickets(int tickets) {
  CurrentTickets->SetText("<style=Ticket>" + std::to_string(tickets));
}

void OverlayMachineAnimator::CheckTutorialBlock() {
  // Taking the flag out as it is tested lets one block lead to one tutorial. Without a block
  // nothing follows.
  if (!std::exchange(TutorialFlag, nullptr)) return;
  ThirdTutorialScheduler::Get()->ShowTicketMachineTutorial();
}

}  // namespace omnira
