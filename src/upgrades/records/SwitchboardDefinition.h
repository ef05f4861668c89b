#pragma once

#include <string>
#include <vector>

namespace omnira {

struct SwitchboardOption {
  std::string OptionDisplayName;
  std::string FilterTag;
  int FilterValue = 0;
};

// One choice that the player sets on the switchboard. The first option is the default.
struct SwitchboardDefinition {
  int SwitchboardID = 0;
  std::string MainHeader;
  std::vector<SwitchboardOption> MyOptions;
};

}  // namespace omnira
