#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "foundation/Prelude.h"

namespace omnira {

// Turns its object without end.
class SimpleConstantRotate final : public Component {
 public:
  float rotaterate = 20;  // degrees a second

  void OnStep() override { Object().SetLocalRotation(Object().LocalRotation() + rotaterate * Time::Delta()); }
};

}  // namespace omnira
