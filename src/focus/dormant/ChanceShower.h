#pragma once

#include <deque>
#include <utility>
#include <vector>

#include "engine/routine/Routine.h"
#include "engine/ui/LayoutGroup.h"
#include "focus/dormant/ChanceShowerItem.h"

namespace omnira {

// The lottery of the map picker: a hook appears for each wreck that the depth counter passes, they flicker,
// and some are drawn.
class ChanceShower final : public Component {
 public:
  using Items = std::vector<Ref<ChanceShowerItem>>;

  // In the order in which they appeared.
  Items BrokepointedItems;
  // The numbers of those that will be drawn. Empty: chance decides.
  std::vector<int> ForcedFinalRolls;

  void InitBreakpoints();
  void DoReset();
  void UpdateForDepth(int depth);

  Routine DoRandomnessHint(int rolledSlots, float timeToCycle);
  // So many different ones, or all that there are.
  void RollRandomHookSet(int rolledSlots);
  void SetTickingHookAtIndex(int index, bool goodTick);
  // Those that are lit fly to the sink, the others fade.
  Items Select(Vec3 selectedSink);

 private:
  bool IsRolled(int index) const;
  void LightRolled();

  Widget<LayoutGroup> Layout{this, "ChanceShower"};
  std::deque<std::pair<int, const AugmentedWreckTemplate*>> breakpointQueue_;  // from which depth on
  std::vector<int> validRollIndexes_;
};

}  // namespace omnira
