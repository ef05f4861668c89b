#pragma once

#include "engine/scene/Scenes.h"

namespace engine {

// A component that a scene holds once and everybody reaches by its type. `Get()` finds it again after a scene
// load, inactive ones included; it answers none where the scene has none.
template <class T>
class Manager : public Component {
 public:
  static const Ref<T>& Get() {
    static Ref<T> found;
    static int searched = -1;  // in vain, when so many components had been added
    if (!found && searched != Scene::Current().ComponentsAdded()) {
      found = Scenes::FindComponent<T>();
      if (!found) searched = Scene::Current().ComponentsAdded();
    }
    return found;
  }
  bool IsManager() const final { return true; }
};

}  // namespace engine
