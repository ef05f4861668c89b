#pragma once

#include "engine/world/Drawable.h"

namespace engine {

// Cuts off all that lies outside its rectangle, for the eye and for the finger.
class Mask final : public Drawable {
 public:
  void Shape(DrawScope& scope) override;
  std::unique_ptr<Component> CopyOfLooks() const override { return std::make_unique<Mask>(); }
};

}  // namespace engine
