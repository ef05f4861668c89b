#pragma once

namespace omnira {

// The three kinds of engineering points.
enum class SUFFlavour : int { Strange = 0, Unusual = 1, Future = 2 };

}  // namespace omnira
