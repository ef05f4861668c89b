#include "events/ads/AsyncOverlay.h"
#include "events/tickets/GetTicketsGui.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "events/tickets/TicketMachineAnimator.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

void FillMachine() {
  ThePlayer::Get()->data.TicketMachineContents = BattlefieldFilter::Get()->AdvancedFilterPiggyCapacity(-1);
}

void ShowFullMachine() {
  FillMachine();
  GetTicketsGui::Get()->ShowYourselfYouCoward();
}

void CrackMachine() {
  ShowFullMachine();
  GetTicketsGui::Get()->CollectTicketMachine();
}

void GainTickets() {
  int& tickets = ThePlayer::Get()->data.BankedTickets;
  tickets += 10;
  OverlayMachineAnimator::Get()->GoWith(tickets - 10, 10, 100);
}

void OverfillMachine() {
  FillMachine();
  GainTickets();
}

void WaitAMoment() {
  AsyncOverlay* overlay = AsyncOverlay::Get();
  overlay->Appear();
  overlay->AfterEvenIfHidden(2, [overlay] { overlay->Disappear(); });
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfMerchant() {
  return {
      {"GetTicketsGui", "cast-ten", JustShow<GetTicketsGui>},
      {"GetTicketsGui:full", "late-game", ShowFullMachine},
      {"TicketMachineAnimator", "before-reset", CrackMachine},
      {"OverlayMachineAnimator", "before-reset", GainTickets},
      {"OverlayMachineAnimator:full", "late-game", OverfillMachine},
      {"AsyncOverlay", "late-game", WaitAMoment},
  };
}

}  // namespace omnira
