/*
 * Gives every wreck a curve of weight over depth and rolls the wreck of a node from the weights at
 * its depth. GenerateMasterChart has to run first: both queries read WreckCurves and find nothing
 * in it before that.
 */
#include "columns/records/WreckController.h"

#include "columns/records/WreckTemplate.h"
#include "foundation/Numbers.h"
#include "foundation/RollChart.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {

namespace {

constexpr int FirstSpecialWreck = 100;

// Each biome is at its thickest half way down.
Curve MakeCurve(const WreckTemplate& wreck) {
  const auto start = float(wreck.StartDepth), end = float(wreck.EndDepth);
  if (wreck.WreckID >= FirstSpecialWreck) return {{start, 0.1f}, {end, 0.1f}};
  // From 100 to 300 m the points are 12 at 100, 20 at 200 and 12 at 300.
  return {{start, 12}, {(start + end) / 2, 20}, {end, 12}};
}

}  // namespace

void WreckController::GenerateMasterChart() {
  WreckCurves.clear();
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks)
    WreckCurves.emplace_back(wreck, MakeCurve(*wreck->BaseWreck));
}

std::vector<const AugmentedWreckTemplate*> WreckController::GetWrecksForDepth(int depth) const {
  std::vector<const AugmentedWreckTemplate*> wrecks;
  for (const auto& [wreck, curve] : WreckCurves)
    if (wreck->BaseWreck->StartDepth <= depth) wrecks.push_back(wreck);
  return wrecks;
}

const AugmentedWreckTemplate* WreckController::RollNodeIdentity(int depth, bool properWreckOnly,
                                                                bool amplifyTerms) const {
  const int lastMilestone = ThePlayer::Get()->GetSimpleStat(Counters::LifetimeLastMilestoneWreck);
  std::vector<std::pair<const AugmentedWreckTemplate*, int>> weights;
  for (const auto& [wreck, curve] : WreckCurves) {
    const WreckTemplate& base = *wreck->BaseWreck;
    // EndDepth is not checked: a wreck stays in the draw below its end, with what its curve gives
    // there.
    if (base.StartDepth > depth) continue;
    if (properWreckOnly && (!base.IsProperWreck || base.IsPhantomWreck)) continue;
    // Home is exempt, so it can be rolled before any milestone has been passed.
    if (base.WreckID > lastMilestone && base.WreckName != "Home") continue;
    // Without the factor the 0.1 of a special wreck would round to 0. So it weighs 1 beside 120 to
    // 200, and squaring leaves it at 1 while those become 14400 to 40000.
    const int weight = RoundToInt(curve.At(float(depth)) * 10);
    weights.emplace_back(wreck, amplifyTerms ? weight * weight : weight);
  }
  return RollChart<const AugmentedWreckTemplate*>::GenerateRollChart(weights).Roll();
}

}  // namespace omnira
