#pragma once

#include "cast/records/ClinkAccuracy.h"

namespace omnira {

// How a cast is let go by somebody who needn't aim.
struct RoboCastOptions {
  ClinkAccuracy AccuracyToClink = ClinkAccuracy::Excellent;
};

}  // namespace omnira
