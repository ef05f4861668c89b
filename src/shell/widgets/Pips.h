#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

// What the rows of pips have in common.
namespace omnira::Pips {

// One that lights up may jump out at the player.
void Light(SceneObject& pip, bool isLit, bool animate);

}  // namespace omnira::Pips
