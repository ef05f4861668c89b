#include "scenes/samples/ScreenSamples.h"
#include "upgrades/collection/CardCollectionGui.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfUpgrades() {
  return {
      {"CardCollectionGui", "cast-ten", JustShow<CardCollectionGui>},
  };
}

}  // namespace omnira
