#pragma once

#include <string_view>

#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

// What the shared dialogs have in common. There is one of each, and it keeps its texts and callbacks until
// somebody replaces them: whoever shows one sets all that he relies on.
namespace omnira::Dialogs {

void Appear(Component& dialog);
// Closes the dialog unless its caller wants to do that himself, then answers him. He may ask the next
// question with the same dialog at once.
void Answer(Component& dialog, std::string_view sound, bool closes, Callback<> answer);

}  // namespace omnira::Dialogs
