#pragma once

#include <string>

namespace omnira {

// An area that a pet offers on the map of nodes.
struct TargetAreaTemplate {
  std::string FirstDiscrete, SecondDiscrete;  // biomes
  std::string AreaName;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("FirstDiscrete", self.FirstDiscrete);
    visit("SecondDiscrete", self.SecondDiscrete);
    visit("AreaName", self.AreaName);
  }
};

}  // namespace omnira
