#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfEvents() {
  return {};
}

}  // namespace omnira
