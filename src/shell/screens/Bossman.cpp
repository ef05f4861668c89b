/*
 * Makes a screen from its layout under the dormant canvas, adds what every screen needs, and
 * leaves it inactive.
 */
#include "shell/screens/Bossman.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "shell/screens/qzCanvasEffects.h"

namespace omnira {

SceneObject& Bossman::MakeScreen(const std::string& name) {
  SceneObject& screen = Layouts::Make(name, Screens->DormantCanvas.Get());
  // A group that the layout brings along is kept.
  if (!screen.Find<CanvasGroup>()) screen.Add<CanvasGroup>();
  screen.Add<qzCanvas>();
  screen.Add<qzCanvasEffects>();
  screen.SetActive(false);
  return screen;
}

}  // namespace omnira
