#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfTreehouse() {
  return {};
}

}  // namespace omnira
