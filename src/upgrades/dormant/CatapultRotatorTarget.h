#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class RotationSegmentIdentity : int { Power = 0, Luck = 1 };

// From an earlier way to aim: a segment that turns around the launcher, and grants a bonus to who stops the
// pointer inside it. The narrower, the more.
class CatapultRotatorTarget final : public Component {
 public:
  Ref<Sprite> AreaSprite;
  float RotationSpeed = 0;  // degrees a second
  float StartDegrees = 0, CurrentDegrees = 0;
  int RotationRange = 5;  // degrees to either side
  RotationSegmentIdentity Identity = RotationSegmentIdentity::Power;
  std::string BuffFilterName;
  float BuffFilterValue = 0;

  // The first three launches get the same ones every time.
  void RollYourself(int OrderHint);
  void ResetToDefinition();
  void LoadTo();
  // By one frame.
  void Progress();
  void SyncPosition();
  bool IsInRange(float harpoonTargetterDegrees) const;
  void GoInactive();

  void OnCreated() override;
};

}  // namespace omnira
