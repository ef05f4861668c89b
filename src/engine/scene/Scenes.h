#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Scene.h"

namespace engine {

// The scenes of the program by name, and the one that runs.
class Scenes {
 public:
  // `build` fills the empty scene with its objects. `startUp` runs once all of them are created and before
  // the first run of any; an error in either ends the program.
  static void Register(std::string name, std::function<void()> build, std::function<void()> startUp = {});
  // Takes effect at the end of this frame. The last request of a frame wins.
  static void Load(std::string_view name);
  static const std::string& CurrentName();
  static const SceneObject::Siblings& Roots() { return Scene::Current().Roots; }
  template <class T>
  static T* FindComponent() {  // inactive ones included
    for (const auto& root : Roots())
      if (T* found = root->FindBelow<T>(true)) return found;
    return nullptr;
  }
  template <class T>
  static std::vector<T*> AllComponents() {  // inactive ones included
    std::vector<T*> all;
    for (const auto& root : Roots())
      for (T* component : root->AllBelow<T>(true)) all.push_back(component);
    return all;
  }

 private:
  friend class FrameLoop;
  // Throws what the scene's own start-up throws. Answers whether a load was requested.
  static bool FinishLoad();
  static void Leave();
};

}  // namespace engine
