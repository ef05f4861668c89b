/*
 * Lists all research anew and hands it to the list view, which gets its cells through SetCell. The
 * order is settled here, so a purchase moves nothing until the next CompileData.
 */
#include "upgrades/dormant/ResearchSuperscrollController.h"

#include <algorithm>

#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void ResearchSuperscrollController::CompileData() {
  const auto& all = Database::Get()->ResearchTemplates;
  InfoList.clear();
  for (const auto& [id, research] : all) InfoList.push_back({.UpgradeID = id});
  std::ranges::stable_sort(InfoList, {}, [&](const SuperscrollResearchInfo& info) {
    const UpgradeTemplate& research = *all.At(info.UpgradeID);
    // False sorts before true: for sale is (false, false), locked is (false, true), and owned
    // pieces start with true.
    return std::pair(ThePlayer::Get()->OwnsResearchItem(research),
                     !ResearchItemDisplayPanel::IsUnlocked(research));
  });
  List->FillWith(this, &ResearchSuperscrollController::SetCell);
  List->Reload(GetItemCount());
  List->ScrollToTop();
}

}  // namespace omnira
