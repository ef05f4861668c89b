#pragma once

namespace omnira {

// The value of a focus or map modifier: whole between whole bounds, both reachable, else with one decimal.
float DoTheRoll(float minBound, float maxBound);

}  // namespace omnira
