/*
 * Keeps flags as named root objects of the scene, so looking one up means searching the roots by
 * name. Only active ones count.
 */
#include "shell/start/Markers.h"

#include <string>

#include "engine/scene/Scenes.h"
#include "foundation/Prelude.h"

namespace omnira::Markers {
namespace {

SceneObject* Find(std::string_view marker) {
  for (const auto& root : Scenes::Roots())
    if (root->Name == marker && root->ActiveSelf()) return root.get();
  return nullptr;
}

}  // namespace

bool Exists(std::string_view marker) {
  return Find(marker);
}

void Set(std::string_view marker) {
  if (!Exists(marker)) SceneObject::Create(std::string(marker));
}

void SetForNextScene(std::string_view marker) {
  Set(marker);
  // Set has just made sure that there is one to find.
  Find(marker)->KeepAcrossLoads();
}

bool Take(std::string_view marker) {
  SceneObject* found = Find(marker);
  if (found) found->Destroy();
  // The pointer is merely compared with null here, since its object has already been told to go.
  return found;
}

}  // namespace omnira::Markers
