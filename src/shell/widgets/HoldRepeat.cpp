/*
 * Turns a held button into repeated beats by counting down frame time. The owner reports press and
 * release through Hold or HoldAnew and LetGo, and calls TakeBeat in between.
 */
#include "shell/widgets/HoldRepeat.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/widgets/qzReactiveButton.h"

namespace omnira {

void HoldRepeat::Hold() {
  isHeld_ = true;
  hasRepeated_ = false;
  untilRepeat_ = SlowestSeconds / speed_;
}

void HoldRepeat::HoldAnew(float speed) {
  speed_ = speed;
  interval_ = SlowestSeconds / speed;
  Hold();
}

void HoldRepeat::LetGo(qzReactiveButton& button) {
  isHeld_ = false;
  // A tap that never repeated keeps its click.
  if (std::exchange(hasRepeated_, false)) button.SwallowNextClick(0.1f);
}

bool HoldRepeat::TakeBeat(const SceneObject& place) {
  // Once the place stops letting presses through, the hold is over for good, even if it is
  // uncovered again.
  isHeld_ = isHeld_ && CanvasGroup::LetPress(place);
  if (!isHeld_) return false;
  untilRepeat_ -= Time::Delta();
  if (untilRepeat_ >= 0) return false;
  hasRepeated_ = true;
  untilRepeat_ = interval_;
  // At speed 1 the waits after the first beat are 0.2, 0.18 and 0.162 s, and so on down to 0.1.
  // Speed 2 halves both limits.
  interval_ = std::clamp(interval_ * 0.9f, FastestSeconds / speed_, SlowestSeconds / speed_);
  return true;
}

}  // namespace omnira
