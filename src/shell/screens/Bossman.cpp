#include "shell/screens/Bossman.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "shell/screens/qzCanvasEffects.h"

namespace omnira {

SceneObject& Bossman::MakeScreen(const std::string& name) {
  SceneObject* parent = Screens->DormantCanvas.Get();
  SceneObject& screen = Layouts::Has(name) ? Layouts::Make(name, parent) : SceneObject::Create(name, parent);
  if (!screen.Find<CanvasGroup>()) screen.Add<CanvasGroup>();
  screen.Add<qzCanvas>();
  screen.Add<qzCanvasEffects>();
  screen.SetActive(false);
  return screen;
}

}  // namespace omnira
