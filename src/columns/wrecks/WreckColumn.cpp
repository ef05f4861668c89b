/*
 * Keeps the list of nodes that a hook can meet and renews it for each cast. DoCastGenerations ages
 * what is there, then either lays out a fixed lesson or tops up the bands before and behind the
 * target and adds specials by counters kept in the player's stats. DoWreckpurge compares the new
 * range with the one stored by the last generation, so it has to run before DoCastGenerations
 * overwrites that. Nodes are shared: a sonar box can be in the column and in the player's data, a
 * map's node in the column and in the map, and removal has to reach each list.
 */
#include "columns/wrecks/WreckColumn.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <optional>
#include <string>
#include <utility>

#include "columns/meter/WaiterController.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Biomes.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

struct LessonNode {
  int Depth = 0;  // 0: none
  // 0 keeps what the random setup gave, and so it does for Lifetime; SizeLevel is applied even
  // when it is 0.
  float Height = 0;
  int SizeLevel = 0;
  int Lifetime = 0;
  const char* Wreck = nullptr;  // is shown
};

// What the column holds for one of the first casts, beside the milestone.
struct Lesson {
  // Has to match LifetimeCasts exactly: 9 and 10 have no entry, so those casts get the ordinary
  // generation.
  int CastsBefore;
  LessonNode Nodes[2] = {};
  int GoldShopDepth = 0;
  // Unset leaves the counter alone. A negative value puts it further below the more than 2 that
  // ShouldSpawnGoldShop asks for.
  std::optional<int> CastsSinceLastGoldShop = {};

  // Whatever comes first has to be within reach, or the player would make the same cast for ever.
  float ScaleFor(int reach) const {
    int first = GoldShopDepth;
    for (const LessonNode& node : Nodes)
      if (node.Depth > 0 && (first == 0 || node.Depth < first)) first = node.Depth;
    // One factor serves the whole lesson: with a reach of 100, a first node at 160 gives 90 / 160
    // = 0.5625, so 160 becomes 90 and 222 about 125.
    return first > reach ? 0.9f * float(reach) / float(first) : 1;
  }
};

constexpr Lesson Lessons[] = {
    {.CastsBefore = 0, .Nodes = {{.Depth = 120}}},
    {.CastsBefore = 1, .Nodes = {{.Depth = 150}}},
    {.CastsBefore = 2, .Nodes = {{.Depth = 160, .Height = 110}, {.Depth = 222, .Wreck = "Coin"}}},
    {.CastsBefore = 3, .GoldShopDepth = 160},
    {.CastsBefore = 4, .Nodes = {{.Depth = 250, .SizeLevel = 2, .Lifetime = 5}}},
    {.CastsBefore = 5, .Nodes = {{.Depth = 300, .SizeLevel = 2, .Lifetime = 5}}, .GoldShopDepth = 220},
    {.CastsBefore = 6,
     .Nodes = {{.Depth = 300, .SizeLevel = 2, .Lifetime = 5}},
     .CastsSinceLastGoldShop = -4},
    {.CastsBefore = 7, .GoldShopDepth = 280, .CastsSinceLastGoldShop = 0},
    {.CastsBefore = 8, .Nodes = {{.Depth = 200}}},
    {.CastsBefore = 11, .GoldShopDepth = 300, .CastsSinceLastGoldShop = 0},
};

// Until the first hundred casts are done, a shop comes at the latest after so many casts without one.
struct ShopPatience {
  int FromCasts, Casts;
};
// The first match wins, so the highest threshold has to stand first. At 45 casts the patience is
// 7, and the shop is overdue from the 8th; below 21 casts no entry matches and it never is.
constexpr ShopPatience ShopPatiences[] = {{60, 13}, {30, 7}, {21, 5}};

bool IsShopOverdue() {
  const ThePlayer& player = *ThePlayer::Get();
  const int casts = player.data.LifetimeCasts;
  if (casts >= 100 || player.GetSimpleStat(Counters::CastsThisOmnira) <= 6) return false;
  const auto patience = std::ranges::find_if(
      ShopPatiences, [casts](const ShopPatience& each) { return casts >= each.FromCasts; });
  return patience != std::end(ShopPatiences) &&
         casts - player.GetSimpleStat(Counters::LifetimeLastGoldShopOpenedAt) > patience->Casts;
}

// Counts the casts since the last one of a kind, or begins anew as one comes.
bool CountCasts(std::string_view counter, bool comesNow) {
  if (comesNow)
    ThePlayer::Get()->SetSimpleStat(counter, 0);
  else
    ThePlayer::Get()->IncrementSimpleMaximumStat(counter);
  return comesNow;
}

}  // namespace

void WreckColumn::OnStep() {
  for (const auto& node : LiveOccupants) node->DoFrameUpdate();
}

void WreckColumn::GenerateFromMap(std::shared_ptr<TreasureMap> map) {
  // Copies the list but shares the nodes, and has to happen before the move below empties `map`.
  LiveOccupants = map->MapOccupants;
  ParentMap = std::move(map);
}

void WreckColumn::DoWreckpurge(float targetMin) {
  WreckColumnProvider& columns = *WreckColumnProvider::Get();
  // -1 means that nothing has been generated yet. After a minimum of 100, a new one of 300 changes
  // nothing, while 301 purges.
  if (columns.LastMinGeneration == -1 || targetMin <= 3 * columns.LastMinGeneration) return;
  Log::Info("WrEcKpUrGE");
  columns.LastMinGeneration = targetMin;
  columns.MainWreckColumn->DecayExisting(true);
}

void WreckColumn::DecayExisting(bool isPurge) {
  // A purge takes 7 casts of life from ordinary nodes but still 1 from sonar boxes. Boxes that
  // wait in SonarBoxes without having joined the column don't age; one in both lists ages once,
  // being the same node, and leaves both.
  for (const auto& node : LiveOccupants) node->LifetimeRemaining -= isPurge && !node->fromWaiter ? 7 : 1;
  for (auto* nodes : {&LiveOccupants, &ThePlayer::Get()->data.SonarBoxes})
    std::erase_if(*nodes, [](const auto& node) { return node->LifetimeRemaining <= 0; });
}

// But for what took kilometres to come.
void WreckColumn::Clear() {
  // Milestones and stattacos go as well; UpdateMilestones and UpdateStattacos add them again when
  // they find them missing.
  std::erase_if(LiveOccupants, [](const auto& node) { return !node->fromWaiter; });
}

void WreckColumn::DoCastGenerations(int myTarget, float targetMin, float targetMax) {
  // Stored for other columns too, before the check below, so a cast on a map also moves the mark
  // that DoWreckpurge compares with.
  WreckColumnProvider::Get()->LastMinGeneration = targetMin;
  if (!IsMainColumn) return;
  DecayExisting(false);
  if (GenerateLesson(myTarget)) return;

  ThePlayer& player = *ThePlayer::Get();
  // After the first cast of an omnira, and until a shop has been visited, the column is emptied
  // each time for a shop at 70% of the reach: 140 m for a reach of 200. The bands are then filled
  // around it.
  if (player.GetSimpleStat(Counters::CastsThisOmnira) > 0 &&
      player.GetSimpleStat(Counters::ShopVisitsThisOmnira) == 0) {
    Clear();
    ReallyGenerateGoldShop(RoundToInt(0.7 * LauncherDistance()));
    // AddSpecial appends, so the last node is the new shop.
    LiveOccupants.back()->IdealYSize = 320;
  }
  if (IsShopOverdue()) {
    // Has to be reset here because the return skips GenerateSpecials, where CountCasts would do
    // it. The sonar and Jingles counters stand still for this cast.
    player.SetSimpleStat(Counters::CastsSinceLastGoldShop, 0);
    ReallyGenerateGoldShop();
    return;
  }
  FillBand(targetMin, float(myTarget), 3, 0.2f);
  FillBand(float(myTarget), targetMax, 2, 0.3f);
  GenerateSpecials();
}

bool WreckColumn::GenerateLesson(int myTarget) {
  if (LessonGates::KillTutorials()) return false;
  ThePlayer& player = *ThePlayer::Get();
  const auto lesson = std::ranges::find(Lessons, player.data.LifetimeCasts, &Lesson::CastsBefore);
  if (lesson == std::end(Lessons)) return false;

  Clear();
  const float scale = lesson->ScaleFor(myTarget);
  for (const LessonNode& plan : lesson->Nodes) {
    if (plan.Depth == 0) continue;
    auto& node = *LiveOccupants.emplace_back(std::make_shared<ColumnOccupant>());
    // The random setup comes first, since the lines below replace parts of what it rolled.
    node.InitToDepthBasedRandom(scale * float(plan.Depth));
    node.Neuter();
    node.SizeModifierLevel = plan.SizeLevel;
    if (plan.Height > 0) node.IdealYSize = plan.Height;
    if (plan.Lifetime > 0) node.LifetimeRemaining = plan.Lifetime;
    if (plan.Wreck) node.WreckName = plan.Wreck;
    // The pointer turns into a flag: a node without a fixed wreck keeps its identity hidden.
    node.ShouldShowIdentity = plan.Wreck;
  }
  if (lesson->GoldShopDepth > 0) ReallyGenerateGoldShop(RoundToInt(scale * float(lesson->GoldShopDepth)));
  if (lesson->CastsSinceLastGoldShop)
    player.SetSimpleStat(Counters::CastsSinceLastGoldShop, *lesson->CastsSinceLastGoldShop);
  return true;
}

void WreckColumn::FillBand(float from, float to, int nodes, float spacing) {
  constexpr int MostTries = 10;
  // The lower end is left out and the upper one counted, so a node exactly at the target belongs
  // to the first band and not to both.
  const auto there = int(std::ranges::count_if(LiveOccupants, [=](const auto& node) {
    return float(node->HomeDepth) > from && float(node->HomeDepth) <= to;
  }));
  // A band from 100 to 200 with a spacing of 0.2 keeps its new nodes 20 m from all others.
  const int clearance = RoundToInt(spacing * (to - from));
  // Each missing node gets ten tries. If none finds room it is given up, so a crowded band may
  // stay short of its number.
  for (int missing = nodes - there; missing > 0; --missing)
    for (int i = 0; i < MostTries; ++i) {
      // Rounded down first, so that the depth checked for room is the one the node is set up with.
      const float depth = std::floor(Random::Rules().Range(from, to));
      if (!IsFree(int(depth), clearance)) continue;
      LiveOccupants.emplace_back(std::make_shared<ColumnOccupant>())->InitToDepthBasedRandom(depth);
      break;
    }
}

std::shared_ptr<ColumnOccupant> WreckColumn::GenerateSimulatorOccupant() {
  auto node = std::make_shared<ColumnOccupant>();
  node->InitToDepthBasedRandom(LauncherDistance());
  return node;
}

void WreckColumn::GenerateSpecials() {
  // Each special joins the column before the next one looks for room, so they keep clear of one
  // another as well.
  if (CountCasts(Counters::CastsSinceLastSonar, WaiterController::Get()->ShouldSpawnSonar()))
    AddSpecial(&ColumnOccupant::InitToSonar, 0.6f, 0.8f);
  if (ThePlayer::Get()->ShouldSpawnRecharge()) AddSpecial(&ColumnOccupant::InitToRecharge, 0.5f, 0.8f);
  if (CountCasts(Counters::CastsSinceLastGoldShop, ShouldSpawnGoldShop())) ReallyGenerateGoldShop();
  if (CountCasts("CastsSinceLastJingles", ShouldSpawnJingles()))
    AddSpecial(&ColumnOccupant::InitToJingles, 0.7f, 0.95f);
}

bool WreckColumn::IsFree(int depth, int clearance) const {
  // A node exactly `clearance` away is far enough.
  return std::ranges::all_of(
      LiveOccupants, [=](const auto& node) { return std::abs(node->HomeDepth - depth) >= clearance; });
}

void WreckColumn::AddSpecial(void (ColumnOccupant::*init)(int depth), float from, float to) {
  constexpr int Clearance = 10;
  // With a reach of 200 a roll of 0.7 gives 140. If that is taken, 148 and then 156 are tried,
  // even beyond the range asked for. The + 1 keeps the search moving at small depths, where 5%
  // would round away.
  int depth = RoundToInt(Random::Rules().Range(from, to) * LauncherDistance());
  while (!IsFree(depth, Clearance)) depth = RoundToInt(depth * 1.05) + 1;
  const auto node = std::make_shared<ColumnOccupant>();
  (*node.*init)(depth);
  LiveOccupants.push_back(node);
}

void WreckColumn::ReallyGenerateGoldShop(int forcedDepth) {
  AddSpecial(&ColumnOccupant::InitToGoldShop, 0.75f, 0.9f);
  ColumnOccupant& shop = *LiveOccupants.back();
  // A forced depth replaces the one that was searched for, without looking for room again.
  if (forcedDepth > 0) shop.HomeDepth = forcedDepth;
  const ThePlayer& player = *ThePlayer::Get();
  const int catches = player.GetSimpleStat(Counters::CatchesSinceLastShopVisit);
  // Before the first omnira a shop that has long been missed is easier to hit: 7 catches add 140
  // to its height, 10 add 200.
  if (player.GetOmniras() == 0 && catches >= 7) shop.IdealYSize += 20 * float(catches);
}

bool WreckColumn::ShouldSpawnGoldShop() const {
  const ThePlayer& player = *ThePlayer::Get();
  if (LessonGates::ShouldForceEgg()) return false;
  // Has to come before the catches are looked at, or a shop would be added with every cast until
  // one is visited.
  if (std::ranges::any_of(LiveOccupants, [](const auto& node) {
        return node->SpecialIdentity == ColumnOccupantIdentity::GoldShop;
      })) {
    Log::Info("Not genning agold shop because one exists");
    return false;
  }
  // Enough catches bring the shop regardless of how many casts have passed. More than 6 is also
  // where ReallyGenerateGoldShop begins to enlarge it.
  if (player.GetOmniras() == 0 && player.GetSimpleStat(Counters::CatchesSinceLastShopVisit) > 6) return true;
  const bool knowsShops = player.data.LifetimeCasts > 10 || LessonGates::KillTutorials();
  return knowsShops && player.GetSimpleStat(Counters::CastsSinceLastGoldShop) > 2;
}

bool WreckColumn::ShouldSpawnJingles() const {
  const ThePlayer& player = *ThePlayer::Get();
  // The limit is rolled anew at each check, and just when the event and the number of casts allow
  // it, as && stops before that otherwise.
  return player.data.ActiveEvent == "JinglesTwentyOne" && player.data.LifetimeCasts >= 30 &&
         player.GetSimpleStat("CastsSinceLastJingles") > Random::Rules().Range(4, 6);
}

void WreckColumn::UpdateMilestones() {
  const int last = ThePlayer::Get()->GetSimpleStat(Counters::LifetimeLastMilestoneWreck);
  if (!IsMainColumn || last >= LastBiomeID) return;
  // With 0 or 1 as the last milestone the next is wreck 2, with 3 it is wreck 4. The check for
  // LastBiomeID above keeps the index from running past the last biome.
  const AugmentedWreckTemplate& wreck = Database::Get()->GetWreckByIndex(std::max(last, 1) + 1);
  if (std::ranges::any_of(LiveOccupants, [&](const auto& node) {
        return node->IsMilestone && node->WreckName == wreck.BaseWreck->WreckName;
      }))
    return;
  LiveOccupants.emplace_back(std::make_shared<ColumnOccupant>())->InitToMilestone(wreck);
}

void WreckColumn::UpdateStattacos() {
  if (!IsMainColumn) return;
  for (const StattacoDefinition* stattaco : ThePlayer::Get()->GetUnlockedButUnclaimedStattacos())
    if (std::ranges::none_of(LiveOccupants, [=](const auto& node) {
          return node->SyncedStattaco && node->SyncedStattaco->ID == stattaco->ID;
        }))
      LiveOccupants.emplace_back(std::make_shared<ColumnOccupant>())->InitToStattaco(*stattaco);
}

void WreckColumn::IdentifyAll() {
  for (const auto& node : LiveOccupants) node->ShouldShowIdentity = true;
}

std::shared_ptr<ColumnOccupant> WreckColumn::GetMilestoneOccupant() const {
  const auto milestone =
      std::ranges::find_if(LiveOccupants, [](const auto& node) { return node->IsMilestone; });
  return milestone == LiveOccupants.end() ? nullptr : *milestone;
}

std::shared_ptr<ColumnOccupant> WreckColumn::GenerateFromWaiter(const WaiterDefinition& waiter) {
  const auto node = std::make_shared<ColumnOccupant>();
  node->InitToWaiter(waiter, 0.9f * LauncherDistance());
  // The box is kept with the player's data at once but joins the column with Receive.
  ThePlayer::Get()->data.SonarBoxes.push_back(node);
  return node;
}

void WreckColumn::Receive(std::shared_ptr<ColumnOccupant> sonarBox, float depth) {
  // A depth at or beyond the reach is ignored, and the box keeps the one it has.
  if (depth < LauncherDistance()) sonarBox->HomeDepth = int(depth);
  LiveOccupants.push_back(std::move(sonarBox));
}

void WreckColumn::RemoveWreckFromColumn(const std::shared_ptr<ColumnOccupant>& node,
                                        TreasureMap* consumedMap) {
  // A node missing from the column is logged, yet the other lists are still cleared of it. If the
  // map kept it, GenerateFromMap would bring it back.
  if (std::erase(LiveOccupants, node) == 0)
    Log::Error("Asked to remove occupant: " + std::to_string(int(node->SpecialIdentity)) +
               "but its not there anyway");
  std::erase(ThePlayer::Get()->data.SonarBoxes, node);
  if (consumedMap) std::erase(consumedMap->MapOccupants, node);
}

}  // namespace omnira
