/*
 * Draws a treasure map in a fixed order: the wreck, the rarity, the modifiers one after another,
 * the compiled values, and last the column of nodes. The longer GenerateTreasureMap does this
 * work, and the modless, first and golden maps start from its result and change it. The column is
 * made while the map's own modifiers are registered as buffs in the shared BattlefieldFilter, and
 * they are taken out again afterwards. Charges have to be set before that step, because they
 * decide how many nodes there are.
 */
#include "focus/maps/TreasureMapGenerator.h"

#include <algorithm>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckController.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Numbers.h"
#include "foundation/RollChart.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::TreasureMapGenerator {
namespace {

using enum RarityClass;

// Throws on an unknown name instead of returning null, so callers can use the reference without a
// check.
const AugmentedWreckTemplate& WreckNamed(const std::string& name) {
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(name);
  if (!wreck) throw KeyNotFound(name);
  return *wreck;
}

// Of the two maps that are always the same.
int EasyDepth() {
  // A lasting distance of 1000 gives 700, with no chance in it.
  return RoundToInt(LastingLauncherDistance() * 0.7);
}

// Between 60 and 95 percent of the lasting distance: 600 to 950 for 1000. It is rolled apart from
// the depths of the nodes.
int RollTargetDepth() {
  return RoundToInt(LastingLauncherDistance() * Random::Rules().Range(0.6, 0.95));
}

// The roll is drawn before the forced cases return, so the shared random sequence moves on by the
// same step whatever was asked for. With AnyModCount, a roll of 90 still gives Uncommon and 91
// gives Rare.
RarityClass RollRarity(int forcedModCount) {
  const int roll = Random::Rules().Range(1, 100);
  if (forcedModCount == 0) return Common;
  if (forcedModCount >= int(Uncommon) && forcedModCount <= int(Epic)) return RarityClass(forcedModCount);
  return roll < 91 && forcedModCount < int(Rare) ? Uncommon : Rare;
}

// Asked only when no count is forced, so the rarity is Uncommon or Rare here.
int RollModCount(RarityClass rarity) {
  if (rarity == Uncommon) return 2;
  return Helpers::Happens(10) ? 4 : 3;
}

// Goes past Fits and the depth check: the named modifiers are put on whatever the map's wreck, its
// other modifiers or the player's progress.
void AddModsByName(TreasureMap& map, std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names) map.AddMod(*Database::Get()->TreasureMapModLookup.At(name));
}

// An empty whitelist admits every wreck type, and the blacklist wins over the whitelist. A
// modifier shares a group with itself, so the group check also keeps the same one from coming
// twice. MapTypeName has to be set before this is asked.
bool Fits(const TreasureMapMod& mod, const TreasureMap& map) {
  const auto lists = [&](const auto& wrecks) { return std::ranges::count(wrecks, map.MapTypeName) > 0; };
  const auto isOfItsGroup = [&](const auto& held) { return held.Template.MutexGroup == mod.MutexGroup; };
  return mod.WreckHint <= ThePlayer::Get()->GetSimpleStat(Counters::LifetimeLastMilestoneWreck) &&
         (mod.HookTypeWhitelist.empty() || lists(mod.HookTypeWhitelist)) && !lists(mod.HookTypeBlacklist) &&
         std::ranges::none_of(map.Mods, isOfItsGroup);
}

// What the map's modifiers do to the making of its own column.
std::vector<Buff> GenesisBuffsOf(const TreasureMap& map) {
  std::vector<Buff> buffs;
  const auto add = [&](const std::string& name, const std::string& tag, float value) {
    // A modifier without a tag in this place has nothing to register.
    if (tag.empty()) return;
    buffs.push_back({.FriendlyName = name,
                     .BuffSpriteName = "Treasure_Robot",
                     .BuffIdentifier = name,
                     .ExpiryType = BuffExpiryType::Time,
                     .ExpiryValue = 1,
                     .FilterTag = tag,
                     .FilterValue = value});
  };
  for (const RolledTreasureMapMod& rolled : map.Mods) {
    const TreasureMapMod& mod = rolled.Template;
    // Deferred tags belong to single nodes and not to the making of the whole column;
    // HandOutDeferredTags deals with those.
    if (Contains(mod.GenesisPrimaryTag, "OCCUPANTDEFERRED_")) continue;
    add(mod.ModName + "GenPri", mod.GenesisPrimaryTag, rolled.RolledGenesisPrimaryValue);
    if (Contains(mod.GenesisSecondaryTag, "OCCUPANTDEFERRED")) continue;
    add(mod.ModName + "GenSec", mod.GenesisSecondaryTag, rolled.RolledGenesisSecondaryValue);
  }
  return buffs;
}

// From about as far as the launcher throws, upwards.
void AddOccupants(TreasureMap& map) {
  // Appends to MapOccupants without clearing it, so the map should come with an empty column.
  Random& random = Random::Rules();
  const int bonus = Stat(FilterRequest::BonusWrecksInMapColumn);
  // A map with 2 charges gets 2 nodes, plus the rolled extra, plus the bonus. The bonus is read
  // while the map's buffs are registered, so it can come from the map itself.
  const int count = map.TotalCharges + random.Range(2, 4) + bonus;
  Log::Info("genesis: bonus wrecks is " + PlainText(bonus));

  double depth = LauncherDistance() * random.Range(0.95, 1.0);
  // Fixed once from the first depth, so the spacing doesn't shrink on the way up. From a first
  // depth of 1000 the step is at most 100, and neighbours are then at most 130 apart.
  const double step = std::min(BattlefieldFilter::Get()->AdvancedFilterFlightSpeed() * 0.8, depth * 0.1);
  for (int i = 0; i < count; ++i) {
    ColumnOccupant& node = *map.MapOccupants.emplace_back(std::make_shared<ColumnOccupant>());
    node.InitWreckAndDepthOnly(WreckNamed(map.MapTypeName), RoundToInt(depth));
    node.LifetimeRemaining = 99;
    if (map.IsGoldenSpecial) node.Hint = GoldenHint;
    depth -= step * random.Range(0.7, 1.3);
  }
}

// The tags of one modifier go to different nodes. Two of one tag on a node add up.
void HandOutDeferredTags(TreasureMap& map) {
  for (const RolledTreasureMapMod& mod : map.Mods) {
    // A list of its own to take from: popping it leaves the map's column whole, while the shared
    // pointers still lead to the map's nodes. It is made anew for each modifier, so a node can get
    // tags from several of them. Once it is empty, the modifier's further tags are dropped.
    auto unchosen = Shuffle(map.MapOccupants);
    for (const auto& [tag, value] : mod.GetGenesisPairs()) {
      if (!Contains(tag, "SINGLEOCCUPANTDEFERRED") || unchosen.empty()) continue;
      unchosen.back()->DeferredTags[tag] += value;
      unchosen.pop_back();
    }
  }
}

void ConvertToSoughtWrecks(TreasureMap& map) {
  const auto schedule = BattlefieldFilter::Get()->AdvancedFilterAdditionalWreckSchedule();
  Log::Info("genesis: wreckshed " + PlainText(schedule.Size()));
  // A node is converted at most once, and what is left of the schedule lapses when the nodes run
  // out. With 5 nodes and a schedule of 3 and 4, the first wreck gets 3 nodes and the second 2.
  // Only the name changes; depth and deferred tags stay.
  auto unconverted = Shuffle(map.MapOccupants);
  for (const auto& [wreckName, count] : schedule)
    for (int i = 0; i < count && !unconverted.empty(); ++i) {
      unconverted.back()->WreckName = wreckName;
      unconverted.pop_back();
    }
}

}  // namespace

std::shared_ptr<TreasureMap> GenerateTreasureMap(double lastCastDistance, int forcedModCount) {
  return GenerateTreasureMap(*RollRelevantWreck(lastCastDistance, false), lastCastDistance, forcedModCount,
                             true);
}

// The wreck's name goes in first because Fits compares it with the modifiers' lists. Each modifier
// is added before the next is rolled, so that its group is already taken. When nothing fits any
// more, the map ends up with fewer modifiers than its rarity stands for.
std::shared_ptr<TreasureMap> GenerateTreasureMap(const AugmentedWreckTemplate& wreck, double lastCastDistance,
                                                 int forcedModCount, bool doGenesis) {
  const auto map = std::make_shared<TreasureMap>();
  map->MapTypeName = wreck.BaseWreck->WreckName;
  map->Rarity = RollRarity(forcedModCount);
  const int modCount = forcedModCount == AnyModCount ? RollModCount(map->Rarity) : forcedModCount;
  for (int i = 0; i < modCount; ++i)
    if (const TreasureMapMod* mod = RollValidModForMap(*map, lastCastDistance)) map->AddMod(*mod);
  if (!doGenesis) return map;

  map->Compile();
  map->TargetDepth = RollTargetDepth();
  DoColumnOccupantGenesis(*map);
  return map;
}

// The modifiers are cleared only after Compile and genesis have used them, and neither runs again.
std::shared_ptr<TreasureMap> GenerateModlessMap(const AugmentedWreckTemplate& wreck, int distance) {
  const auto map = GenerateTreasureMap(wreck, distance, AnyModCount, true);
  map->Mods.clear();
  map->Rarity = Common;
  return map;
}

std::shared_ptr<TreasureMap> GenerateModlessMap(int distance, bool properOnly) {
  return GenerateModlessMap(*RollRelevantWreck(distance, properOnly), distance);
}

// Genesis is held back until the two chosen modifiers are on the map, since both Compile and the
// column depend on them. The forced count of 0 keeps rolled modifiers out, but makes the map
// Common, so the rarity is set by hand.
std::shared_ptr<TreasureMap> GenerateMyFirstMap() {
  const auto map = GenerateTreasureMap(WreckNamed("Gem"), EasyDepth(), 0, false);
  map->Rarity = Uncommon;
  AddModsByName(*map, {"Lucky", "Heavy"});
  map->Compile();
  // After Compile, which sets charges of its own, and before genesis, which counts nodes from
  // them.
  map->TotalCharges = map->ChargesRemaining = 2;
  map->TargetDepth = RollTargetDepth();
  DoColumnOccupantGenesis(*map);
  return map;
}

// The six modifiers come after Compile and genesis, so they shape neither the name nor the column.
// The generated column is thrown away for a single gem node at the easy depth.
std::shared_ptr<TreasureMap> GenerateGoldenMap() {
  const AugmentedWreckTemplate& gem = WreckNamed("Gem");
  const int depth = EasyDepth();
  const auto map = GenerateModlessMap(gem, depth);
  map->TotalCharges = map->ChargesRemaining = 1;
  map->SpecialSprite = "Treasure_SpecialGoldenMap";
  AddModsByName(*map, {"Jurassic", "Mint", "Gem Hunter's", "Hatching", "Prospectors", "Feathertouch"});
  map->IsGoldenSpecial = true;

  const auto node = std::make_shared<ColumnOccupant>();
  node->InitExplicit(gem, depth, 0, 0, 2, true, false);
  node->IdealYSize = ThePlayer::Get()->GetOmniras() == 0 ? 300 : 220;
  node->Hint = GoldenHint;
  map->MapOccupants = {node};
  return map;
}

const AugmentedWreckTemplate* RollRelevantWreck(double lastCastDistance, bool properWreckOnly) {
  return WreckController::Get()->RollNodeIdentity(RoundToInt(lastCastDistance), properWreckOnly, true);
}

// Both ends of a wreck's range count as inside. One that runs from 100 to 200 is listed at 200,
// but at 250 only with allowOver. The pointers lead to the database's own entries.
std::vector<const AugmentedWreckTemplate*> GetWrecksForDepth(double depth, bool allowOver) {
  std::vector<const AugmentedWreckTemplate*> wrecks;
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks)
    if (wreck->BaseWreck->StartDepth <= depth && (allowOver || wreck->BaseWreck->EndDepth >= depth))
      wrecks.push_back(wreck);
  return wrecks;
}

// The required depth has to be exceeded: a modifier that requires 500 is still out at exactly 500.
// SpawnWeight weighs the roll among those left, and callers have to check for null.
const TreasureMapMod* RollValidModForMap(const TreasureMap& map, double lastCastDistance) {
  const auto& all = Database::Get()->TreasureMapModLookup;
  Log::Info("base valid mod count is " + PlainText(all.Size()) + " beginning roll for " + map.FriendlyName +
            " at LCD of " + PlainText(lastCastDistance));
  std::vector<std::pair<const TreasureMapMod*, int>> weights;
  for (const auto& [name, mod] : all)
    if (lastCastDistance > mod->DepthRequired) weights.emplace_back(mod, mod->SpawnWeight);
  Log::Info("filtered for depth now " + PlainText(weights.size()));

  std::erase_if(weights, [&](const auto& each) { return !Fits(*each.first, map); });
  const auto chart = RollChart<const TreasureMapMod*>::GenerateRollChart(weights);
  return chart.Entries().empty() ? nullptr : chart.Roll();
}

// The buffs must be in place before AddOccupants and stay until ConvertToSoughtWrecks has read its
// schedule. The list is kept because each one has to be withdrawn by itself, from the player and
// from the filter; one left behind would go on changing stats after the map is made.
void DoColumnOccupantGenesis(TreasureMap& map) {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const std::vector<Buff> buffs = GenesisBuffsOf(map);
  for (const Buff& buff : buffs) stats.RegisterBuff(buff);
  AddOccupants(map);
  HandOutDeferredTags(map);
  ConvertToSoughtWrecks(map);
  for (const Buff& buff : buffs) {
    ThePlayer::Get()->RemoveBuff(buff.BuffIdentifier);
    stats.NotifyBuffTimeExpired(buff);
  }
}

}  // namespace omnira::TreasureMapGenerator
