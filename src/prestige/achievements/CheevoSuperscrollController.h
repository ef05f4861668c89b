#pragma once

#include <span>
#include <vector>

#include "foundation/Prelude.h"
#include "prestige/achievements/CheevoDisplayPanel.h"
#include "prestige/achievements/Cheevos.h"

namespace omnira {

// A cell of the list of achievements: one of them, a heading, or nothing.
class SuperscrollCheevo final : public Component {
 public:
  void ConfigureCell(const SuperscrollCheevoInfo& info);

 private:
  Widget<CheevoDisplayPanel> viz{this, "Viz"};
  Widget<Label> AlternateText{this, "AlternateText"};
};

// The list of achievements.
class CheevoSuperscrollController final : public Component {
 public:
  // It stays where it is scrolled to. Those that were just claimed keep their place.
  void CompileData(std::span<const int> justClaimed);
  int GetItemCount() const { return int(infoList_.size()); }
  void SetCell(SuperscrollCheevo& cell, int index) { cell.ConfigureCell(infoList_[std::size_t(index)]); }

  void OnCreated() override;

 private:
  std::vector<SuperscrollCheevoInfo> infoList_;
};

}  // namespace omnira
