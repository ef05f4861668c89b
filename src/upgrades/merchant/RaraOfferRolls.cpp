/*
 * Turns a requested kind and rarity into a finished offer. Roll passes the request to Dispatch,
 * which picks the function for that kind; when that yields nothing, Roll tries eggs, loot and
 * cards in turn. The functions share the price tables and small helpers, and draw on the player's
 * progress, the wrecks within reach and the cards already on show. The resulting kind and rarity
 * can therefore differ from the request, and callers should read them from the offer.
 */
#include <algorithm>
#include <iterator>
#include <string_view>
#include <utility>
#include <vector>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckController.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Collections.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/ads/AdManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/merchant/RaraOffer.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeTemplate.h"

// How each kind of offer picks its ware, its amount and its price. Each answers none where there is nothing
// to pick from.
namespace omnira {
namespace {

using enum RaraOfferRollType;
using enum RarityClass;
using Offer = std::optional<RaraOffer>;
using Items = std::vector<const LootItemTemplate*>;

// Indexed by the enum's number, so the order must follow RaraOfferRollType: Hook is 3 and stands
// fourth.
constexpr const char* KindNames[] = {"Tickets", "Egg", "LootItems", "Hook", "Potion",      "Cosmetic",
                                     "Food",    "Toy", "Focus",     "Dust", "UpgradeCard", "PetExcelUpgrade"};

constexpr const char* EggLines[] = {"My Eggs come ready to hatch!", "That's a nice one",
                                    "Pets can bring so many benefits"};
constexpr const char* LootLines[] = {"An excellent choice",
                                     "That was very difficult to find",
                                     "Crafting can be fun",
                                     "That was hidden very deep",
                                     "Ah, you are a person of great taste",
                                     "A discerning buyer, I see",
                                     "That is a very good deal",
                                     "Perfect",
                                     "I like that one too"};
constexpr const char* FoodLines[] = {
    "Delicious",     "Farm to table", "Nose to tail", "Great with a pinch of saffron",
    "Bone Appetite", "Delectable",    "My favorite"};
constexpr const char* ToyLines[] = {"I had one of those when I was young", "Great fun, that one",
                                    "Quite the bargain", "Pew Pew",
                                    "That's not flying, it's falling with style"};
constexpr const char* HookLines[] = {"A good hook is worth its weight in gold", "That one looks fun",
                                     "I wonder what you will find with that"};
constexpr const char* FocusLines[] = {"I hope it's a good one", "Interesting!", "That should help", "Spicy",
                                      "Good luck on your crafting"};
constexpr const char* DustLines[] = {"Lucky Dust",   "Hope that helps", "Good choice.",
                                     "Dust to dust", "Diamond dust",    "I'll be sad to see that one go"};
constexpr const char* CardLines[] = {"All my cards last a Lifetime",
                                     "That card will pay for itself in no time",
                                     "That is one of my favorites", "Wow, that one is a bit overpowered"};

// From the lowest to the highest, both included.
struct Range {
  int Lowest, Highest, Step = 1;
  // The upper bound of the draw is exclusive, hence the added 1. For {10, 15, 5} it draws 0 or 1
  // and gives 10 or 15. Highest can be reached only if the span is a multiple of Step.
  int Roll() const { return Lowest + Step * Random::Rules().Range(0, (Highest - Lowest) / Step + 1); }
};

// The tables below begin with Common. Where they end with Epic, that stands for Relic too.
template <class Row, std::size_t Rows>
const Row& RowOf(const Row (&table)[Rows], RarityClass rarity) {
  // Common counts as 1, hence the subtraction. In a table of four rows, Relic is 5, is cut to 4
  // and gets the last row. A rarity below 1 would fall outside the table.
  return table[std::min(std::size_t(rarity), Rows) - 1];
}

// The price is for the whole lot: a Rare deal is 4 or 6 items for 10 to 13 tickets together.
struct LootDeal {
  Range Quantity, Price;
};
constexpr LootDeal LootDeals[] = {
    {{10, 15, 5}, {6, 9}}, {{6, 9, 3}, {8, 11}}, {{4, 6, 2}, {10, 13}}, {{3, 6}, {18, 21}}};

struct HookDeal {
  Range Price;
  int Modifiers;
};
constexpr HookDeal HookDeals[] = {{{9, 12}, 2}, {{13, 17}, 3}, {{17, 23}, 4}, {{9, 12}, 2}, {{25, 25}, 4}};

constexpr Range FocusPrices[] = {{60, 79}, {60, 79}, {100, 119}, {200, 249}, {600, 600}};

// Here the price follows from the amount, and each piece gets cheaper as the rarity rises.
struct DustDeal {
  Range Quantity;
  double Cheapest, Dearest;  // tickets for one
};
constexpr DustDeal DustDeals[] = {
    {{30, 39}, 0.6, 0.7}, {{50, 60, 10}, 0.55, 0.6}, {{80, 90, 10}, 0.5, 0.55}, {{140, 160, 10}, 0.45, 0.5}};

// Both rarities start as the requested one. Functions whose ware looks different set ShownRarity
// afterwards.
RaraOffer Begin(RaraOfferRollType kind, RarityClass rarity, std::span<const char* const> lines) {
  return {.MyRollType = kind, .MyRarity = rarity, .ShownRarity = rarity, .ChatText = GetRandom(lines)};
}

RaraOffer WithItem(RaraOffer offer, const LootItemTemplate* item) {
  offer.Ware = item;
  offer.Picture = item->SpriteName;
  return offer;
}

// The names double as identity tags on eggs and loot items, which is how both are limited to the
// current launcher distance.
std::vector<std::string> NamesOfWrecksInReach() {
  std::vector<std::string> names;
  for (const AugmentedWreckTemplate* wreck :
       WreckController::Get()->GetWrecksForDepth(int(LauncherDistance())))
    names.push_back(wreck->BaseWreck->WreckName);
  return names;
}

Items ItemsForSale(std::string_view tag) {
  Items items = Database::Get()->GetLootItemsWithIdentityTag(tag);
  // Eggs have a dispatch of their own, so they are kept out of loot, food and toys even if they
  // carry a matching tag.
  std::erase_if(items, [](const LootItemTemplate* item) {
    return item->HasIdentityTag("Egg") || item->HasIdentityTag("Fragment") ||
           item->HasIdentityTag("RaraForbidden");
  });
  return items;
}

RaraOffer TicketDispatch(RarityClass rarity) {
  RaraOffer offer{.MyRollType = Tickets, .MyRarity = rarity, .ShownRarity = rarity};
  // The screen raises this counter before it rolls, so the first visit reads 1 and not 0.
  const bool isFirstVisit = ThePlayer::Get()->GetSimpleStat(Counters::LifetimeRaraPulls) == 1;
  offer.adMode = AdManager::Get()->IsRewardedAdReady(AdPlacements::RadoziTicketsGet);
  // A ready ad takes precedence even on the first visit. The rolled number is then only the base
  // to which the ticket bonus is applied.
  const Range quantity = offer.adMode ? Range{14, 21} : isFirstVisit ? Range{11, 11} : Range{6, 10};
  offer.MyQuantity = Stat(FilterRequest::RadoziTicketBonus, quantity.Roll());
  offer.Picture = "TicketIcon";
  offer.ChatText = "Wheee!";
  return offer;
}

bool MayBringSomebodyNew(const LootItemTemplate* egg) {
  const auto& pets = Database::Get()->GetJobByName(egg->BlueprintProvided).JobOutputParameters;
  // A pet without a status counts as new, and so does a known one whose visit time has run out.
  // One such pet among the egg's possible outcomes is enough.
  return std::ranges::any_of(pets, [](const std::string& pet) {
    const auto* status = ThePlayer::Get()->data.PetStatuses.Find(pet);
    return !status || (*status)->VisitTimeRemaining <= 0;
  });
}

Offer EggDispatch(RarityClass rarity) {
  // From Rare upwards there is one fixed egg, independent of the wrecks in reach, so this branch
  // never answers none.
  if (rarity >= Rare) {
    RaraOffer offer =
        WithItem(Begin(Egg, rarity, EggLines), &Database::Get()->GetLootItemByName("Radozi Egg"));
    offer.MyCost = Range{22, 29}.Roll();
    return offer;
  }
  Items eggs = Database::Get()->GetLootItemsWithIdentityTag("Egg"), preferred;
  // An egg's first identity tag has to be the name of its wreck; a different tag in front would
  // take it off sale. The names are gathered once for the whole filter.
  std::erase_if(eggs, [wrecks = NamesOfWrecksInReach()](const LootItemTemplate* egg) {
    return std::ranges::count(wrecks, egg->IdentityTags.front()) == 0;
  });
  if (eggs.empty()) return std::nullopt;
  std::ranges::copy_if(eggs, std::back_inserter(preferred), MayBringSomebodyNew);
  // Eggs that can't bring anybody new are sold only when there are no others.
  const LootItemTemplate* egg = GetRandom(preferred.empty() ? eggs : preferred);
  RaraOffer offer = WithItem(Begin(Egg, rarity, EggLines), egg);
  // An egg whose WreckHelper is 3 costs 13 to 18 tickets.
  offer.MyCost = egg->WreckHelper + Range{10, 15}.Roll();
  return offer;
}

Offer LootItemDispatch(RarityClass rarity) {
  // A Relic request looks for Epic items and wears their colours, while MyRarity keeps the
  // request.
  const RarityClass effective = std::min(rarity, Epic);
  std::vector<std::string> tags = NamesOfWrecksInReach();
  // This tag doesn't depend on the depth, so there can be loot even when no wreck is in reach.
  tags.emplace_back("T1Special");
  Items items;
  // An item found under two of these tags is entered twice and is that much likelier to be picked.
  for (const std::string& tag : tags)
    for (const LootItemTemplate* item : ItemsForSale(tag))
      if (item->EligibleForFetch && item->Rarity == effective) items.push_back(item);
  if (items.empty()) return std::nullopt;

  RaraOffer offer = WithItem(Begin(LootItems, rarity, LootLines), GetRandom(items));
  offer.ShownRarity = effective;
  offer.MyQuantity = RowOf(LootDeals, rarity).Quantity.Roll();
  offer.MyCost = RowOf(LootDeals, rarity).Price.Roll();
  return offer;
}

// Something for a pet: never an advanced one, and always in the colours of a rare thing.
Offer TreatDispatch(RaraOffer offer, const std::string& tag, int quantity, Range price) {
  Items items = ItemsForSale(tag);
  // The tag is put together from the kind, so food leaves out "AdvancedFood" and toys leave out
  // "AdvancedToy".
  std::erase_if(items, [&](const LootItemTemplate* item) { return item->HasIdentityTag("Advanced" + tag); });
  if (items.empty()) return std::nullopt;
  offer.ShownRarity = Rare;
  offer.MyQuantity = quantity;
  offer.MyCost = price.Roll();
  return WithItem(std::move(offer), GetRandom(items));
}

Offer FoodDispatch(RarityClass rarity) {
  // The buff adds a fourth piece at an unchanged price range.
  const int quantity = Stat(FilterRequest::RadoziStackSizeBuff) > 0 ? 4 : 3;
  return TreatDispatch(Begin(Food, rarity, FoodLines), "Food", quantity, {39, 55});
}

Offer ToyDispatch(RarityClass rarity) {
  return TreatDispatch(Begin(Toy, rarity, ToyLines), "Toy", 3, {36, 51});
}

RaraOffer HookDispatch(RarityClass rarity) {
  RaraOffer offer = Begin(Hook, rarity, HookLines);
  const HookDeal& deal = RowOf(HookDeals, rarity);
  offer.MyCost = deal.Price.Roll();
  // Unlike loot, a map is generated for this offer, to suit the current launcher distance, so
  // there is no empty list to fall back from.
  const auto map = TreasureMapGenerator::GenerateTreasureMap(int(LauncherDistance()), deal.Modifiers);
  offer.Ware = map;
  offer.Picture = "BasicTreasureMap";
  offer.SecondaryPicture = "BiomeIcon_" + map->GetMapType()->BaseWreck->WreckName;
  return offer;
}

RaraOffer DustDispatch(RarityClass rarity) {
  RaraOffer offer = Begin(Dust, rarity, DustLines);
  const DustDeal& deal = RowOf(DustDeals, rarity);
  offer.ShownRarity = std::min(rarity, Epic);
  offer.MyQuantity = deal.Quantity.Roll();
  // A Common deal runs from 30 dust at 0.6, which is 18 tickets, to 39 at 0.7, which is 27.3 and
  // rounds to 27.
  offer.MyCost = RoundToInt(offer.MyQuantity * Random::Rules().Range(deal.Cheapest, deal.Dearest));
  offer.Picture = "DustIcon";
  return offer;
}

RaraOffer FocusDispatch(RarityClass rarity) {
  const ThePlayer& player = *ThePlayer::Get();
  // With no empty slot for a focus, dust of the same rarity takes its place, so the player isn't
  // shown something that can't be taken.
  if (player.GetEmptySlotForIncomingFocus() == -1) return DustDispatch(rarity);
  RaraOffer offer = Begin(Focus, rarity, FocusLines);
  // The results 1 to 39 out of 1000 make a Relic of any request. Otherwise a Common request is
  // raised to Uncommon, and higher ones stay as they are.
  offer.MyRarity = Range{1, 1000}.Roll() < 40 ? Relic : std::max(rarity, Uncommon);
  // Of some kinds there are only cursed names.
  std::shared_ptr<FocusItem> focus;
  // A Relic is generated anew, not merely renamed, until a name is found. Other rarities pass
  // through once.
  do {
    focus = FocusGenerator::GenerateNewFocusItem(player.GetBestIslandLevelReached(), offer.MyRarity);
    if (offer.MyRarity == Relic) focus->CustomName = FocusGenerator::RollUniqueFocusStateless(*focus, false);
  } while (offer.MyRarity == Relic && focus->CustomName.empty());
  offer.Ware = focus;
  offer.Picture = focus->GetBaseSpriteName();

  // Uses the rarity settled above and not the requested one, so a Common request that turned into
  // a Relic starts from 600 tickets.
  const int price = RowOf(FocusPrices, offer.MyRarity).Roll();
  Log::Info("Mycost was " + std::to_string(price));
  offer.MyCost =
      RoundToInt(BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::FocusRadoziDiscount, price));
  Log::Info("Mycost now " + std::to_string(offer.MyCost));
  return offer;
}

// A rare one at least; less only where those have run out, and never a common one.
Offer CardDispatch(RarityClass rarity, RaraOffer::Cards alreadyShowing) {
  const auto unowned = Database::Get()->GetBottomXUnclaimedAndUnlockedUpgrades(99, CardType::Rara);
  // A Common request starts at Rare and can fall to Uncommon. An Epic one tries Epic, Rare and
  // Uncommon in that order.
  const RarityClass first = std::max(rarity, Rare);
  for (RarityClass target = first; target >= Uncommon; target = RarityClass(int(target) - 1)) {
    std::vector<const UpgradeTemplate*> cards;
    for (const UpgradeTemplate* card : unowned)
      if (card->Rarity == target && std::ranges::count(alreadyShowing, card) == 0) cards.push_back(card);
    if (cards.empty()) continue;

    // If the first rarity tried has a card, the offer keeps the requested rarity, so a Common
    // request can sell a Rare card as MyRarity Common. After a step down it takes the card's own.
    RaraOffer offer = Begin(UpgradeCard, target == first ? rarity : target, CardLines);
    offer.ShownRarity = target;
    const UpgradeTemplate* card = GetRandom(cards);
    offer.Ware = card;
    // The first rank sets the price, so a card for sale must have at least one rank.
    offer.MyCost = int(card->Ranks.at(0).RankCost);
    offer.Picture = "RaraCard";
    return offer;
  }
  return std::nullopt;
}

Offer CardOrEggDispatch(RarityClass rarity, RaraOffer::Cards alreadyShowing) {
  const Offer card = CardDispatch(rarity, alreadyShowing);
  // Uncommon asks for an egg from a wreck in reach instead of the fixed egg of the higher
  // rarities, so this too can come back empty.
  return card ? card : EggDispatch(Uncommon);
}

// Now and then it is the one who earns most.
const PetTemplate* RollPetToExcel() {
  std::vector<const PetTemplate*> pets;
  const PetTemplate* best = nullptr;
  double bestRate = 0;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    // Left out are names the database doesn't know, pets not yet discovered, those that are Excel
    // already and those that have no such variant.
    if (!pet || name == "Egghog" || !status->Discovered || status->IsExcel || !pet->HasExcelVariant())
      continue;
    pets.push_back(pet);
    // Such a pet is already in the list and can still be picked at random; it just can't be the
    // best. As the bar starts at 0, a pet that earns nothing can't be either.
    if (status->CachedPrimaryTotalGenRate <= bestRate || Contains(name, "Egghog")) continue;
    best = pet;
    bestRate = status->CachedPrimaryTotalGenRate;
  }
  if (pets.empty()) return nullptr;
  const PetTemplate* any = GetRandom(pets);
  return Helpers::Happens(30) && best ? best : any;
}

Offer PetExcelDispatch(RarityClass rarity, RaraOffer::Cards alreadyShowing) {
  const PetTemplate* pet = RollPetToExcel();
  if (!pet) {
    Log::Info("Rara: Attempted to roll Excel but nobody was valid");
    // The requested rarity is dropped here: the card search starts at Epic even if the pet was to
    // be a Rare one.
    return CardOrEggDispatch(Epic, alreadyShowing);
  }
  return RaraOffer{.MyRollType = PetExcelUpgrade,
                   .MyRarity = rarity,
                   .ShownRarity = Epic,
                   .MyCost = ThePlayer::Get()->GetExcelPetCost(),
                   .Ware = pet,
                   .ChatText = "Getting an Excel upgrade will instantly bring the pet to your island"};
}

Offer Dispatch(OfferRequest request, RaraOffer::Cards alreadyShowing) {
  const auto [kind, rarity] = request;
  switch (kind) {
    case Tickets:
      return TicketDispatch(rarity);
    case Egg:
      return EggDispatch(rarity);
    case LootItems:
      return LootItemDispatch(rarity);
    case Hook:
      return HookDispatch(rarity);
    case Food:
      return FoodDispatch(rarity);
    case Toy:
      return ToyDispatch(rarity);
    case Focus:
      return FocusDispatch(rarity);
    case Dust:
      return DustDispatch(rarity);
    case UpgradeCard:
      return CardOrEggDispatch(rarity, alreadyShowing);
    case PetExcelUpgrade:
      return PetExcelDispatch(rarity, alreadyShowing);
    // These kinds have nothing to sell, so Roll goes on to its substitutes. As there is no
    // default, compilers can warn about a new kind that isn't listed.
    case Potion:
    case Cosmetic:
      break;
  }
  return std::nullopt;
}

}  // namespace

std::optional<RaraOffer> RaraOffer::Roll(OfferRequest request, Cards alreadyShowing) {
  Log::Info(std::string("roll request to ") + KindNames[int(request.Kind)]);
  Offer offer = Dispatch(request, alreadyShowing);
  // From Rare upwards this always finds the fixed egg, so the two steps below matter for Common
  // and Uncommon requests. If all of them fail, the result is empty and the screen leaves the slot
  // hidden.
  if (!offer) offer = EggDispatch(request.Rarity);
  if (!offer) offer = LootItemDispatch(request.Rarity);
  if (!offer) offer = CardDispatch(request.Rarity, alreadyShowing);
  return offer;
}

}  // namespace omnira
