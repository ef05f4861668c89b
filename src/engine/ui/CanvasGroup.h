#pragma once

#include "engine/world/Drawable.h"

namespace engine {

// Fades all below its object as one, and says whether it can be pressed.
class CanvasGroup final : public Drawable {
 public:
  bool Interactable = true;
  // Without, presses go through to what is behind.
  bool CatchesRays = true;
  // Neither fades nor locks with the groups above.
  bool IgnoresGroupsAbove = false;

  float Alpha() const { return alpha_; }
  void SetAlpha(float alpha) { alpha_ = alpha; }

  // What the groups on and above the widget say together.
  static bool LetPress(const SceneObject& widget);

  void Shape(DrawScope& scope) override;
  std::unique_ptr<Component> CopyOfLooks() const override;

 private:
  float alpha_ = 1;
};

}  // namespace engine
