/*
 * Shows as many backs as the track is long and lights the fronts through `Pips::Light`, which lets
 * a newly lit one jump.
 */
#include "shell/widgets/NeoRanktrack.h"

#include "engine/scene/SceneObject.h"
#include "shell/widgets/Pips.h"

namespace omnira {

void NeoRanktrack::SetAmount(int pipsLit, int totalPipsInTrack, bool animate) {
  for (int i = 0; i < int(TrackBacks.size()); ++i) TrackBacks[i]->SetActive(i < totalPipsInTrack);
  // The track's length doesn't limit this: 5 lit of 3 shows five fronts, if there are that many,
  // over three backs.
  for (int i = 0; i < int(TrackFronts.size()); ++i)
    Pips::Light(TrackFronts[i]->Object(), i < pipsLit, animate);
}

void NeoRanktrack::SetColors(Color color) {
  for (const auto& front : TrackFronts) front->SetColor(color);
}

}  // namespace omnira
