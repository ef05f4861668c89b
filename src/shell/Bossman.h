#pragma once

#include <string>

#include "engine/scene/Assembly.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutClass.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/qzCanvasManager.h"

namespace omnira {

// A screen that there is once. It is made from its layout when somebody asks for it the first time.
template <class T>
class Screen {
 public:
  T* operator->() const { return &**this; }
  T& operator*() const;

 private:
  mutable Ref<T> made_;
};

// The root of all that lies on the main canvas, and the way to every screen:
//
//   Bossman::Get()->SupportGui_->ShowYourselfYouCoward();
//
// Whoever calls a screen includes its header; a new one needs one line here. What there are many of, like
// notices and bursts, makes itself on the `FlasherCanvas`.
class Bossman final : public Manager<Bossman> {
 public:
  Screen<class MessageBox> GenericMessageBox;
  Screen<class YesNoBox> GenericYesNo;
  Screen<class SingleOptionBox> SingleOptionBox_;
  Screen<class TutorialUI> TutorialUI_;
  Screen<class AwayGui> AwayGui_;
  Screen<class SupportGui> SupportGui_;
  Screen<class AsyncOverlay> TheAsyncOverlay;

  Widget<qzCanvasManager> Screens{this, "Screens"};
  // Above everything else. Nothing on it can be pressed.
  Widget<SceneObject> FlasherCanvas{this, "FlasherCanvas"};
  Canvas& MainCanvas() const { return *Canvas::Above(Object()); }

  // A new screen that isn't shown yet. Any widget of the layouts will do.
  template <class T>
  T& GenerateUIFromTemplate() {
    const Assembly assembly;
    LayoutClass::Know<T>();
    SceneObject& screen = MakeScreen(LayoutClass::NameOf(typeid(T)));
    T* made = screen.Find<T>();
    return made ? *made : screen.Add<T>();
  }
  // By its name alone. Without a layout it is empty: what it should show isn't built yet.
  SceneObject& MakeScreen(const std::string& name);
};

template <class T>
T& Screen<T>::operator*() const {
  if (!made_) made_ = &Bossman::Get()->GenerateUIFromTemplate<T>();
  return *made_;
}

}  // namespace omnira
