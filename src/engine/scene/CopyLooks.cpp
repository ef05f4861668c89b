/*
 * Builds the copy recursively from parent to child; nested assemblies only count, so created hooks
 * wait for the outermost to end.
 */
#include "engine/scene/CopyLooks.h"

#include "engine/scene/Assembly.h"

namespace engine {

SceneObject& CopyLooks(const SceneObject& original, SceneObject* parent) {
  const Assembly assembly;
  SceneObject& copy = SceneObject::Create(original.Name, parent);
  copy.TakeLooksOf(original);
  for (const auto& child : original.Children())
    if (child->IsAlive()) CopyLooks(*child, &copy);
  return copy;
}

}  // namespace engine
