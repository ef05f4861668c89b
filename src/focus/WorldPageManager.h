#pragma once

#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Manager.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActivePullable;

// Where the camera stands to show one part of the home view.
struct WorldPage {
  Vec3 pos{0, 1.8f, Constants::CameraZ};
  float ZoomLevelRequired = Helpers::HomeOrthoSize;
  std::vector<Ref<ActivePullable>> Contents;  // the boxes that it shows
  bool IsMechanicPage = false;                // of a league
};

// The pages of the home view: idol, island and caught boxes, side by side.
class WorldPageManager final : public Manager<WorldPageManager> {
 public:
  std::vector<WorldPage> LivePages{WorldPage{}};

  // Makes the pages anew for these boxes, and goes to the last one if asked.
  void Repage(const std::vector<Ref<ActivePullable>>& boxes, bool seekToHead,
              ActivePullable* departing = nullptr);
  // One box is finished: its page goes if nothing else is on it.
  void PeriRepage(ActivePullable& departing, bool forceReseek);
  void PageDimensionsNeedChangingForPullable(ActivePullable& box);

  // While a finger swipes and when it lets go: how far it came, in halves of the window, negative to the
  // left.
  void DragsOccuring(float scaledChange);
  void CompleteDrag(float scaledChange);

  bool AmIVisible(const ActivePullable& box) const;
  void SeekToIdol();
};

}  // namespace omnira
