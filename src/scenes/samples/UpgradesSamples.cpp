#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfUpgrades() {
  return {};
}

}  // namespace omnira
