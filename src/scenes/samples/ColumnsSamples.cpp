#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfColumns() {
  return {};
}

}  // namespace omnira
