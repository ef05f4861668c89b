#pragma once

#include <string>
#include <vector>

#include "engine/play/StandIn.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "foundation/Prelude.h"

namespace omnira {

// What a designer would mind about the widgets that are shown at and below this one, a line each: texts that
// leave their box or their panel, get too small, show a tag or lie under something, buttons that are too
// small for a finger or only look ready, pictures that are missing. A text that is just moving or fading only
// has to fit its box.
std::vector<std::string> FindBlemishes(const SceneObject& widget);

// The same about what is afloat now: words that leave the window, or lie over others or over a button.
std::vector<std::string> FindStrayFloats();

std::vector<Ref<Button>> PressableButtons(const SceneObject& widget);

// One try to get rid of a screen, if there is one, with the finger: on what a lesson points at, on its close
// button, or else on the next of its buttons that can be reached. `turn` counts the tries.
void TryToLeave(StandIn& player, const SceneObject* screen, int turn);
// The same for one who doesn't know what a lesson wants.
void TryWayOut(StandIn& player, const SceneObject& screen, int turn);

}  // namespace omnira
