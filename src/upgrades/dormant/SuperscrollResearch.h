#pragma once

#include <string>

#include "upgrades/dormant/ResearchItemDisplayPanel.h"

namespace omnira {

// An entry of the research list.
struct SuperscrollResearchInfo {
  std::string SpecialIdentity;  // empty for a piece of research, `Spacer` for a gap, else words to show
  int UpgradeID = 0;
};

// A cell of the research list.
class SuperscrollResearch final : public Component {
 public:
  void ConfigureCell(const SuperscrollResearchInfo& info);

 private:
  Widget<ResearchItemDisplayPanel> Viz{this, "ResearchItemDisplayPanel"};
  Widget<Label> AlternateText{this, "AlternateText"};
};

}  // namespace omnira
