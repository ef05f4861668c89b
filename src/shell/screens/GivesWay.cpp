/*
 * Sets the alpha to 0 while the screens are live; the object itself stays active.
 */
#include "shell/screens/GivesWay.h"

#include "shell/screens/qzCanvasManager.h"

namespace omnira {

void GivesWay::Shape(DrawScope& scope) {
  if (qzCanvasManager::Get() && qzCanvasManager::Get()->IsLive()) scope.Alpha = 0;
}

}  // namespace omnira
