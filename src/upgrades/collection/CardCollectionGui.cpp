/*
 * Opens the collection, keeps its count of owned cards and its ticket balance current, and sells
 * cards for tickets. A request for a fully claimed card ends at once, one that the balance can't
 * cover opens the ticket screen with that card, and any other takes the tickets before granting.
 * ProcessOOBPurchase charges nothing, so its caller has to have settled the price.
 */
#include "upgrades/collection/CardCollectionGui.h"

#include "events/tickets/GetTicketsGui.h"
#include "foundation/Texts.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

void CardCollectionGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  Cards->CompileData();
  CountOwned();
  PassiveIncome::Get()->HardRecalculatePassiveRate();
}

void CardCollectionGui::OnStep() {
  Tickets->SetText(PlainText(ThePlayer::Get()->data.BankedTickets));
}

void CardCollectionGui::CountOwned() {
  int owned = 0;
  for (const auto& [name, status] : ThePlayer::Get()->data.UpgradeStatus)
    owned += status == UpgradeStatus::Purchased;
  OwnedText->SetText("Owned: " + PlainText(owned));
}

void CardCollectionGui::PlayerRequestedPurchaseOf(const UpgradeTemplate& card) {
  ThePlayer& player = *ThePlayer::Get();
  if (player.HasFullyClaimedUpgrade(card)) return;
  const int price = CardRules::TicketPrice(card);
  if (player.data.BankedTickets < price)
    return GetTicketsGui::Get()->ShowYourselfYouCoward({.CardViewCard = &card});
  player.RemoveTickets(price);
  ProcessOOBPurchase(card);
}

void CardCollectionGui::ProcessOOBPurchase(const UpgradeTemplate& card) {
  Flasher::Get()->RequestFlash({1, 0.5f, 0.5f, 0.8f}, 0.4f);
  ShakeCamera(0.8f, 0.4f, JuicePriority::VeryImportant);
  CardRules::GrantForTickets(card);
  // Refresh dresses the cells again without moving the list; CompileData would send the player
  // back to the top after a purchase.
  Cards->Refresh();
  CountOwned();
  ThePlayer::Get()->ForceFlush(true);
}

}  // namespace omnira
