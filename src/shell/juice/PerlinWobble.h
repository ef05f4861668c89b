#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets its object drift about the place where it first was, half the magnitude to each side.
class PerlinWobble final : public Component {
 public:
  float perlinMagnitude = 1;
  float perlinMagMulti = 1;  // for whoever wants it wilder for a while
  float perlinTime = 0.25f;  // how fast
  float xPostMod = 1, yPostMod = 1;
  Vec3 Offset, DioramaOffset;  // both move the place that it drifts about

  void OnFirstRun() override;
  void OnStep() override;

 private:
  Vec3 home_;
  float seed_ = 0;
};

}  // namespace omnira
