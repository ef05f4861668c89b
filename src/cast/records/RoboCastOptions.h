#pragma once

#include "cast/launch/ClinkAccuracy.h"

namespace omnira {

// How a cast is let go by somebody who needn't aim.
struct RoboCastOptions {
  ClinkAccuracy AccuracyToClink = ClinkAccuracy::Excellent;
};

}  // namespace omnira
