/*
 * Decides which cards lie on the table during a reset and what buying one does. Rolls draw on
 * NextCards, which reduces the database to one candidate per tree, and RollCard strikes out the
 * trees already on offer, so no tree appears twice. Roll chooses between a plain offer and one
 * that tries hard to include a Hydra. The check and the payment both use PriceOf, so they agree on
 * the price.
 */
#include "prestige/reset/OmniraOffer.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Helpers.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

constexpr int RollsPerOffer = 9, TriesForHydra = 50;
constexpr const char* StarterCards[] = {"Hydra", "Hydra II", "Hydra III", "Hammer", "Cashback"};

// By tree: the first card that the player could still get.
std::map<int, const OmniraCardTemplate*> NextCards() {
  const ThePlayer& player = *ThePlayer::Get();
  const int league = Helpers::GetNumberForLeague(player.data.League);
  std::map<int, const OmniraCardTemplate*> next;
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup) {
    if (player.HasGotOmniraUpgrade(name) || card->AvailableAtOrAfterLeague > league) continue;
    // The subscript creates a null entry for a new tree, and the reference lets the next line fill
    // it. If a tree has cards 4, 5 and 6 and the player owns 4, card 5 remains.
    const OmniraCardTemplate*& first = next[card->TreeGroup];
    if (!first || card->CardID < first->CardID) first = card;
  }
  return next;
}

bool IsHydra(const OmniraCardTemplate* card) {
  return Contains(card->CardName, "Hydra");
}

}  // namespace

const OmniraCardTemplate* OmniraOffer::RollCard() const {
  auto next = NextCards();
  for (const OmniraCardTemplate* card : RolledCards) next.erase(card->TreeGroup);
  return next.empty() ? nullptr : GetRandom(next).second;
}

OmniraOffer OmniraOffer::RollCheapest() {
  OmniraOffer offer;
  auto& cards = offer.RolledCards;
  // With five trees left, five rolls give a card and four give nothing.
  for (int roll = 0; roll < RollsPerOffer; ++roll)
    if (const OmniraCardTemplate* card = offer.RollCard()) cards.push_back(card);
  std::ranges::stable_sort(cards, {}, &OmniraCardTemplate::CardCost);
  Log::Info("poolsize is " + std::to_string(cards.size()));
  // Without the min, a short offer would be filled up with null pointers.
  cards.resize(std::min(cards.size(), Places));
  return offer;
}

OmniraOffer OmniraOffer::RollWithHydra() {
  OmniraOffer offer;
  for (int tries = 0; tries < TriesForHydra; ++tries) {
    offer = RollCheapest();
    if (std::ranges::any_of(offer.RolledCards, IsHydra)) return offer;
  }
  // After fifty offers without a Hydra the dearest card makes way for one, if some tree has it
  // next. That tree alone guarantees that the offer isn't empty, and it can't be on offer already,
  // or its Hydra would have been found.
  for (const auto& [tree, card] : NextCards()) {
    if (!IsHydra(card)) continue;
    offer.RolledCards.back() = card;
    break;
  }
  return offer;
}

OmniraOffer OmniraOffer::Roll() {
  const ThePlayer& player = *ThePlayer::Get();
  // Offers count even when no Hydra is needed; the first, third and fifth since the start are
  // Hydra's turns.
  const bool isHydrasTurn = everyOtherHelper++ % 2 == 0;
  const bool needsHydra = isHydrasTurn && player.GetOmniras() == 0 && !player.HasGotOmniraUpgrade("Hydra II");
  return needsHydra ? RollWithHydra() : RollCheapest();
}

bool OmniraOffer::HoldsBackFinish() const {
  const ThePlayer& player = *ThePlayer::Get();
  if (player.GetOmniras() > 0 || LessonGates::KillTutorials()) return false;
  // With 75 points and undiscounted cards for 20, 40 and 60 the player is held back; after buying
  // the first, 55 points are too few to hold anyone. An empty offer doesn't hold back either,
  // since any_of finds nothing.
  return player.data.BankedOmniraPoints > CheapCost &&
         std::ranges::all_of(RolledCards,
                             [](auto* card) { return RoundToInt(card->CardCost) <= CheapCost; }) &&
         std::ranges::any_of(RolledCards, [](auto* card) { return CanBuy(*card); });
}

double OmniraOffer::PriceOf(const OmniraCardTemplate& card) {
  return BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::OmniraPointCost, card.CardCost);
}

bool OmniraOffer::CanBuy(const OmniraCardTemplate& card) {
  const ThePlayer& player = *ThePlayer::Get();
  return !player.HasGotOmniraUpgrade(card.CardName) &&
         player.CanAfford(PriceOf(card), CurrencyType::OmniraPoints);
}

// It is paid before it has any effect, so a discount doesn't count for itself.
void OmniraOffer::Buy(const OmniraCardTemplate& card) {
  // Callers must ask CanBuy first, as the price is taken whatever the balance.
  ThePlayer& player = *ThePlayer::Get();
  player.data.BankedOmniraPoints -= PriceOf(card);
  player.SetOmniraUpgradeBought(card);
  BattlefieldFilter::Get()->RegisterPersistentEffect(card.CardName, card.CardFilterTag, card.CardFilterValue);
}

void OmniraOffer::GiveStarterCards() {
  // Sets the status alone: unlike Buy, this takes no points and registers no effect.
  for (const char* name : StarterCards) ThePlayer::Get()->data.OmniraUpgradeStatus.Set(name, true);
}

}  // namespace omnira
