#pragma once

namespace omnira {

// How much a pet likes a food or a toy.
enum class AffinityLevel : int { Unknown = 0, OK = 1, Good = 2, Great = 3, Perfect = 4 };

}  // namespace omnira
