#pragma once

#include <string_view>
#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

// A screen opened as the game would open it, with something to show: for pictures, benchmarks and the test
// that goes over all screens. Every screen has one at least.
struct ScreenSample {
  // The screen's class; "RaraGui:egg" is another face of it.
  std::string_view Name;
  // The first of the `ReadyStates` in which a player can see it.
  std::string_view From;
  // In the main scene.
  void (*Open)();
};

// For a screen that needs to know nothing.
template <class T>
void JustShow() {
  T::Get()->ShowYourselfYouCoward();
}

namespace ScreenSamples {

std::vector<ScreenSample> All();
// Throws if there is none of that name.
ScreenSample Named(std::string_view name);

std::vector<ScreenSample> OfShell(), OfColumns(), OfUpgrades(), OfMerchant(), OfPrestige(), OfPets(),
    OfTreehouse(), OfMissions(), OfFocus(), OfEvents(), OfService(), OfDormant(), OfDormantPets();

}  // namespace ScreenSamples
}  // namespace omnira
