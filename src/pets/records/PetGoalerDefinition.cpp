/*
 * Turns a count of claimed goals into an income multiplier, by a table chosen by the player's
 * league or a linear formula beyond it.
 */
#include "pets/records/PetGoalerDefinition.h"

#include <array>

#include "foundation/Helpers.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr std::array GenesisGoalMultipliers{1, 2, 3, 5, 8, 12, 30, 60, 100, 180, 220, 370, 600, 1000};
constexpr std::array GoalMultipliers{1, 2, 3, 5, 8, 12, 20, 80, 360, 2000, 10000, 24000, 50000, 100000};

}  // namespace

double PetGoalerDefinition::GetMutiplierForGoalerIncrementsCompleted(int increments) {
  const bool isGenesis = ThePlayer::Get()->data.League == Helpers::FirstLeague;
  const auto& table = isGenesis ? GenesisGoalMultipliers : GoalMultipliers;
  if (increments >= 0 && increments < int(table.size())) return table[std::size_t(increments)];
  // The first count past the 14 entries gives 1500 in the first league and 168000 elsewhere.
  return isGenesis ? 500.0 * increments - 5500 : 12000.0 * increments;
}

}  // namespace omnira
