/*
 * Decides which kinds of offer a visit brings and hands over what was bought. PlanVisit draws
 * three kinds from a weighted list and adds a card and a pet upgrade; each request is then rolled
 * elsewhere into an offer. Once an offer is paid for, Grant passes its ware or amount to the
 * player and flushes the player's state.
 */
#include "upgrades/merchant/RaraOffer.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "focus/idol/FocusInventory.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/RollChart.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "pets/care/PetCare.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"

namespace omnira {
namespace {

using enum RaraOfferRollType;
using enum RarityClass;
using KindWeights = std::vector<std::pair<RaraOfferRollType, int>>;

KindWeights WeighKinds() {
  const ThePlayer& player = *ThePlayer::Get();
  const bool hasReset = player.GetOmniras() > 0;
  // A new player has only cards at 600 and loot at 40 to draw from, so a card comes first in about
  // 94 of 100 visits. When both are drawn, only the egg is left for the third place.
  KindWeights kinds{{Egg, hasReset ? 200 : 0}, {UpgradeCard, 600}};
  if (hasReset && player.HasFullyClaimedUpgrade("Cartography")) kinds.emplace_back(Hook, 300);
  if (player.data.LifetimeCasts >= 1) {
    kinds.emplace_back(Food, Stat(FilterRequest::RadoziFoodOfferChance, 30));
    kinds.emplace_back(Toy, Stat(FilterRequest::RadoziToyOfferChance, 30));
  }
  kinds.emplace_back(LootItems, 40);
  if (player.GetBestIslandLevelReached() >= LeagueMechanicManager::GetFocusesStartAppearingAtLevel() &&
      LeagueMechanicManager::IsMechanicActive(LeagueMechanic::Focus)) {
    kinds.emplace_back(Dust, 100);
    kinds.emplace_back(Focus, 200);
  }
  return kinds;
}

// It doesn't come up a second time. There are eggs when all else is used up.
RaraOfferRollType DrawKind(KindWeights& kinds) {
  const auto chart = RollChart<RaraOfferRollType>::GenerateRollChart(kinds);
  if (chart.Entries().empty()) return Egg;
  const RaraOfferRollType drawn = chart.Roll();
  // The caller's list itself is shortened, which is what keeps the next draw from giving the same
  // kind.
  std::erase_if(kinds, [drawn](const auto& kind) { return kind.first == drawn; });
  return drawn;
}

}  // namespace

std::array<OfferRequest, 5> RaraOffer::PlanVisit() {
  KindWeights kinds = WeighKinds();
  const auto rarity = Helpers::QuickRatioChart<RarityClass>;
  // Braced initialisers are evaluated from left to right, so the three draws shorten the list in
  // slot order. The fourth request is a card in any case, so a visit can hold two.
  return {{{DrawKind(kinds), Common},
           {DrawKind(kinds), rarity({{40, Common}, {55, Uncommon}, {5, Rare}})},
           {DrawKind(kinds), rarity({{50, Uncommon}, {45, Rare}, {4, Epic}, {1, Relic}})},
           {UpgradeCard, rarity({{80, Rare}, {19, Epic}, {1, Relic}})},
           {PetExcelUpgrade, rarity({{10, Rare}, {85, Epic}, {5, Relic}})}}};
}

bool RaraOffer::CanBeTaken() const {
  // The player answers -1 when no slot is empty.
  return MyRollType != Focus || ThePlayer::Get()->GetEmptySlotForIncomingFocus() != -1;
}

// The pointers are used without a check, so the ware must be of the sort that belongs to
// MyRollType. For a focus, CanBeTaken has to be asked first, as PurchaseSlot does.
void RaraOffer::Grant() {
  ThePlayer& player = *ThePlayer::Get();
  switch (MyRollType) {
    case Tickets:
      player.AddTickets(MyQuantity);
      player.AddTicketMachineContents(MyQuantity * BattlefieldFilter::Get()->AdvancedFilterPiggyRatio(-1));
      break;
    case LootItems:
    case Food:
    case Toy:
      player.AddInventoryItem(*MyPotenialLootItem(), MyQuantity);
      break;
    case Egg:
      EggHatchAnimator::Get()->RollAndShow(*MyPotenialLootItem());
      break;
    case Hook:
      player.PushHook(MyPotentialTreasureMap());
      break;
    case Focus:
      FocusInventory::Give(*MyPotentialFocus());
      break;
    case Dust:
      player.AddDust(MyQuantity);
      break;
    case UpgradeCard:
      CardRules::GrantForTickets(*MyPotentialUpgradeCard());
      break;
    case PetExcelUpgrade:
      PetCare::MakeExcel(*MyPotentialPetTemplate(), PetCare::Change::Quietly);
      break;
    // Nothing is handed over for these two kinds; Dispatch makes no offers of them either.
    case Potion:
    case Cosmetic:
      break;
  }
  player.Flush();
}

}  // namespace omnira
