#pragma once

#include <string>

#include "engine/scene/Assembly.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutClass.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

// The root of all that lies on the main canvas. It makes each `Screen` when that is first asked for. What
// there are many of, like notices and bursts, makes itself on the `FlasherCanvas`.
class Bossman final : public Manager<Bossman> {
 public:
  Widget<qzCanvasManager> Screens{this, "Screens"};
  // Above everything else. Nothing on it can be pressed.
  Widget<SceneObject> FlasherCanvas{this, "FlasherCanvas"};
  Canvas& MainCanvas() const { return *Canvas::Above(Object()); }
  // The name of the picture that a figure of that rig is made of.
  static std::string GetPetPackage(const std::string& rigName) { return "Pet_" + rigName; }

  // A new screen that isn't shown yet. Any widget of the layouts will do.
  template <class T>
  T& GenerateUIFromTemplate() {
    const Assembly assembly;
    LayoutClass::Know<T>();
    SceneObject& screen = MakeScreen(LayoutClass::NameOf(typeid(T)));
    T* made = screen.Find<T>();
    return made ? *made : screen.Add<T>();
  }
  // By the name of its layout alone.
  SceneObject& MakeScreen(const std::string& name);
};

}  // namespace omnira
