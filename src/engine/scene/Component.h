#pragma once

#include <functional>
#include <memory>

#include "engine/routine/Routine.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Ref.h"

namespace engine {

class Drawable;
class SceneObject;
class WidgetField;
struct PointerEvent;

// Behaviour or looks of a scene object. Overrides only the hooks it needs: what isn't overridden is never
// called. Overrides are public.
//
// A component is created with its object (or when it is added), gets its first run before its first step or
// drawing, then a step and a late step every frame while its object is active and it is enabled itself. Its
// constructor knows no object yet.
class Component : public Referable {
 public:
  Component() = default;

  SceneObject& Object() const { return *object_; }

  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool ActiveAndEnabled() const;
  // Whether its class overrides the hook.
  bool Handles(Hook hook) const { return hooks_.Has(hook); }

  // Life. OnCreated also runs on inactive objects; OnFirstRun waits until the object is active. OnActivated
  // and OnDeactivated follow the object alone; destroying an active object deactivates it first.
  virtual void OnCreated() {}
  virtual void OnFirstRun() {}
  virtual void OnStep() {}
  virtual void OnLateStep() {}
  virtual void OnActivated() {}
  virtual void OnDeactivated() {}
  // At the end of the frame, when every `Ref` to the object and what is below it reads none already.
  virtual void OnDestroyed() {}
  // The program comes back from the background (true) or goes there (false); quitting goes there first.
  virtual void OnFocus(bool gained) { (void)gained; }

  // The pointer, for components on or above a graphic that catches rays.
  virtual void OnPointerEnter(PointerEvent&) {}
  virtual void OnPointerExit(PointerEvent&) {}
  virtual void OnPointerDown(PointerEvent&) {}
  virtual void OnPointerUp(PointerEvent&) {}
  virtual void OnPointerClick(PointerEvent&) {}
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent&) {}
  virtual void OnEndDrag(PointerEvent&) {}
  virtual void OnDrop(PointerEvent&) {}

  // A new component that looks the same, without behaviour or listeners; none if it can't be seen.
  virtual std::unique_ptr<Component> CopyOfLooks() const { return nullptr; }
  // Itself if it has a part in how the scene looks.
  virtual Drawable* AsDrawable() { return nullptr; }
  // True for a `Manager`.
  virtual bool IsManager() const { return false; }

  // Runs the routine at once up to its first wait. It ends for good when this component's object is
  // deactivated or destroyed. On an inactive object it isn't started at all: one error line.
  RoutineHandle Start(Routine routine);
  // Those that this component started. `SceneObject::StopRoutines` stops all of an object.
  void StopRoutines();

  // Calls back later unless this component is gone by then. Unlike routines they can't be stopped, and they
  // go on while the object is inactive.
  void AfterEvenIfHidden(double seconds, std::function<void()> call);
  void AfterRealEvenIfHidden(double seconds, std::function<void()> call);
  void AfterFramesEvenIfHidden(int frames, std::function<void()> call);

 protected:
  // With the same fields, but of no object yet.
  Component(const Component&) : Referable() {}

 private:
  friend class Scene;
  friend class SceneObject;
  friend class WidgetField;
  enum class FirstRun { Due, Arranged, Done };

  void FollowActivity();
  void ArrangeFirstRun();

  SceneObject* object_ = nullptr;
  WidgetField* fields_ = nullptr;  // the first of those that a layout fills
  Hooks hooks_;
  FirstRun firstRun_ = FirstRun::Due;
  bool enabled_ = true;
  bool created_ = false;  // OnCreated has run, OnDestroyed hasn't
  bool toldActive_ = false;
};

}  // namespace engine
