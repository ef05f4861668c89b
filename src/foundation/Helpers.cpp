/*
 * Counts owned entries with "Hydra" in their name; an entry that is listed but not owned adds
 * nothing.
 */
#include "foundation/Helpers.h"

#include "foundation/Texts.h"
#include "state/records/PlayerData.h"

namespace omnira::Helpers {

int CalculateOmniraTier(const PlayerData& data) {
  int tier = 0;
  for (const auto& [cardName, isOwned] : data.OmniraUpgradeStatus)
    if (isOwned && Contains(cardName, "Hydra")) ++tier;
  return tier;
}

}  // namespace omnira::Helpers
