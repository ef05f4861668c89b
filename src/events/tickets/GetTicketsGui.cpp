/*
 * Shows the ticket machine's level, contents and gains from collecting, and starts the collection.
 * The texts are read afresh from the player's data and the stats with each sync, so a change shows
 * only after one. The invoker's context is kept from opening until CollectTicketMachine hands it
 * to the animator.
 */
#include "events/tickets/GetTicketsGui.h"

#include <string>
#include <utility>

#include "engine/device/Device.h"
#include "events/tickets/TicketMachine.h"
#include "events/tickets/TicketMachineAnimator.h"
#include "foundation/DelayedCalls.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/SimpleSwell.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The gains are the next level's values less the present ones: a capacity that goes from 100 to
// 120 reads as +20.
std::string WhatCollectingBrings(const PlayerData& data) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const int level = data.TicketMachineLevel;
  const int capacity =
      stats.AdvancedFilterPiggyCapacity(level + 1) - stats.AdvancedFilterPiggyCapacity(level);
  const int rate =
      stats.AdvancedFilterFreeTicketBoost(level + 1) - stats.AdvancedFilterFreeTicketBoost(level);
  return "<size=70%>Gain</size> <size=110%><style=Ticket>" + std::to_string(data.TicketMachineContents) +
         "</style></size><size=70%> Tickets</size>\n<font=qzborder><color=#77FF77>+" +
         std::to_string(capacity) +
         "</font></color><size=70%> Machine Capacity</size>\n<font=qzborder><color=#77FF77>+" +
         std::to_string(rate) + "%</font></color><size=70%> Machine Fill Rate</size>\n";
}

}  // namespace

void GetTicketsGui::ShowYourselfYouCoward(RaraInvokerContext context) {
  InvokerContext = std::move(context);
  Device::Analytics().Send("ViewedGetTickets");
  BaseUI::ShowYourselfYouCoward();
  // Must precede the test below, as it decides whether the button can be pressed.
  SyncStatus();
  if (Markers::Take(Markers::TicketMachineWorkflow2) && UpgradeButton->Interactable())
    Pulse{}.Start(UpgradeButton->Object());
}

void GetTicketsGui::HideYourselfYouBraver() {
  // The pulse may have been started on opening and must not outlast the visit.
  Pulse::Stop(UpgradeButton->Object());
  BaseUI::HideYourselfYouBraver();
}

void GetTicketsGui::SyncPiggy(bool swellergize) {
  UpgradeTicketMachineText->SetText(WhatCollectingBrings(ThePlayer::Get()->data));
  SyncFilling();
  if (swellergize) SimpleSwell{}.Swellergize(UpgradeTicketMachineText->Object());
}

void GetTicketsGui::SyncFilling() {
  const ThePlayer& player = *ThePlayer::Get();
  const int contents = player.data.TicketMachineContents;
  const int capacity = BattlefieldFilter::Get()->AdvancedFilterPiggyCapacity(-1);
  const bool isFull = player.IsTicketMachineFull();
  LevelText->SetText("Lv. " + std::to_string(player.data.TicketMachineLevel));
  // Both are cast, as whole numbers would give 0 until the machine is full. 30 of 120 fills a
  // quarter.
  FillBar->SetValue(float(contents) / float(capacity));
  FillText->SetText(std::to_string(contents) + " / " + std::to_string(capacity));
  HintText->SetText(isFull ? "It's full to the brim!"
                           : "It fills whenever you win tickets.\nCome back when it's full!");
  FullLights->SetActive(isFull);
  UpgradeButton->SetInteractable(isFull);
}

void GetTicketsGui::ReceiveTicketMachineBoostHint() {
  // On a hidden screen nothing is scheduled, since opening it syncs anyway. The figures are read
  // when the delay is over, not now.
  if (Object().Active()) Start(Helpers::CallThisMethodInSeconds([this] { SyncPiggy(true); }, 0.5));
}

void GetTicketsGui::CollectTicketMachine() {
  Jukebox::Get()->Play("click_organic_nav_24");
  HideYourselfYouBraver();

  // Read in a statement of its own, before Collect runs, so that the show starts from the balance
  // as it was.
  const int before = ThePlayer::Get()->data.BankedTickets;
  TicketMachineAnimator::Get()->GoWith(before, TicketMachine::Collect(), InvokerContext);
}

}  // namespace omnira
