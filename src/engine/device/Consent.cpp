/*
 * Sets a toggle by its id and raises the event only if its state really changes.
 */
#include "engine/device/Consent.h"

namespace engine {

void Consent::Toggle(std::string_view id, bool on) {
  for (ConsentToggle& toggle : Toggles) {
    if (toggle.Id != id || toggle.On == on) continue;
    // Set before the event, so that listeners already find the new state.
    toggle.On = on;
    ToggleChanged(toggle.Id, on);
    return;
  }
}

}  // namespace engine
