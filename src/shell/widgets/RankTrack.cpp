/*
 * Shows a pip for each rank there is and picks its picture by the ranks reached: with 5 and 2, the
 * first two of five are lit.
 */
#include "shell/widgets/RankTrack.h"

#include "engine/scene/SceneObject.h"

namespace omnira {

void RankTrack::SetAmount(int amount, int get) {
  for (int i = 0; i < int(TrackRenderers.size()); ++i) {
    TrackRenderers[i]->Object().SetActive(i < amount);
    TrackRenderers[i]->SetPicture(i < get ? "UpgradePipLit" : "UpgradePipUnlit");
  }
}

}  // namespace omnira
