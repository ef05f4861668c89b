#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

// How a lesson shows what to press next.
namespace omnira::Pointing {

// Until the next cast begins.
void PulseCastButton();
// A tap on the pet is all that gets through. False if it isn't on the island.
bool AtPet(std::string_view petName);

// A numbered arrow at the place until that string event. False where something is pointed at already.
bool AtStep(const SceneObject& place, std::string number, std::string_view until);

// From now on the level button opens the profile.
void UnlockProfile();
// The level button pulses, and the profile that it opens goes on as the marker says.
void AtProfile(std::string_view marker);
// The same, and nothing else can be pressed.
void LeadToProfile(std::string_view marker);
// For a lesson's last page: it leads to the profile, where the marker says how to go on.
Callback<> ProfileWorkflow(Referable* owner, const char* marker);
// The same for a player who may not have been there yet.
Callback<> UnlockingProfileWorkflow(Referable* owner, const char* marker);

}  // namespace omnira::Pointing
