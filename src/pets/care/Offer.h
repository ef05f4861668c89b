#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

// A button can be pressed or not, and its words are white or grey with it.
inline void Offer(Button& button, Label& words, bool canBePressed) {
  if (button.Interactable() != canBePressed) button.SetInteractable(canBePressed);
  words.SetColor(canBePressed ? Color() : Color::Hex(0xD4D4D4));
}

}  // namespace omnira
