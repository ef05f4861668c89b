#pragma once

#include "upgrades/records/SUFFlavour.h"

namespace omnira {

// How the rows of the engineering board name the kind of points that feeds them.
constexpr int TechIndexOf(SUFFlavour flavour) {
  constexpr int Indices[] = {1, 3, 2};
  return Indices[static_cast<int>(flavour)];
}

}  // namespace omnira
