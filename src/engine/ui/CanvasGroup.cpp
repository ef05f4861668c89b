/*
 * Multiplies alpha down the tree and looks up it for a group that forbids a press.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/scene/SceneObject.h"

namespace engine {

bool CanvasGroup::LetPress(const SceneObject& widget) {
  for (const SceneObject* object = &widget; object; object = object->Parent()) {
    const auto* group = object->Find<CanvasGroup>();
    if (!group || !group->Enabled()) continue;
    if (!group->Interactable) return false;
    // Reached when this group allows the press, so a lock higher up no longer counts; disabled
    // groups were passed over before.
    if (group->IgnoresGroupsAbove) return true;
  }
  return true;
}

void CanvasGroup::Shape(DrawScope& scope) {
  scope.Alpha = IgnoresGroupsAbove ? alpha_ : scope.Alpha * alpha_;
  scope.CatchesRays = scope.CatchesRays && CatchesRays;
}

std::unique_ptr<Component> CanvasGroup::CopyOfLooks() const {
  return std::make_unique<CanvasGroup>(*this);
}

}  // namespace engine
