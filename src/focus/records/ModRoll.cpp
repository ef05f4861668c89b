/*
 * Draws one modifier value from the rules' random source, choosing between whole numbers and
 * tenths by looking at the bounds.
 */
#include "focus/records/ModRoll.h"

#include "engine/scene/Random.h"
#include "foundation/Helpers.h"
#include "foundation/Numbers.h"

namespace omnira {

float DoTheRoll(float minBound, float maxBound) {
  // The integer Range leaves out its upper end, hence the 1 added: bounds 2 and 4 give 2, 3 or 4.
  if (Helpers::AreTheseFloatsWholeNumbers({minBound, maxBound}))
    return static_cast<float>(Random::Rules().Range(RoundToInt(minBound), RoundToInt(maxBound) + 1));
  return static_cast<float>(RoundToPlaces(Random::Rules().Range(minBound, maxBound), 1));
}

}  // namespace omnira
