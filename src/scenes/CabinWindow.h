#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// A window of the plane to Omnira Island: the sky, and the airfield by the sea that falls behind at the
// takeoff.
class CabinWindow final : public Component {
 public:
  void OnCreated() override;

 private:
  void LeaveAirfield();

  Ref<SceneObject> outside_;
};

}  // namespace omnira
