#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfMissions() {
  return {};
}

}  // namespace omnira
