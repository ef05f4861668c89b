#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfMerchant() {
  return {};
}

}  // namespace omnira
