#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfFocus() {
  return {};
}

}  // namespace omnira
