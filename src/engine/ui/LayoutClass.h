#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/scene/SceneObject.h"

namespace engine {

// The components that layouts can name. A class is known to them as soon as any code makes it from a layout
// or has a field for it.
class LayoutClass {
 public:
  using Adder = void (*)(SceneObject& widget);

  // None for an unknown one.
  static Adder Find(std::string_view name);

  // Without its namespace.
  static std::string NameOf(const std::type_info& type);
  template <class T>
  static void Know() {
    if constexpr (std::is_base_of_v<Component, T> && std::is_default_constructible_v<T>) (void)Known<T>;
  }

 private:
  static bool Add(const std::type_info& type, Adder add);

  // Set before the program starts, wherever `Know` is written.
  template <class T>
  static inline const bool Known = Add(typeid(T), [](SceneObject& widget) { widget.Add<T>(); });
};

}  // namespace engine
