/*
 * Joins the samples of all areas into one list and finds single ones by name.
 */
#include "scenes/samples/ScreenSamples.h"

#include <stdexcept>
#include <string>

namespace omnira::ScreenSamples {

std::vector<ScreenSample> All() {
  std::vector<ScreenSample> all;
  for (const auto& some :
       {OfShell(), OfColumns(), OfUpgrades(), OfMerchant(), OfPrestige(), OfPets(), OfTreehouse(),
        OfMissions(), OfFocus(), OfEvents(), OfService(), OfDormant(), OfDormantPets()})
    all.insert(all.end(), some.begin(), some.end());
  return all;
}

// Builds the full list on each call and returns a copy. If two samples share a name, the first one
// wins.
ScreenSample Named(std::string_view name) {
  for (const ScreenSample& sample : All())
    if (sample.Name == name) return sample;
  throw std::invalid_argument("no screen is called " + std::string(name));
}

}  // namespace omnira::ScreenSamples
