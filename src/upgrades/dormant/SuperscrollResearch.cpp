/*
 * Fills one cell of the list by showing either the research panel or a line of words, never both.
 */
#include "upgrades/dormant/SuperscrollResearch.h"

#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/Database.h"
#include "shell/widgets/ListLines.h"

namespace omnira {

void SuperscrollResearch::ConfigureCell(const SuperscrollResearchInfo& info) {
  Log::Info("config");
  const bool isResearch = info.SpecialIdentity.empty();
  AlternateText->SetText(info.SpecialIdentity);
  AlternateText->Object().SetActive(ListLines::IsText(info.SpecialIdentity));
  Viz->Object().SetActive(isResearch);
  // Only research is looked up by UpgradeID; words and gaps leave the panel hidden and unsynced.
  if (isResearch) Viz->SyncTo(*Database::Get()->ResearchTemplates.At(info.UpgradeID));
}

}  // namespace omnira
