#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// The objects that live now and, of their components, those that take part in a frame. Used by the engine's
// own classes; the game speaks to `SceneObject` and `Scenes`.
//
// Nothing is freed before the end of a frame, so the lists may grow and their members may be destroyed while
// they are walked.
class Scene {
 public:
  static Scene& Current();

  SceneObject::Siblings Roots;

  void Attach(Component& component);
  void ArrangeFirstRun(Component& component) { firstRuns_.push_back(&component); }
  void FreeLater(SceneObject& object) { destroyed_.push_back(&object); }
  // Grows with every component, so that a vain search needn't be repeated.
  int ComponentsAdded() const { return componentsAdded_; }

  // Between the created hooks of a new scene and its first run: nobody is told of activity yet.
  bool StartingUp() const { return startingUp_; }
  void BeginStartUp() { startingUp_ = true; }
  void EndStartUp();

  void RunFirstRuns();
  void RunSteps();
  void RunLateSteps();
  void RunFocus(bool gained);
  void FreeDestroyed();

  // Ends all but the kept roots.
  void Unload();
  // A manager that a kept root has already is dropped, with its object, before it is created.
  void Build(const std::function<void()>& build);
  // Frees everything without a word to anybody.
  void Clear();

 private:
  friend class Assembly;
  using Components = std::vector<Component*>;

  void CreateWaiting();
  static void Create(Component& component);

  Components steps_, lateSteps_, focus_, firstRuns_, uncreated_;
  std::vector<SceneObject*> destroyed_;
  int assemblies_ = 0;
  int componentsAdded_ = 0;
  bool startingUp_ = false;
};

}  // namespace engine
