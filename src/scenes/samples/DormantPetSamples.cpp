/*
 * Lists three screens, each with the name of a ready player and a lambda without captures that
 * opens it.
 */
#include "foundation/definitions/Database.h"
#include "missions/dormant/PulledMessageUI.h"
#include "pets/dormant/LoveProjectGui.h"
#include "pets/dormant/RoomConstructionUI.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {

std::vector<ScreenSample> ScreenSamples::OfDormantPets() {
  return {
      {"LoveProjectGui", "before-reset", [] { LoveProjectGui::Get()->DoIt(); }},
      {"RoomConstructionUI", "before-reset",
       [] {
         RoomConstructionUI::Get()->ShowYourselfYouCoward(&Bossman::Get()->Object());
         // The screen is first shown at the Bossman's object, and only then told which building
         // the player inspects.
         RoomConstructionUI::Get()->PlayerIsInspecting(*Database::Get()->GetBuildingByName("Home Totem"));
       }},
      {"PulledMessageUI", "late-game",
       [] { PulledMessageUI::Get()->ShowFreshMessage(*Database::Get()->PullableMessages.At(3), {}); }},
  };
}

}  // namespace omnira
