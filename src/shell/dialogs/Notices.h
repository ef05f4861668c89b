#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

// What the short notices have in common.
namespace omnira::Notices {

// Swells up, stays for so many seconds and fades. After two seconds it is gone, whatever it still shows.
void ShowBriefly(Component& notice, float seconds, float fadeSeconds);

}  // namespace omnira::Notices
