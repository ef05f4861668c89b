/*
 * Shows the first pips of a row and lights those already reached.
 */
#include "shell/dormant/SpriteRankTrack.h"

#include "engine/scene/SceneObject.h"

namespace omnira {

void SpriteRankTrack::SetAmount(int amount, int get) {
  // With amount 5 and get 2, pips 0 to 4 show and 0 and 1 are lit. The rank moves on only in the
  // last use, so both lines see the same one.
  for (int rank = 0; const Ref<Sprite>& pip : TrackRenderers) {
    pip->Object().SetActive(rank < amount);
    pip->SetPicture(rank++ < get ? LitSprite : "UpgradePipUnlit");
  }
}

}  // namespace omnira
