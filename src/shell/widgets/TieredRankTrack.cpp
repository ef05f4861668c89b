/*
 * Splits a count into a tier and the pips lit within it, then colours the row by the tier. The
 * row's length divides the count, so it needs at least one pip unless the count is 0.
 */
#include "shell/widgets/TieredRankTrack.h"

#include "engine/scene/SceneObject.h"
#include "foundation/Colors.h"
#include "shell/widgets/Pips.h"

namespace omnira {

void TieredRankTrack::SetAmount(int totalPips, bool animate) {
  const int length = int(TrackFronts.size());
  const int lit = FigureOutPips(totalPips);
  // Taking one off first keeps a full row in its own tier: of 5 pips, a count of 5 is still tier
  // 0, and 6 begins tier 1.
  const int tier = lit ? (totalPips - 1) / length : 0;
  for (int i = 0; i < length; ++i) {
    Pips::Light(TrackFronts[i]->Object(), i < lit, animate);
    // The last one announces the next tier.
    TrackFronts[i]->SetColor(GetColorForTier(i == length - 1 ? tier + 1 : tier));
  }
  if (TierHinterAtFive) TierHinterAtFive->SetColor(GetColorForTier(tier + 1));
}

Color TieredRankTrack::GetColorForTier(int activeTier) {
  static const Color Tiers[] = {Color::Hex(0xFFD93B),
                                Helpers::GetColorForRarity(RarityClass::Uncommon),
                                Helpers::GetColorForRarity(RarityClass::Rare),
                                Helpers::GetColorForRarity(RarityClass::Epic),
                                Helpers::GetColorForRarity(RarityClass::Relic),
                                Color::Hex(0xE8412F),
                                Color()};
  constexpr auto Grey = Color::Hex(0x9A9A9A);
  // The seven colours go round, so tier 7 looks like tier 0. The remainder keeps the sign of the
  // tier: -1 stays -1 and turns grey instead of reading before the table.
  const int place = activeTier % int(std::size(Tiers));
  return place < 0 ? Grey : Tiers[place];
}

int TieredRankTrack::FigureOutPips(int absAmount) const {
  // Gives 1 up to the length for counts above 0, so a full row never shows as empty: with 5 pips,
  // 10 lights 5 and 11 lights 1.
  return absAmount == 0 ? 0 : (absAmount - 1) % int(TrackFronts.size()) + 1;
}

}  // namespace omnira
