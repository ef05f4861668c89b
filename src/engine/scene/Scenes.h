#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

// The scenes of the program by name, and the one that runs.
class Scenes {
 public:
  // `build` fills the empty scene with its objects.
  static void Register(std::string name, std::function<void()> build);
  // Takes effect at the end of this frame. The last request of a frame wins.
  static void Load(std::string_view name);
  static const std::string& CurrentName();
  template <class T>
  static T* FindComponent();  // inactive ones included
  template <class T>
  static std::vector<T*> AllComponents();
};

}  // namespace engine
