#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/LayoutClass.h"

namespace engine {

// The screens and all they are made of, as data/screens describes them; its README.md says how. A class and a
// template of the same name belong together: whoever makes the widget gets the component with it, its
// `Widget` fields filled.
class Layouts {
 public:
  // A new widget below the parent. Throws a `LayoutError` that says where the file is wrong.
  static SceneObject& Make(std::string_view name, SceneObject* parent);
  template <class T>
  static T& Make(SceneObject* parent) {
    LayoutClass::Know<T>();
    return *Make(LayoutClass::NameOf(typeid(T)), parent).template Find<T>();
  }

  static bool Has(std::string_view name);
  static std::vector<std::string> Names();

  // Reads the files anew and changes the widgets of the scene whose lines say something else now. What came
  // or went is seen when the scene starts again.
  static void ReadAgain();
  // The same for one file, which needn't be there.
  static void Read(std::string_view text, const std::string& file);
};

}  // namespace engine
