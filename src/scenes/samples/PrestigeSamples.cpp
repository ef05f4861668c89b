#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfPrestige() {
  return {};
}

}  // namespace omnira
