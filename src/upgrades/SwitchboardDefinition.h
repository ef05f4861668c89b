#pragma once

#include <string>
#include <vector>

namespace omnira {

struct SwitchboardOption {
  std::string OptionDisplayName;
  std::string FilterTag;
  int FilterValue = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("OptionDisplayName", self.OptionDisplayName);
    visit("FilterTag", self.FilterTag);
    visit("FilterValue", self.FilterValue);
  }
};

// One choice that the player sets on the switchboard. The first option is the default.
struct SwitchboardDefinition {
  int SwitchboardID = 0;
  std::string MainHeader;
  std::vector<SwitchboardOption> MyOptions;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("SwitchboardID", self.SwitchboardID);
    visit("MainHeader", self.MainHeader);
    visit("MyOptions", self.MyOptions);
  }
};

}  // namespace omnira
