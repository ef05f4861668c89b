/*
 * Turns a wreck's lists of box names into weighted charts and rolls boxes from them. Compile looks
 * the names up in the database, so the boxes have to be there first, and the charts have to be
 * compiled before a roll can give anything. Rolls that heed the depth draw from the whole chart
 * and throw away what doesn't fit.
 */
#include "columns/records/AugmentedWreckTemplate.h"

#include <stdexcept>

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/store/OrderedMap.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

using BoxChart = RollChart<const AugmentedPullableTemplate*>;

// An unknown name throws and names the field at fault. The map is keyed by box, so a name listed
// twice gains no weight.
BoxChart ChartOf(const std::string& field, const std::vector<std::string>& boxNames) {
  OrderedMap<const AugmentedPullableTemplate*, int> weights;
  for (const std::string& name : boxNames) {
    const AugmentedPullableTemplate* box = Database::Get()->AugmentedPullables.Get(name);
    if (!box) throw std::invalid_argument(field + ": no box \"" + name + '"');
    weights.Set(box, box->BaseTemplate->SpawnWeight);
  }
  return BoxChart::GenerateRollChart(weights);
}

// A negative bound means no bound, and the bounds themselves are outside: with 10 and 50, a depth
// of 10 fails, 10.5 fits and 50 fails.
bool IsFoundAt(float depth, const PullableTemplate& box) {
  return (box.MinDepthForPullable < 0 || box.MinDepthForPullable < depth) &&
         (box.MaxDepthForPullable < 0 || depth < box.MaxDepthForPullable);
}

const AugmentedPullableTemplate* RollAtDepth(const BoxChart& chart, float depth) {
  if (chart.Entries().empty()) return nullptr;
  if (depth == -1) depth = LastingLauncherDistance();
  // Bounds the search when hardly any box fits the depth. After that the caller gets a box that
  // may not belong there.
  constexpr int MostTries = 501;
  for (int i = 0; i < MostTries; ++i)
    if (const AugmentedPullableTemplate* box = chart.Roll(); IsFoundAt(depth, *box->BaseTemplate)) return box;
  Log::Error("Tried for ages to make a good pullable an failed, just giving you whatever");
  return chart.Roll();
}

}  // namespace

void AugmentedWreckTemplate::Compile() {
  PrimaryOnlyPullables = ChartOf("PrimaryPullables", BaseWreck->PrimaryPullables);
  Pullables = ChartOf("AllPullables", BaseWreck->AllPullables);
}

const AugmentedPullableTemplate* AugmentedWreckTemplate::RollPrimaryPullable(float depth,
                                                                             bool ignoreDepthCheck) const {
  // This way doesn't pass through RollAtDepth, so it needs its own check for an empty chart.
  if (ignoreDepthCheck) return PrimaryOnlyPullables.Entries().empty() ? nullptr : PrimaryOnlyPullables.Roll();
  return RollAtDepth(PrimaryOnlyPullables, depth);
}

const AugmentedPullableTemplate* AugmentedWreckTemplate::RollPullable(float depth) const {
  return RollAtDepth(Pullables, depth);
}

double AugmentedWreckTemplate::GetGradeSReward() const {
  // Saves of version 3 get a flat 50, whatever the wreck says.
  return ThePlayer::Get()->data.SerializationVersion == 3 ? 50 : BaseWreck->GradeSReward;
}

}  // namespace omnira
