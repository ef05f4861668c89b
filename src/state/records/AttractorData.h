#pragma once

#include <string>

namespace omnira {

// A finished project that is about to bring a pet to the island.
struct AttractorData {
  std::string name;  // of the project
  float time = 0;    // seconds

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("name", self.name);
    visit("time", self.time);
  }
};

}  // namespace omnira
