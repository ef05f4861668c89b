/*
 * Lists samples of the merchant, the ticket machine, the gain of tickets and the waiting overlay.
 * Small functions set up the player's data, open a screen and, where needed, start an action on
 * it, and they build on each other: cracking the machine first shows it full. The merchant's
 * variants go through WithLessOwned, which changes what the player owns and then calls the
 * function given as its template argument.
 */
#include "events/tickets/GetTicketsGui.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "events/tickets/TicketMachineAnimator.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "scenes/samples/ScreenSamples.h"
#include "service/ProfileViewGui.h"
#include "shell/ads/AsyncOverlay.h"
#include "shell/input/qzInputModule.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/merchant/RaraGui.h"
#include "upgrades/merchant/RaraSlot.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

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
  // Collecting comes last, since the screen must be up and the machine full for it to show
  // anything.
  GetTicketsGui::Get()->CollectTicketMachine();
}

void GainTickets() {
  ProfileViewGui::Get()->ShowYourselfYouCoward();
  int& tickets = ThePlayer::Get()->data.BankedTickets;
  tickets += 10;
  // The tickets are banked already, so the animation gets the count from before. With 40 banked,
  // the data says 50 and the animation starts at 40 and gains 10.
  OverlayMachineAnimator::Get()->GoWith(tickets - 10, 10, 100);
}

void OverfillMachine() {
  FillMachine();
  GainTickets();
}

template <RaraOfferRollType Kind, int Slot>
void Inspect() {
  RaraGui* merchant = RaraGui::Get();
  merchant->ShowYourselfYouCoward();
  // The slot is rolled to a fixed kind and rarity, so the sample does not depend on chance. It
  // must happen before the inspection, which shows what the slot holds.
  merchant->RaraSlots[Slot]->RollYouselfTo(Kind, RarityClass::Rare);
  merchant->SlotInspected(*merchant->RaraSlots[Slot]);
}

// Her best things go to who has everything but her cards, and no pet that excels.
template <void (*Open)()>
void WithLessOwned() {
  PlayerData& player = ThePlayer::Get()->data;
  // The statuses are reached through pointers and changed in place, before Open, so that the
  // merchant finds them when she appears.
  for (auto& [name, status] : player.PetStatuses) status->IsExcel = false;
  for (auto& [id, rank] : player.DadozudazRanks) rank = 3;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->UpgradeCardType == CardType::Rara) player.UpgradeStatus.Set(name, UpgradeStatus::RaraUnlocked);
  // Frees the first place of the inventory, as keys there start at 1.
  player.FocusInventorySlots.Remove(1);
  Open();
}

void WaitAMoment() {
  AsyncOverlay* overlay = AsyncOverlay::Get();
  overlay->Appear();
  // The overlay is captured by value, because this runs after the function has returned.
  overlay->AfterEvenIfHidden(2, [overlay] { overlay->Disappear(); });
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfMerchant() {
  using enum RaraOfferRollType;
  return {
      {"RaraGui", "cast-ten", JustShow<RaraGui>},
      {"RaraGui:dadozudaz", "late-game", WithLessOwned<JustShow<RaraGui>>},
      {"RaraGui:egg", "late-game", WithLessOwned<Inspect<Egg, 1>>},
      {"RaraGui:items", "late-game", WithLessOwned<Inspect<LootItems, 2>>},
      {"RaraGui:hook", "late-game", WithLessOwned<Inspect<Hook, 3>>},
      {"RaraGui:food", "late-game", WithLessOwned<Inspect<Food, 4>>},
      {"RaraGui:toy", "late-game", WithLessOwned<Inspect<Toy, 5>>},
      {"RaraGui:focus", "late-game", WithLessOwned<Inspect<Focus, 3>>},
      {"RaraGui:dust", "late-game", WithLessOwned<Inspect<Dust, 1>>},
      {"RaraGui:card", "late-game", WithLessOwned<Inspect<UpgradeCard, 4>>},
      {"RaraGui:excel", "late-game", WithLessOwned<Inspect<PetExcelUpgrade, 5>>},
      {"GetTicketsGui", "cast-ten", JustShow<GetTicketsGui>},
      {"GetTicketsGui:full", "late-game", ShowFullMachine},
      {"TicketMachineAnimator", "before-reset", CrackMachine},
      {"OverlayMachineAnimator", "before-reset", GainTickets},
      {"OverlayMachineAnimator:full", "late-game", OverfillMachine},
      {"AsyncOverlay", "late-game", WaitAMoment},
  };
}

}  // namespace omnira
