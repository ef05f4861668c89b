#pragma once

namespace omnira {

// How hard a touch hits a box.
enum class CritTier : int { White = 0, Yellow = 1, Red = 2, Purple = 3 };

CritTier RollCritTier();
double ModifyDamageForCritTier(CritTier tier, double damage);

}  // namespace omnira
