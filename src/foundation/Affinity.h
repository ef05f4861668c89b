#pragma once

#include <string_view>

#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "pets/records/AffinityLevel.h"

// How much a pet likes a food, a toy or a place.
namespace omnira::Helpers {

// What the liking makes of the love a pet gives.
float GetMultiplierForAffinityLevel(AffinityLevel petCurrentLoveLevel);
// 1 for an item that isn't in the list.
float GetMultiplierForAffinityLevel(const OrderedMap<std::string, AffinityLevel>& levels,
                                    std::string_view itemName);

// The name of the level in its colour.
std::string_view GetDecoratedLoveLevel(AffinityLevel level);

}  // namespace omnira::Helpers
