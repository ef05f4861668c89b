#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Prelude.h"

namespace omnira {

// Makes its object a screen, which can be put on the stack of `qzCanvasManager`.
class qzCanvas final : public Component {
 public:
  // Whether, and how much, it dims the world when it is the first one on the stack.
  bool UseDarkenBlocker = true;
  float DarkenerAlpha = 0.5f;
  // The buttons of the HUD stay in sight below it, since it may point at them.
  bool KeepsHud = false;

  // Its number in the season's calendar of hidden objects; 0 for a screen that hides none.
  int HiddenItemIndex = 0;

  // One of its widgets "SecretPosition", in turn; none if it has none.
  const Rectangle* GetPositionForHidden(int requested) const;

  // One that is just going lets the next press through to what it uncovers.
  void TakePresses() const;
  void LetPressesThrough() const;
  void OnActivated() override { TakePresses(); }

  // Asks the screen to close. It may refuse; one that isn't `ICloseable` always does.
  void MaybeEscapeClose() const;
};

}  // namespace omnira
