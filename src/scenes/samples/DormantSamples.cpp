#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfDormant() {
  return {};
}

}  // namespace omnira
