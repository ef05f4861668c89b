#pragma once

#include <algorithm>

namespace omnira {

// An earlier rating of a cast by its depth, from 1 to 7.
struct CastQualityCalcualtor {
  static int CalcualteQualityFor(int depth) {
    constexpr int NextFromMetres[] = {10, 60, 160, 340, 580, 1000};
    return 1 + int(std::ranges::count_if(NextFromMetres, [depth](int from) { return depth >= from; }));
  }
};

}  // namespace omnira
