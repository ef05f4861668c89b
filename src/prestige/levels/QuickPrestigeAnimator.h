#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "prestige/levels/LevelComparison.h"
#include "prestige/levels/LevelUp.h"

namespace omnira {

// A level whose card the player owns from an earlier run comes without a fight. It is the player's at once;
// the show only tells of it, holds nobody up, and is made anew each time.
class QuickPrestigeAnimator final : public Component {
 public:
  static QuickPrestigeAnimator& Create();

  void ItsMorphinTime(int fromAL);

 private:
  Widget<Image> Darkener{this, "Darkener"};
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  Widget<LevelComparison> Comparison{this, "Comparison"};

  Routine ShowLevelUp(LevelUp step);
  void TakeOverDarkness();
  static void SetTheActualValues(LevelUp& step) { step.TakeQuickly(); }
  static void ShowBoosterGain(const LevelUp& step);
};

}  // namespace omnira
