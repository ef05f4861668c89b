#pragma once

#include "engine/scene/Manager.h"
#include "engine/world/View.h"

namespace engine {

// The eye that sees the world. It shows an upright frame, nine to sixteen, whole in every window, and as much
// of the world around it as there is room for.
class Camera final : public Manager<Camera>, public View {
 public:
  // Half the height of the frame, in world units.
  float Size() const { return size_; }
  void SetSize(float size) { size_ = size; }

  Affine Projection() const override;

 private:
  float size_ = 6.4f;
};

}  // namespace engine
