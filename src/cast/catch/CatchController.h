#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cast/catch/ActivePullable.h"
#include "cast/records/HintedCatch.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

struct ColumnOccupant;

// Shows what a cast brought home, box by box, until the last one is finished.
class CatchController final : public Manager<CatchController> {
 public:
  // In their order in the water. Finished ones stay until the last one is.
  std::vector<Ref<ActivePullable>> PullablesCaught;

  void ShowCatch(const std::vector<std::shared_ptr<HintedPullable>>& boxes,
                 const std::vector<std::shared_ptr<ColumnOccupant>>& hookedNodes = {});
  // What hung on the hook comes up as boxes.
  void BringHome(const std::vector<std::shared_ptr<ColumnOccupant>>& hookedNodes);
  // Shows the boxes of an earlier game again.
  void LoadToDormantCatch(const HintedCatch& pendingCatch);

  // A box has nothing more to give.
  void NotifyBoxComplete(ActivePullable& box, bool forceReseek);
  // A touch of one box may hit its neighbours too.
  void SweeperCheck(ActivePullable& box);
  void ForceFinishPendingPullables();
  // Where the camera would stand to have that place in the water at its right edge. Play never calls this.
  static Vec3 GetCameraPositionForXIndex(int furthestUnfinishedXIndex);

  // A moment after a cast, the bonuses that count in casts run down.
  void SlightlyDelayedBuffExpiry(bool checkReminder);
  // At once, if they still wait: the next cast begins.
  void FinishBuffExpiry();
  // Nothing of the cast is left to be gone on with.
  static void CloseCast();

 private:
  void MakeBoxes(const std::vector<std::shared_ptr<HintedPullable>>& boxes);
  std::vector<std::string> DescribeCatch(const std::vector<std::shared_ptr<ColumnOccupant>>& nodes) const;
  Routine ShowBanners(std::vector<std::string> texts);
  Routine DoCatchAppear();
  void RememberCatch();
  void GoHome();
  void ArrangeBoxes();
  Routine ExpireBuffs();

  RoutineHandle buffExpiry_;
};

}  // namespace omnira
