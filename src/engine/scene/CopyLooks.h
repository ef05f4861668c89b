#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

// A new object that looks like the original and everything live below it: pictures, texts, places and
// particles, without behaviour or listeners.
SceneObject& CopyLooks(const SceneObject& original, SceneObject* parent);

}  // namespace engine
