/*
 * Sets up the nodes of a wreck column and works out where they bob. Ordinary nodes get a wreck, a
 * height and levels, and from the levels GenerateDerivedValues rolls the bobbing and the lifetime;
 * it must therefore run again when a level that counts has changed. Special nodes are replaced as
 * a whole and stand still. DoFrameUpdate refreshes the noise value that GetDepth turns into
 * metres, and several of the set-ups call a broader one first and then overwrite parts of it.
 */
#include "columns/records/ColumnOccupant.h"

#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WaiterDefinition.h"
#include "columns/records/WreckController.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

constexpr float NamedHeight = 60, SpecialHeight = 160, WaiterHeight = 240;

// Lower and upper bound by speed level.
struct Bobbing {
  Vec2 Magnitude, Speed;
};
// One row for each speed level from 0 to 2; GenerateDerivedValues clamps the level before it looks
// here.
constexpr Bobbing Bobbings[] = {{{20, 30}, {0.6f, 0.8f}}, {{40, 50}, {1, 1.2f}}, {{50, 60}, {1.5f, 1.7f}}};

float Roll(Vec2 bounds) {
  return Random::Rules().Range(bounds.X, bounds.Y);
}

// These are weights, not percentages. Unfiltered they add up to 1000, so levels 1 and 2 come in 4%
// and 1% of rolls. If a filter lifts 40 to 90, the sum is 1050 and level 1 has about 8.6%.
int RollLevel(FilterRequest chance) {
  const BattlefieldFilter& filter = *BattlefieldFilter::Get();
  return Helpers::QuickRatioChart<int>(
      {{950, 0}, {filter.SimpleFilter(chance, 40), 1}, {filter.SimpleFilter(chance, 10), 2}});
}

void RollLevels(ColumnOccupant& node) {
  node.SpeedLevel = RollLevel(FilterRequest::TroveContentsBuffChance);
  node.RarityModifierLevel = RollLevel(FilterRequest::TroveRarityBuffChance);
  node.SizeModifierLevel = RollLevel(FilterRequest::TroveSizeBuffChance);
  // Value and heaviness pass no filter, so their odds are fixed: 95, 4 and 1% for value, 98 and 2%
  // for heaviness, which has no level 2.
  node.ValueLevel = Helpers::QuickRatioChart<int>({{950, 0}, {40, 1}, {10, 2}});
  node.HeavyLevel = Helpers::QuickRatioChart<int>({{980, 0}, {20, 1}});
}

void GenerateDerivedValues(ColumnOccupant& node) {
  const Bobbing& bobbing = Bobbings[std::clamp(node.SpeedLevel, 0, 2)];
  node.PerlinSeed = float(Random::Rules().Range(1, 10'000));
  node.PerlinMagnitude = Roll(bobbing.Magnitude);
  node.PerlinSpeed = Roll(bobbing.Speed);
  // Good levels keep a node around for longer and speed shortens its stay. A roll of 3 with rarity
  // 2, size 1, value 0 and speed 2 gives 3 + 9 - 2 = 10 casts.
  node.LifetimeRemaining = Random::Rules().Range(2, 5) +
                           3 * (node.RarityModifierLevel + node.SizeModifierLevel + node.ValueLevel) -
                           node.SpeedLevel;
}

// Stays where it is and shows what it is.
ColumnOccupant Special(ColumnOccupantIdentity identity, int depth, int lifetime) {
  // Whatever isn't named here takes its default, so assigning the result wipes the old node. The
  // magnitude of 0 is what keeps it from bobbing.
  return {.HomeDepth = depth,
          .IdealYSize = SpecialHeight,
          .LifetimeRemaining = lifetime,
          .SpecialIdentity = identity,
          .ShouldShowIdentity = true};
}

// Fossil and hybrid boxes share a wreck, and so do gem boxes and bosses. The names are keys for
// GetWreckByName. A value outside the enum reaches the throw.
const char* WreckOf(WaiterType waiter) {
  switch (waiter) {
    case WaiterType::CoinBox:
      return "Coin";
    case WaiterType::FossilBox:
    case WaiterType::HybridBox:
      return "Fossil";
    case WaiterType::Rara:
      return "Rara";
    case WaiterType::GemBox:
    case WaiterType::Boss:
      return "Gem";
  }
  throw std::out_of_range("waiterDefMyType");
}

}  // namespace

float ColumnOccupant::GetDepth() const {
  const auto home = float(HomeDepth);
  // The swing grows with the home depth. At 800 m, with a noise value of 0.25 and a magnitude of
  // 40, it is 800 / 400 * 10 = 20 m, so the node is at 820 plus its ascent.
  return LifecycleAscent + home + home / 400 * (CurrentPerlinValue * PerlinMagnitude);
}

void ColumnOccupant::DoFrameUpdate() {
  // A frozen node keeps its last noise value, so it stops where it is and doesn't jump back home.
  if (PerlinFreeze) return;
  // Taking off a half lets the node swing both ways around its home. The seed shifts the place in
  // the noise, so that nodes don't move in step.
  CurrentPerlinValue = Random::Noise(0, PerlinSeed + float(Time::SinceSceneLoad()) * PerlinSpeed) - 0.5f;
}

const WreckTemplate* ColumnOccupant::GetWreckTemplate() const {
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(WreckName);
  return wreck ? wreck->BaseWreck : nullptr;
}

void ColumnOccupant::InitToDepthBasedRandom(float depth) {
  const int wholeDepth = RoundToInt(std::floor(depth));
  InitWreckAndDepthOnly(*WreckController::Get()->RollNodeIdentity(wholeDepth, false, false), wholeDepth);
  ShouldShowIdentity = Helpers::Happens(30);
  // The filter can only raise the level: a rolled 0 with a floor of 1 becomes 1. As that adds 3
  // casts of lifetime, the derived values are rolled again below.
  RarityModifierLevel = std::max(
      RarityModifierLevel, BattlefieldFilter::Get()->SimpleFilter(FilterRequest::OccupantRarityFloor, 0));
  GenerateDerivedValues(*this);
}

// Also rolls the height, the levels and all that follows from them. The identity is shown unless
// the caller changes that afterwards.
void ColumnOccupant::InitWreckAndDepthOnly(const AugmentedWreckTemplate& wreck, int depth) {
  HomeDepth = depth;
  WreckName = wreck.BaseWreck->WreckName;
  ShouldShowIdentity = true;
  IdealYSize = float(Random::Rules().Range(40, 60));
  RollLevels(*this);
  GenerateDerivedValues(*this);
}

// Value and heavy levels aren't touched, so they stay at 0 on a new node.
void ColumnOccupant::InitExplicit(const AugmentedWreckTemplate& wreck, int depth, int perlinLevel,
                                  int rarityLevel, int sizeLevel, bool showIdentity, bool isMilestone) {
  HomeDepth = depth;
  WreckName = wreck.BaseWreck->WreckName;
  ShouldShowIdentity = showIdentity;
  IdealYSize = NamedHeight;
  IsMilestone = isMilestone;
  SpeedLevel = perlinLevel;
  RarityModifierLevel = rarityLevel;
  SizeModifierLevel = sizeLevel;
  GenerateDerivedValues(*this);
}

// Starts at the milestone's depth and has the wreck's own start depth as the target of its ascent.
// No derived values are rolled, so a new node doesn't bob.
void ColumnOccupant::InitToMilestone(const AugmentedWreckTemplate& wreck) {
  HomeDepth = RoundToInt(wreck.BaseWreck->MilestoneStartDepth);
  AscentTarget = wreck.BaseWreck->StartDepth;
  WreckName = wreck.BaseWreck->WreckName;
  ShouldShowIdentity = IsMilestone = true;
  IdealYSize = NamedHeight;
  LifetimeRemaining = 1;
}

void ColumnOccupant::InitToWaiter(const WaiterDefinition& waiter, float depth) {
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(WreckOf(waiter.MyType));
  const bool isBoss = waiter.MyType == WaiterType::Boss;
  // Comes first because it sets a height and a lifetime of its own, which the waiter's fixed
  // values replace below. A boss keeps its identity hidden and its levels at 0, and gives a hint
  // instead.
  InitExplicit(*wreck, RoundToInt(std::floor(depth)), 0, 0, 0, !isBoss, false);
  if (isBoss)
    Hint = "Boss";
  else
    RollLevels(*this);
  fromWaiter = true;
  IdealYSize = WaiterHeight;
  LifetimeRemaining = 4;
}

void ColumnOccupant::InitToJingles(int depth) {
  // Rolls a full random node and then swaps the wreck, so levels and bobbing stay random while
  // height and lifetime are fixed.
  InitToDepthBasedRandom(float(depth));
  WreckName = "Jingles";
  ShouldShowIdentity = true;
  IdealYSize = NamedHeight;
  LifetimeRemaining = 3;
}

void ColumnOccupant::InitToSonar(int depth) {
  *this = Special(ColumnOccupantIdentity::Sonar, depth, 1);
}

void ColumnOccupant::InitToRecharge(int depth) {
  *this = Special(ColumnOccupantIdentity::Recharge, depth, 1);
}

void ColumnOccupant::InitToGoldShop(int depth) {
  *this = Special(ColumnOccupantIdentity::GoldShop, depth, 2);
}

void ColumnOccupant::InitToStattaco(const StattacoDefinition& stattaco) {
  *this = Special(ColumnOccupantIdentity::Stattaco, RoundToInt(std::floor(stattaco.Depth)), 1);
  // Has to follow the assignment above, which would reset both fields.
  IdealYSize = 4;
  SyncedStattaco = stattaco;
}

// Wreck and depth stay. Bobbing is rolled anew from the slowest row, and the lifetime without any
// bonus.
void ColumnOccupant::Neuter() {
  ShouldShowIdentity = false;
  SpeedLevel = RarityModifierLevel = SizeModifierLevel = ValueLevel = HeavyLevel = 0;
  GenerateDerivedValues(*this);
}

}  // namespace omnira
