#pragma once

namespace omnira {

// What a purchase in the launcher shop raised.
enum class UpgradeCategory : int { Quality = 0, Mystery = 1, Flight = 2, Pull = 3, Custom = 4 };

}  // namespace omnira
