#pragma once

#include <cstdint>
#include <type_traits>

namespace engine {

class Component;

enum class Hook {
  FirstRun,
  Step,
  LateStep,
  Focus,
  PointerEnter,
  PointerExit,
  PointerDown,
  PointerUp,
  PointerClick,
  BeginDrag,
  Drag,
  EndDrag,
  Drop
};

// Which hooks of `Component` a class overrides. Known when it is compiled, so that a frame only visits the
// components that have something to do in it.
class Hooks {
 public:
  constexpr bool Has(Hook hook) const { return (bits_ >> int(hook)) & 1; }

  template <class T>
  static constexpr Hooks Of() {
    Hooks hooks;
    hooks.Note(Hook::FirstRun, &T::OnFirstRun);
    hooks.Note(Hook::Step, &T::OnStep);
    hooks.Note(Hook::LateStep, &T::OnLateStep);
    hooks.Note(Hook::Focus, &T::OnFocus);
    hooks.Note(Hook::PointerEnter, &T::OnPointerEnter);
    hooks.Note(Hook::PointerExit, &T::OnPointerExit);
    hooks.Note(Hook::PointerDown, &T::OnPointerDown);
    hooks.Note(Hook::PointerUp, &T::OnPointerUp);
    hooks.Note(Hook::PointerClick, &T::OnPointerClick);
    hooks.Note(Hook::BeginDrag, &T::OnBeginDrag);
    hooks.Note(Hook::Drag, &T::OnDrag);
    hooks.Note(Hook::EndDrag, &T::OnEndDrag);
    hooks.Note(Hook::Drop, &T::OnDrop);
    return hooks;
  }

 private:
  // The pointer to an inherited method names the class that declares it.
  template <class Declarer, class... Args>
  constexpr void Note(Hook hook, void (Declarer::*)(Args...)) {
    if (!std::is_same_v<Declarer, Component>) bits_ |= 1u << int(hook);
  }
  std::uint32_t bits_ = 0;
};

}  // namespace engine
