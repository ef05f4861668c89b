#pragma once

#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;

// The game's say in what may be pressed.
class PressRules {
 public:
  virtual ~PressRules() = default;
  // While it answers false, neither presses nor releases reach anything; hovering and running drags go on.
  virtual bool TakePresses() { return true; }
  // Asked before a press, with the object of the graphic that it would hit or none.
  virtual bool MayPress(SceneObject* hit) = 0;
  // Right after a click was delivered, with the object that its press had hit.
  virtual void AfterClick(SceneObject& hit) = 0;
};

// The finger on the canvases. What it presses is the nearest object, at or above the foremost graphic that
// catches rays, with a component that takes it. The order is press, drag after 10 canvas units, release,
// click if it is still on the pressed one, otherwise drop, end of the drag. When another object takes the
// drag, the pressed one gets its release and no click.
class Pointer {
 public:
  // Whose graphic is under it.
  static SceneObject* Over();
  // No graphic was under it when the frame began, not even one that its click has destroyed since.
  static bool IsOverWorld();
  // Whether that is the widget or lies below it.
  static bool IsOver(const SceneObject& widget);
  // Who moves along when the pressed finger does.
  static SceneObject* Held();

  // The component's rules hold as long as it lives.
  template <class T>
  static void Obey(T* component) {
    Obey(component, component);
  }

  // Once a frame, before everything else.
  static void Step();
  // As when the program starts.
  static void Reset();

 private:
  static void Obey(Referable* owner, PressRules* rules);
};

}  // namespace engine
