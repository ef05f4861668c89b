#pragma once

#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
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
};

// The pages of the home view, side by side: what the league adds, the island, then the caught boxes, up to
// three on a page. Neighbouring pages may share a box.
class WorldPageManager final : public Manager<WorldPageManager> {
 public:
  std::vector<WorldPage> LivePages{WorldPage{}};
  int currentlyviewingpage = 0;

  const WorldPage& ViewedPage() const { return LivePages[currentlyviewingpage]; }

  // Makes all pages anew for the boxes that aren't finished, and goes to the last one.
  void Repage(const std::vector<Ref<ActivePullable>>& boxes);
  // One box is finished: pages with nothing else on them go, and the player stays where something is left.
  void PeriRepage(ActivePullable& departing, bool forceReseek);
  // An open box may ask for more room on its page. The camera itself stays.
  void PageDimensionsNeedChangingForPullable(const ActivePullable& box);

  // While a finger swipes and when it lets go: how far it came, in halves of the window, negative to the
  // left.
  void DragsOccuring(float scaledChange);
  void CompleteDrag(float scaledChange);

  bool AmIVisible(const ActivePullable& box) const;
  void SeekToIdol();
  void SeekToIsland();
  bool IsAtIdol() const { return currentlyviewingpage < GetIslandPageIndex(); }
  bool IsAtIsland() const { return currentlyviewingpage == GetIslandPageIndex(); }

  void OnStep() override;

 private:
  void AddBoxPages(const std::vector<Ref<ActivePullable>>& boxes);
  int GetIslandPageIndex() const;
  bool CanMoveWorldRight() const { return currentlyviewingpage + 1 < int(LivePages.size()); }
  bool CanMoveWorldLeft() const { return currentlyviewingpage > 0; }
  void Seek(float seconds);
  void StepBy(int pages);
  void LeadBackToBoxes(int pageBefore);
  void UpdatePageDisplay();

  Widgets<Image> PagePips{this, "PagePip"};
};

}  // namespace omnira
