/*
 * Applies the side effects of a collected item: statistics, tickets, card validations, copies,
 * recovered cards and focuses. Register counts an item and then pays its tickets; Count in turn
 * calls CountByName, which can also be used alone. ActByName is separate from both and has to be
 * called besides them. The helpers that answer a question, such as JoinsCombos and CatalogOf,
 * change nothing. The others write straight into the player's state, so calling one twice for the
 * same item gives its effect twice.
 */
#include "columns/loot/LootGains.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using enum FilterRequest;

// Items that a card was waiting for.
struct Validation {
  // Compared with the item's display name, letter for letter, so renaming an item there breaks its
  // row here.
  std::string_view Item;
  FilterRequest Unlocked;
  std::string_view Counter;
};
constexpr Validation Validations[] = {
    {"Ice Cube", OnTheRocksUnlocked, Counters::OnTheRocksValidated},
    {"Wizard Hat", PreventerUnlocked, Counters::PreventerValidated},
    {"Satellite", ISSUnlocked, Counters::ISSValidated},
    {"Elixir", AmbrosiaUnlocked, Counters::AmbrosiaValidated},
    {"Dragonscale", LiveshipUnlocked, Counters::LiveshipValidated},
    {"Full Moon", NightwolfUnlocked, Counters::NightwolfValidated},
    {"Gaming Chair", SixDOFUnlocked, "6DOFValidated"},
};

constexpr std::string_view Coffee = "Coffee Bean";

void DrinkCoffee() {
  // Everything below hangs on this one roll: the recharge and the buff come together or not at
  // all.
  if (!Helpers::Happens(Stat(WiredChance))) return;
  OverchargeController::Get()->Recharge();
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = "Wired",
                                          .BuffSpriteName = "Treasure_CoffeeBean",
                                          .BuffIdentifier = "Wired",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = float(Stat(WiredTime) * 60),
                                          .FilterTag = "OverchargerFreeChanceFlat",
                                          .FilterValue = 100});
}

// The longer none was a Relic, the likelier the next one is.
bool RollsOverdueRelic() {
  constexpr std::string_view Counter = "LIFETIME-FocusCatchesSinceLastUnique";
  ThePlayer& player = *ThePlayer::Get();
  const int catches = player.GetSimpleStat(Counter);
  Log::Info("blp is" + std::to_string(catches));
  // The threshold is drawn anew each time between 25 and 40. Up to 25 catches it can't be passed,
  // from 41 on it always is, and between them the chance grows with each catch.
  const bool isRelic = Random::Rules().Range(25, 40) < catches;
  // The counter was read before this step, so the present catch counts only towards the next roll.
  isRelic ? player.SetSimpleStat(Counter, 0) : player.IncrementSimpleMaximumStat(Counter);
  return isRelic;
}

}  // namespace

void LootGains::Count(const LootItemTemplate* item) {
  const auto count = [](const std::string& name) { ThePlayer::Get()->IncrementSimpleMaximumStat(name); };
  count(Counters::ItemsCollected);
  count(Counters::LifetimeItemsCollected);
  // Without an item only the two overall totals go up.
  if (!item) return;
  // Rarities above Rare have no counter of their own here. The comparison relies on the order of
  // the enum.
  if (item->Rarity <= RarityClass::Rare) count(NameOf(item->Rarity) + Counters::ItemsCollected);
  if (const std::string& tribe = item->PrimaryTribeTag; !tribe.empty()) {
    count(tribe + Counters::ItemsCollected);
    count(Counters::Lifetime(tribe + Counters::ItemsCollected));
  }
  CountByName(*item);
  if (!CatalogOf(*item).empty()) count(Counters::LifetimeCatalogsFound);
}

void LootGains::CountByName(const LootItemTemplate& item) {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::Lifetime(item.DisplayName + Counters::Collected));
  if (item.DisplayName == Coffee) player.IncrementSimpleMaximumStat(Counters::LifetimeCoffeeBeansCollected);
}

void LootGains::ActByName(const LootItemTemplate& item) {
  if (item.DisplayName == Coffee) return DrinkCoffee();
  const auto validation = std::ranges::find(Validations, item.DisplayName, &Validation::Item);
  // An item found while the card's stat is still zero leaves no trace here, so it has to be found
  // once more after that. The counter is registered as 1 and not added to, since it only marks
  // that the item was found.
  if (validation != std::end(Validations) && Stat(validation->Unlocked) > 0)
    ThePlayer::Get()->RegisterSimpleMaximumStat(validation->Counter, 1);
}

int LootGains::Register(const LootItemTemplate* item) {
  Count(item);
  // A negative stat pays nothing instead of taking tickets away.
  const int tickets = std::max(0, Stat(LootItemTicketGain));
  ThePlayer::Get()->AddTickets(tickets);
  return tickets;
}

bool LootGains::JoinsCombos(const LootItemTemplate& item, bool isShiny) {
  // With 3 lifetime casts items still pay by themselves; from 4 on they can join.
  constexpr int CastsBeforeCombos = 3;
  return BattlefieldFilter::Get()->AdvancedFilterAllowCombinations(item) && !isShiny &&
         ThePlayer::Get()->data.LifetimeCasts > CastsBeforeCombos;
}

int LootGains::RollCopies() {
  // The second roll is made only if the first one fails. With chances of 10% and 20%, two copies
  // come in 10% of cases, one in 18% (20% of the remaining 90%), and none in 72%.
  if (Helpers::Happens(Stat(TripleUpChance))) return 2;
  return Helpers::Happens(Stat(DoubleUpChance)) ? 1 : 0;
}

std::string LootGains::TrinketName(const LootItemTemplate& item, int level) {
  constexpr std::string_view Metals[] = {"Bronze", "Silver", "Gold", "Platinum"};
  // Levels 1 to 4 index the metals from 0, so level 2 gives the item's name followed by
  // "-SilverTrinket". Other levels share one placeholder name.
  if (level < 1 || level > std::ssize(Metals)) return "???";
  return item.DisplayName + "-" + std::string(Metals[level - 1]) + "Trinket";
}

std::string LootGains::CatalogOf(const LootItemTemplate& item) {
  constexpr std::string_view CatalogTag = "Catalog_";
  // The first tag that contains the marker decides, and what is left without it is the name:
  // "Catalog_Garden" would give "Garden". A tag with nothing but the marker gives an empty name,
  // which callers take for no catalogue.
  for (const std::string& tag : item.SpecialBehaviourTags)
    if (Contains(tag, CatalogTag)) return ReplaceAll(tag, CatalogTag, "");
  return {};
}

std::string LootGains::RecoverCard(const WreckTemplate& wreck) {
  std::vector<const UpgradeTemplate*> lost;
  for (const auto& [name, status] : ThePlayer::Get()->data.UpgradeStatus) {
    const UpgradeTemplate* card = Database::Get()->UpgradeTemplates.Get(name);
    // Cards belong to a wreck by their display tier. A saved name that has no template any more is
    // passed over.
    if (status == UpgradeStatus::OwnedButInRecovery && card && card->DisplayTier == wreck.WreckID)
      lost.push_back(card);
  }
  // The random choice below needs at least one card.
  if (lost.empty()) return {};
  const UpgradeTemplate& card = *GetRandom(lost);
  CardRules::Grant(card);
  return card.UpgradeName;
}

LootGains::FocusFound LootGains::KeepFocus(const LootItemTemplate& item) {
  constexpr int DustInstead = 50;
  const auto focus = FocusGenerator::GenerateNewFocusItemFromLootItem(item);
  // Raised before the focus is handed over, so that the inventory and the popup get the same
  // rarity.
  if (RollsOverdueRelic()) focus->RarityAndHenceInferredModCount = RarityClass::Relic;
  // The slots are read before the focus is given. Read afterwards, the number would be one too low
  // for the popup's messages.
  const FocusFound found{focus->RarityAndHenceInferredModCount, ThePlayer::Get()->GetEmptySlotCount()};
  FocusInventory::GiveSilently(*focus, DustInstead);
  return found;
}

}  // namespace omnira
