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
    if (!found) found = Scenes::FindComponent<T>();
    return found;
  }
};

}  // namespace engine
