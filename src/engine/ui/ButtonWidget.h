#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"

namespace engine {

// A button of the layout, with what a click on it does:
//
//   ButtonWidget AffirmButton{this, "AffirmButton", &MessageBox::AffirmClick};
class ButtonWidget final : public Widget<Button> {
 public:
  template <class Owner, class Base>
  ButtonWidget(Owner* owner, std::string_view name, void (Base::*click)())
      : Widget(owner, name), click_(owner, click) {}

 private:
  bool Take(SceneObject& widget) override {
    if (!Widget::Take(widget)) return false;
    (*this)->Clicked.Add(click_);
    return true;
  }

  Callback<> click_;
};

}  // namespace engine
