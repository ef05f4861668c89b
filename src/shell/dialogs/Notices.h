#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Prelude.h"

// What the short notices have in common.
namespace omnira::Notices {

// Swells up, stays for so many seconds and fades. After two seconds it is gone, whatever it still shows.
void ShowBriefly(Component& notice, float seconds, float fadeSeconds);

// Jumps aside as it grows, then rises and fades, and is gone afterwards.
void LeapOut(CanvasGroup& notice);

// "Free!" and the like, in the middle of a green flash.
void AnnounceLuck(std::string words, float flashAlpha = 1);

}  // namespace omnira::Notices
