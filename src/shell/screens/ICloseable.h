#pragma once

#include "engine/ui/Button.h"
#include "foundation/Prelude.h"

namespace omnira {

// A screen that the back key closes.
class ICloseable {
 public:
  // Acts as a press on the screen's own close button, and only when that could be pressed.
  virtual void CloseRequest() = 0;

 protected:
  ~ICloseable() = default;
  static bool CouldPress(const Button& button);
};

}  // namespace omnira
