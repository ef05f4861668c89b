/*
 * Turns a level into a star picture and a number of visible stars.
 */
#include "upgrades/launcher/CastQualityIndicator.h"

#include "foundation/Texts.h"

namespace omnira {

void CastQualityIndicator::SetQuality(int quality) {
  constexpr int StarsOfRank = 5;
  // Quality 5 gives rank 1 with five stars, 6 gives rank 2 with one, and 0 or less gives none.
  const int rank = quality > 0 ? (quality - 1) / StarsOfRank + 1 : 0;
  const int stars = quality > 0 ? (quality - 1) % StarsOfRank + 1 : 0;
  for (int i = 0; i < int(Store.size()); ++i) {
    Store[i]->SetPicture("CastQualityStar-Rank" + PlainText(rank));
    Store[i]->Object().SetActive(i < stars);
  }
}

}  // namespace omnira
