#pragma once

#include "engine/scene/Scene.h"

namespace engine {

// While one lives, the created hooks of new components wait; they run when it ends, so that each finds all of
// what was built together, with its fields set.
class Assembly {
 public:
  Assembly() { ++Scene::Current().assemblies_; }
  ~Assembly() {
    if (--Scene::Current().assemblies_ == 0) Scene::Current().CreateWaiting();
  }
  Assembly(const Assembly&) = delete;
  Assembly& operator=(const Assembly&) = delete;
};

}  // namespace engine
