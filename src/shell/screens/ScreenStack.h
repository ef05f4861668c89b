#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

// How screens come onto the stack of `qzCanvasManager` and leave it. A screen is given as any of its
// components.
namespace omnira::ScreenStack {

// With the usual appearance, in front of the screen that was live.
void Open(const Component& screen, std::string_view sound = "soft_whoosh06");
// It is off the stack at once, and inactive when it can't be seen any more.
void Close(const Component& screen);

bool IsOnTop(const Component& screen);

}  // namespace omnira::ScreenStack
