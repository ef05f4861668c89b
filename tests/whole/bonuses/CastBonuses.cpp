/*
 * Pairs each bonus on casts, catches and loot with a question to the game whose answer it should
 * move. Every question boils the rule down to one number, so that answers with and without the
 * bonus can be compared, and Way tells which is to be the larger. Fixed rules are asked once,
 * rolled ones are summed over ActingBonus::Tries rolls. All of them go through the game's
 * singletons, so the database, the player and the stats must be there before anything is asked.
 */
#include <algorithm>

#include "cast/catch/CritTier.h"
#include "cast/launch/FourthReeler.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/ComboTemplate.h"
#include "columns/wrecks/WreckReport.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

using enum Promise;

BattlefieldFilter& Stats() {
  return *BattlefieldFilter::Get();
}

const AugmentedWreckTemplate& Home() {
  return *Database::Get()->GetWreckByName("Home");
}

// The one answer that has to fall: the more casts are fast, the fewer seconds the 200 rolls add up
// to.
double SecondsOfPressing() {
  double seconds = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i)
    seconds += Prestretch::Roll(FourthReeler::Get()->DoSillyFastCast).Seconds;
  return seconds;
}

// The member pointer picks which level is summed, so one function serves speed, rarity and size.
// The wreck is a fresh one in each round, so no level carries over, and the depth stays at 100, so
// it can't cause a difference.
template <int ColumnOccupant::* Level>
double LevelsOfNewWrecks() {
  int levels = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i) {
    ColumnOccupant wreck;
    wreck.InitToDepthBasedRandom(100);
    levels += wreck.*Level;
  }
  return levels;
}

double Crits() {
  int tiers = 0;
  // Adds up the tiers by their enum value instead of counting crits, so a shift from one tier to a
  // higher one shows even when the number of crits stays the same.
  for (int i = 0; i < ActingBonus::Tries; ++i) tiers += int(RollCritTier());
  return tiers;
}

double GoldOfACombo() {
  return Stats().AdvancedFilterComboValue(*Database::Get()->BasicComboLookup.begin()->second);
}

double EffectOfACombo() {
  return Stats().AdvancedFilterComboEfficacy("Home", 10);
}

double JinglesOfAnItem() {
  const auto& items = Database::Get()->LootItemTemplates;
  // The result is used without a check, so the database must hold an item with this behaviour.
  const auto jingle = std::ranges::find_if(
      items, [](const auto& entry) { return entry.second->HasBehaviour("JingleCurrency"); });
  ActiveLootItem& item = ActiveLootItem::Create(nullptr);
  item.SyncToTemplate(*jingle->second, LootItemSource::FromBox);
  // These are set after the sync, since that is where the trinket level is rolled, as Trinkets
  // relies on. Fixing both keeps a lucky item from passing for the work of the bonus.
  item.IsShiny = false;
  item.TrinketLevel = 0;
  // The tap pays into the player's own data, which keeps the jingles of earlier questions, so only
  // the difference counts.
  const double before = ThePlayer::Get()->data.OwnedJingle;
  item.Tappable_OnTap();
  return ThePlayer::Get()->data.OwnedJingle - before;
}

double Trinkets() {
  const auto& items = Database::Get()->LootItemTemplates;
  const auto fitting =
      std::ranges::find_if(items, [](const auto& entry) { return entry.second->EligibleForTrinket; });
  ActiveLootItem& item = ActiveLootItem::Create(nullptr);
  int trinkets = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i) {
    // Syncing the same item again rolls its trinket anew, so one item is enough for all tries.
    item.SyncToTemplate(*fitting->second, LootItemSource::FromBox);
    trinkets += item.TrinketLevel;
  }
  return trinkets;
}

double ToysInBoxes() {
  int toys = 0;
  // Every box gets its own 200 rolls, and one with an empty chart is skipped, as it has nothing to
  // roll from. The comparison adds 1 for a toy and 0 for anything else.
  for (const auto& [name, box] : Database::Get()->AugmentedPullables)
    for (int i = 0; i < ActingBonus::Tries && !box->LootChart.Entries().empty(); ++i)
      toys += box->RollLootItem().PrimaryTribeTag == "PetToy";
  return toys;
}

double ValueOf(std::string_view item) {
  return Stats().AdvancedFilterSingleValue(Database::Get()->GetLootItemByName(item), LootItemSource::FromBox,
                                           false, false, -1);
}

// Takes the first item of the rarity that belongs to "Home"; there must be one for each rarity
// used in the table. The same item is found each time as long as the database doesn't change.
template <RarityClass Rarity>
double ValueOfAnItem() {
  const auto& items = Database::Get()->LootItemTemplates;
  const auto item = std::ranges::find_if(items, [](const auto& entry) {
    return entry.second->Rarity == Rarity && entry.second->HasIdentityTag("Home");
  });
  return ValueOf(item->first);
}

double SecondsOfATrail() {
  auto& buffs = ThePlayer::Get()->data.ActiveBuffs;
  // A trail left by an earlier question would otherwise still be there, and its time could get
  // into this answer.
  buffs.Remove("TrailCollector");
  Stats().UpdateTrailCollector(60);
  return buffs.At("TrailCollector")->ExpiryValue;
}

// For rolled things the value must be large enough to stand out from the luck of 200 rolls, hence
// 500 percent or more in several rows; a fixed rule shows 20 percent at once. Ask is a plain
// function pointer, so a lambda here can't capture anything.
constexpr ActingBonus Bonuses[] = {
    {"FastcastChanceFlat", 50, Less, SecondsOfPressing},
    {"LaunchSpeedBoostPerPetFlat", 5, More, [] { return double(Stats().AdvancedFilterFlightSpeed()); }},
    {"LauncherFlightSpeedPercent", 20, More, [] { return double(Stats().AdvancedFilterFlightSpeed()); }},
    {"LauncherFlightSpeedMulti", 2, More, [] { return double(Stats().AdvancedFilterFlightSpeed()); }},
    {"TroveContentsBuffChancePercent", 500, More, LevelsOfNewWrecks<&ColumnOccupant::SpeedLevel>},
    {"TroveRarityBuffChancePercent", 500, More, LevelsOfNewWrecks<&ColumnOccupant::RarityModifierLevel>},
    {"OccupantRarityFloorFlat", 1, More, LevelsOfNewWrecks<&ColumnOccupant::RarityModifierLevel>},
    {"TroveSizeBuffChancePercent", 500, More, LevelsOfNewWrecks<&ColumnOccupant::SizeModifierLevel>},
    {"RedCritChanceFlat", 50, More, Crits},
    {"PurpleCritChanceFlat", 50, More, Crits},
    {"CritMultiFlat", 1, More, [] { return ModifyDamageForCritTier(CritTier::Yellow, 10); }},
    {"TouchPowerPercent", 20, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
    {"AttackDamagePerIslandLevelFlat", 5, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
    {"TouchPowerPerTimesOmniraedFlat", 5, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
    {"GenericComboValuePercent", 30, More, GoldOfACombo},
    {"ComboEffectPercent", 20, More, EffectOfACombo},
    {"JingleValueMulti", 2, More, JinglesOfAnItem},
    {"PassiveJingleGenerationFlat", 5, More, [] { return Stats().AdvancedFilterPassiveJingleRate(); }},
    {"CommonItemFromBoxValuePercent", 20, More, ValueOfAnItem<RarityClass::Common>},
    {"RareItemFromBoxValuePercent", 20, More, ValueOfAnItem<RarityClass::Rare>},
    {"CoinSecondsGainFlat", 1e6, More, [] { return ValueOf("Lucky Penny"); }},
    {"FossilSecondsGainFlat", 1e6, More, [] { return ValueOf("Amber"); }},
    {"BronzeTrinketChancePercent", 100'000, More, Trinkets},
    {"ToySpawnWeightMultiFlat", 1, More, ToysInBoxes},
    {"ReportCardBonusFlat", 40, More, [] { return double(WreckReport::On(Home()).TotalScore); }},
    {"TrailBonusTimePercent", 25, More, SecondsOfATrail},
};

}  // namespace

// The span looks into a constant with static storage, so it stays valid for as long as the program
// runs.
std::span<const ActingBonus> ActingBonus::OfCasts() {
  return Bonuses;
}

}  // namespace omnira
