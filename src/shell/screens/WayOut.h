#pragma once

#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// A screen that may have something for the player to do before it lets go.
class IKeepsPlayerIn {
 public:
  virtual bool KeepsPlayerIn() const = 0;

 protected:
  ~IKeepsPlayerIn() = default;
};

// The button that leaves a screen. It pales while that keeps the player in, or a lesson has them watch or
// press another button. What is left to do answers a press.
class WayOut final : public Drawable {
 public:
  bool IsBarred() const;

  void Shape(DrawScope& scope) override;
};

}  // namespace omnira
