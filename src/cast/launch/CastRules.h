#pragma once

#include <memory>
#include <string>

namespace omnira {
class WreckColumn;
enum class ClinkAccuracy : int;
struct ColumnOccupant;
struct TreasureMap;
}  // namespace omnira

// What a cast is worth, takes and brings.
namespace omnira::CastRules {

// What an aim counts for in the end. A lucky one is upgraded.
struct Rating {
  ClinkAccuracy Accuracy;
  bool IsSuperUpgraded = false;
};
Rating RateCast(ClinkAccuracy aim);
// The bonuses of a perfect cast; from the third in a row on there is one more.
void RewardPerfect(int inARow);

// The map on top of the pile, if there is one: its bonuses act for this cast, and it loses a charge.
std::shared_ptr<TreasureMap> MaybeConsumeMap();
// A long cast finds the milestone deeper.
void RaiseMilestone(const WreckColumn& column, int distance);

// So far from a node a press still counts, in canvas units. In the first casts nearly everything does.
int CoyoteAmount();
// Whether a hook at that depth goes on with what it has caught there: only if there is something left to
// catch.
bool RollClutch(const std::string& wreckName, float depth);
// A heavy wreck holds more boxes, and the hook comes home slowly.
void BurdenHook();

float RetractSpeed(float depth);
// For a hook that turns back with its catch.
void EarnLaunchTickets();
void CountPull(const ColumnOccupant& node);

}  // namespace omnira::CastRules
