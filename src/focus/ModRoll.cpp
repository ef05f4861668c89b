/*
 * Rolls a value between two bounds, whole if both are whole and otherwise rounded to one decimal
 * place.
 */
#include "focus/ModRoll.h"

#include <cmath>

#include "engine/scene/Random.h"
#include "foundation/Numbers.h"
#include "foundation/Prelude.h"

namespace omnira {

float RollModValue(float minBound, float maxBound) {
  // Bounds of 2 and 5 ask for Range(2, 6); 1.5 and 3 take the path below.
  if (std::trunc(minBound) == minBound && std::trunc(maxBound) == maxBound)
    return static_cast<float>(Random::Rules().Range(RoundToInt(minBound), RoundToInt(maxBound) + 1));
  return static_cast<float>(RoundToPlaces(Random::Rules().Range(minBound, maxBound), 1));
}

}  // namespace omnira
