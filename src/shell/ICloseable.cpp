/*
 * Lets a close request obey the same limits as a press of the button.
 */
#include "shell/ICloseable.h"

#include "shell/qzInputModule.h"

namespace omnira {

bool ICloseable::CouldPress(const Button& button) {
  return button.Object().Active() && button.Interactable() && !qzInputModule::Get()->IsLocked();
}

}  // namespace omnira
