#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;
struct PointerEvent;

// Behaviour or looks of a scene object. Overrides only the hooks it needs: what isn't overridden is never
// called. Overrides are public.
//
// A component is created with its object (or when it is added), gets its first run at the start of the next
// frame, then a step and a late step every frame while its object is active and it is enabled itself.
class Component : public Referable {
 public:
  SceneObject& Object() const { return *object_; }

  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled) { enabled_ = enabled; }
  bool ActiveAndEnabled() const;

  // Life. OnCreated also runs on inactive objects; OnFirstRun waits until the object is active.
  virtual void OnCreated() {}
  virtual void OnFirstRun() {}
  virtual void OnStep() {}
  virtual void OnLateStep() {}
  virtual void OnActivated() {}
  virtual void OnDeactivated() {}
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

  // Runs the routine at once up to its first wait. It ends for good when this component's object is
  // deactivated or destroyed. On an inactive object it isn't started at all: one error line.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  // Calls back later unless this component is gone by then. They go on while the object is inactive.
  void After(double seconds, std::function<void()> call);
  void AfterReal(double seconds, std::function<void()> call);
  void AfterFrames(int frames, std::function<void()> call);

 private:
  friend class SceneObject;
  SceneObject* object_ = nullptr;
  bool enabled_ = true;
};

}  // namespace engine
