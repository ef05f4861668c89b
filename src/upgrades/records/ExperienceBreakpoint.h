#pragma once

#include <string>

namespace omnira {

// Launcher experience that is worth an announcement.
struct ExperienceBreakpoint {
  int BreakpointID = 0;
  int BreakpointRequiredNumber = 0;
  std::string TextToShow;  // blank: nothing is shown
  std::string SubtextToShow;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("BreakpointID", self.BreakpointID);
    visit("BreakpointRequiredNumber", self.BreakpointRequiredNumber);
    visit("TextToShow", self.TextToShow);
    visit("SubtextToShow", self.SubtextToShow);
  }
};

}  // namespace omnira
