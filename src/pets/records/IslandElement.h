#pragma once

namespace omnira {

// The parts of the island, bought in this order.
enum class IslandElement : int { Island = 0, Treehouse = 1, Loft = 2, Annexe = 3, Parapet = 4 };

}  // namespace omnira
