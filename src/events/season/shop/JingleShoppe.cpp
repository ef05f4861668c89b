/*
 * Keeps the shop's books. The offers come from the season's controller, and JingleShoppePurchases
 * in the player's data records by id which are bought. Offers left, the purchase count and the
 * income multiplier are all worked out from that record.
 */
#include "events/season/shop/JingleShoppe.h"

#include <algorithm>

#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/tickets/TicketMachine.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

const std::vector<GenericPurchasableOption>& AllOffers() {
  auto& season = *EventControllerForJinglesTwentyOne::Get();
  // Has to run before the options are read.
  season.InitState();
  return season.JingleShoppeOptions;
}

bool IsBought(const GenericPurchasableOption& offer) {
  return ThePlayer::Get()->data.JingleShoppePurchases.Get(offer.id);
}

}  // namespace

std::vector<const GenericPurchasableOption*> JingleShoppe::OffersLeft() {
  std::vector<const GenericPurchasableOption*> left;
  for (const GenericPurchasableOption& offer : AllOffers())
    if (!IsBought(offer)) left.push_back(&offer);
  // Cheapest first. The pointers lead into the season's own list, so they last only as long as its
  // elements stay put.
  std::ranges::sort(left, {}, &GenericPurchasableOption::OptionCost);
  return left;
}

void JingleShoppe::Buy(const GenericPurchasableOption& offer) {
  PlayerData& data = ThePlayer::Get()->data;
  // Neither price nor earlier purchase is checked here; the caller does that. The mark must be set
  // before UpdateIncomeMultiplier, which counts it.
  data.JingleShoppePurchases.Set(offer.id, true);
  ThePlayer::Get()->RemoveJingle(offer.OptionCost);
  UpdateIncomeMultiplier();
  for (const GenericReward& reward : offer.PurchaseReward) reward.Claim();
}

// Purchases are read from the old data, and only card rewards are carried into the fresh.
void JingleShoppe::KeepCards(const PlayerData& old, PlayerData& fresh) {
  for (const GenericPurchasableOption& offer : AllOffers())
    for (const GenericReward& reward : offer.PurchaseReward)
      if (old.JingleShoppePurchases.Get(offer.id) && reward.RewardType == GenericRewardType::Card)
        fresh.UpgradeStatus.Set(reward.RewardString, UpgradeStatus::Purchased);
}

int JingleShoppe::Purchases() {
  int purchases = 0;
  for (const auto& [id, isBought] : ThePlayer::Get()->data.JingleShoppePurchases) purchases += isBought;
  return purchases;
}

void JingleShoppe::UpdateIncomeMultiplier() {
  const auto calendars = std::ranges::count_if(
      AllOffers(), [](const auto& offer) { return offer.IsCalendar() && IsBought(offer); });
  // With 10 purchases, 2 of them calendars, this is 20 / 100 + 1 = 1.2. The cast comes before the
  // division, which would otherwise drop the fraction.
  ThePlayer::Get()->data.JingleIncomeMultiplier = double(Purchases() * calendars) / 100 + 1;
}

JingleShoppe::Gift JingleShoppe::ClaimGift(int roll) {
  ThePlayer& player = *ThePlayer::Get();
  if (roll == 1) {
    const int tickets = 5 * player.data.TicketMachineLevel;
    TicketMachine::Win(tickets);
    return {CurrencyType::Ticket, tickets};
  }
  // Rolls 2 to 59 start from 50 jingle, 60 to 94 from 100, and 95 up from 200.
  const bool isLarge = roll >= 95;
  const int jingle = Stat(FilterRequest::JingleValue, isLarge ? 200 : roll >= 60 ? 100 : 50);
  player.AddJingle(jingle);
  return {CurrencyType::Jingle, jingle, isLarge};
}

}  // namespace omnira
