/*
 * Counts a button as pressable only while it is active, interactable and input isn't locked.
 */
#include "shell/screens/ICloseable.h"

#include "shell/input/qzInputModule.h"

namespace omnira {

bool ICloseable::CouldPress(const Button& button) {
  return button.Object().Active() && button.Interactable() && !qzInputModule::Get()->IsLocked();
}

}  // namespace omnira
