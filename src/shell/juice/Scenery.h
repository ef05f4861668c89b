#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"
#include "foundation/WorldOrder.h"

namespace omnira {

// What stands in the world has no layout: it is put together from these. A place is in its parent's space.

// The order is one among the `WorldOrder`.
Sorting InWorld(int order);

SceneObject& AddPlace(SceneObject& parent, std::string name, Vec3 place = {});
// Its object is named after the picture.
Sprite& AddSprite(SceneObject& parent, const char* picture, Vec2 place, Sorting standing, float scale = 1);
// One white line with a border.
Caption& AddWords(SceneObject& parent, std::string words, Vec2 place, Sorting standing, float size);

}  // namespace omnira
