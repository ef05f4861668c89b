#include "scenes/Sway.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace omnira {

void Sway::OnCreated() {
  rest_ = Object().LocalRotation();
}

// The breath of the wind itself comes and goes.
void Sway::OnStep() {
  const double rounds = Time::SinceSceneLoad() / seconds_ + phase_;
  const double breath = 0.75 + 0.25 * std::sin(rounds * 1.7);
  Object().SetLocalRotation(rest_ + degrees_ * float(breath * std::sin(rounds * 2 * Pi)));
}

}  // namespace omnira
