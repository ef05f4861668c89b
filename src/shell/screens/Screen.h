#pragma once

#include <set>
#include <string>

#include "engine/scene/Assembly.h"
#include "engine/ui/LayoutClass.h"
#include "foundation/Prelude.h"
#include "shell/screens/BaseUI.h"
#include "shell/screens/Bossman.h"

namespace omnira {

// The class names of all screens that the program can show.
inline std::set<std::string>& AllScreenNames() {
  static std::set<std::string> names;
  return names;
}

// A screen that there is once, and the one way to reach it. It is made from the layout of its name when
// somebody asks for it the first time; one that comes and goes in its own way stands on `Component`.
//
//   class StatGui final : public Screen<StatGui> { ... };
//   StatGui::Get()->ShowYourselfYouCoward();
template <class T, class Base = BaseUI>
class Screen : public Base {
 public:
  // Its number in the season's calendar of hidden objects. A screen that hides them has one of its own.
  static constexpr int HiddenItemIndex = 0;

  static T* Get() {
    if (!made_) Make();
    return made_.Get();
  }
  // Also while it is covered, or just going. Asking doesn't make it.
  static bool IsShown() { return made_ && made_->Object().Active(); }

 private:
  static void Make() {
    (void)IsListed;
    const Assembly assembly;  // its parts may ask for it as soon as they are created
    made_ = &Bossman::Get()->GenerateUIFromTemplate<T>();
    made_->Object().template Get<qzCanvas>().HiddenItemIndex = T::HiddenItemIndex;
  }

  static inline Ref<T> made_;
  static inline const bool IsListed = AllScreenNames().insert(LayoutClass::NameOf(typeid(T))).second;
};

}  // namespace omnira
