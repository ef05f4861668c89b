#pragma once

#include <vector>

#include "engine/ui/ListView.h"
#include "upgrades/dormant/SuperscrollResearch.h"

namespace omnira {

// Fills the research list: what is for sale, what is locked, then what is owned.
class ResearchSuperscrollController final : public Component {
 public:
  std::vector<SuperscrollResearchInfo> InfoList;

  // Anew, and from the top.
  void CompileData();
  int GetItemCount() const { return int(InfoList.size()); }
  void SetCell(SuperscrollResearch& cell, int index) { cell.ConfigureCell(InfoList.at(index)); }

 private:
  Widget<ListView> List{this, "ResearchList"};
};

}  // namespace omnira
