#pragma once

#include <string_view>
#include <vector>

#include "engine/ui/LayoutClass.h"

namespace engine {

// A field that is filled with a widget of the layout when its component is made from one.
class WidgetField {
 public:
  WidgetField(const WidgetField&) = delete;
  WidgetField& operator=(const WidgetField&) = delete;

  // Fills all fields of the component from the widgets on and below its object, the nearest first. Throws the
  // name of one that it doesn't find.
  static void FillAll(Component& component);

 protected:
  WidgetField(Component* owner, std::string_view name);
  ~WidgetField() = default;

  template <class T>
  static T* FindIn(SceneObject& widget) {
    if constexpr (std::is_same_v<T, SceneObject>) {
      return &widget;
    } else {
      return widget.FindBelow<T>(true);
    }
  }

 private:
  // Answers whether it could use the widget.
  virtual bool Take(SceneObject& widget) = 0;
  virtual bool TakesMore() const { return false; }
  virtual bool MayStayEmpty() const { return false; }

  std::string_view name_;
  WidgetField* next_;
};

// A widget of the layout, or the component of this type on it or below it:
//
//   class MessageBox : public Component {
//     Widget<Label> HeaderMesh{this, "HeaderMesh"};
//     Widget<Button> AffirmButton{this, "AffirmButton"};
//   };
//
// Reading a layout fails where such a field finds nothing.
template <class T>
class Widget : public Ref<T>, public WidgetField {
 public:
  Widget(Component* owner, std::string_view name) : WidgetField(owner, name) { LayoutClass::Know<T>(); }
  using Ref<T>::operator=;

 protected:
  bool Take(SceneObject& widget) override {
    *this = FindIn<T>(widget);
    return bool(*this);
  }
};

// One that not every layout has.
template <class T>
class OptionalWidget final : public Widget<T> {
 public:
  using Widget<T>::Widget;
  using Widget<T>::operator=;

 private:
  bool MayStayEmpty() const override { return true; }
};

// All widgets of one name, in the layout's order.
template <class T>
class Widgets final : public std::vector<Ref<T>>, public WidgetField {
 public:
  Widgets(Component* owner, std::string_view name) : WidgetField(owner, name) { LayoutClass::Know<T>(); }

 private:
  bool Take(SceneObject& widget) override {
    T* found = FindIn<T>(widget);
    if (found) this->push_back(found);
    return found;
  }
  bool TakesMore() const override { return true; }
};

}  // namespace engine
