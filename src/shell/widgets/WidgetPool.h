#pragma once

#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Layouts.h"
#include "foundation/Prelude.h"

namespace omnira {

// Widgets of one layout that are lent out and given back many times a minute. Free ones are inactive, so
// whoever has done with one only hides it.
template <class T>
class WidgetPool {
 public:
  // Below whom they live, and how many there are from the start.
  void Open(SceneObject& home, int count) {
    home_ = &home;
    while (int(all_.size()) < count) Make().Object().SetActive(false);
  }

  T& Take() {
    T* free = nullptr;
    for (const Ref<T>& widget : all_)
      if (!widget->Object().ActiveSelf()) {
        free = widget.Get();
        break;
      }
    if (!free) free = &Make();
    if (free->Object().Parent() != home_.Get()) free->Object().SetParent(home_.Get());
    free->Object().SetActive(true);
    return *free;
  }

  void TakeBackAll() {
    for (const Ref<T>& widget : all_) widget->Object().SetActive(false);
  }

 private:
  T& Make() { return *all_.emplace_back(&Layouts::Make<T>(home_.Get())); }

  Ref<SceneObject> home_;
  std::vector<Ref<T>> all_;
};

}  // namespace omnira
