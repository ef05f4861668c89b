/*
 * Picks a fragment collection that is not yet in progress, and a bottle message that is due. Both
 * answer null when nothing qualifies, so callers must check.
 */
#include "cast/catch/CatchCalculator.h"
#include "columns/dormant/EventTicker.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/definitions/Database.h"
#include "missions/records/PulledMessageTemplate.h"
#include "state/player/ThePlayer.h"

namespace omnira {

const FragmentCollectionTemplate* CatchCalculator::GetUnstartedFragmentCollection() {
  auto unstarted =
      Database::Get()->GetFragmentsForIslandLevel(ThePlayer::Get()->data.CurrentAdvancementLevel);
  // The list is a local copy, so striking out entries leaves the database as it is.
  std::erase_if(unstarted, [](const auto* each) {
    return EventTicker::Get()->IsThisFragmentCollectionInProgress(*each);
  });
  if (!unstarted.empty()) return GetRandom(unstarted);
  Log::Info("No valid unstarted fragment collections....");
  return nullptr;
}

const PulledMessageTemplate* CatchCalculator::GetScheduledBottle(double currentDepth) {
  const ThePlayer& player = *ThePlayer::Get();
  for (const auto& [id, message] : Database::Get()->PullableMessages) {
    // Both limits are inclusive: a message asking for depth 100 and 20 casts is due at exactly
    // these. The first unviewed one in map order wins.
    const bool isDue = message->MessageDepthRequirement <= currentDepth &&
                       message->MessageTotalPullsRequirement <= player.data.LifetimeCasts;
    if (isDue && !player.HasViewedMessage(id)) return message;
  }
  return nullptr;
}

}  // namespace omnira
