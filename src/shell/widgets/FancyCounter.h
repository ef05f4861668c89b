#pragma once

#include <functional>

#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class CounterDisplayType : int { Integer = 0, Time = 1, Distance = 2, Percent = 3 };

// A number that counts up or down to a new one while it swells and pulses with every step. Sits on a text.
class FancyCounter final : public Component {
 public:
  // The colour that belongs to a number.
  using ColorReader = std::function<Color(int)>;
  static constexpr float AutomaticTime = -1;  // the longer, the farther it counts

  CounterDisplayType displayType = CounterDisplayType::Integer;
  Ease ease = Ease::InSine;
  bool EnableScale = true;  // it swells and pulses

  int currentValue() const { return currentValue_; }  // never in play
  // At once, unless it counts already: then it counts on to there.
  void SetTo(int n);
  // At once in any case.
  void SetBase(int n);
  // Ends in the second reader's colour, or in the first one's.
  void BoostTo(int n, float overTime = AutomaticTime, ColorReader rolling = {}, ColorReader returning = {});

 private:
  Routine Boost(float overTime, ColorReader rolling, ColorReader returning);
  Label& mesh() const { return Object().Get<Label>(); }

  int currentValue_ = 0;
  int boostTarget_ = 0;
  RoutineHandle boost_;
};

}  // namespace omnira
