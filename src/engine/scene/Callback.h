#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <list>
#include <utility>

#include "engine/scene/Guard.h"
#include "engine/scene/Ref.h"

namespace engine {

// A function together with the object or component it belongs to. Once that one is destroyed the call does
// nothing, so captures of `this` are safe.
//
//   Callback<>{this, &SimpleShop::CloseClick}        Callback<>{this, [this] { Hide(); }}
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class Owner, class Base>
    requires std::is_base_of_v<Base, Owner>
  Callback(Owner* owner, void (Base::*method)(Args...))
      : owner_(owner),
        call_([owner, method](Args... args) { (owner->*method)(std::forward<Args>(args)...); }) {}
  template <std::invocable<Args...> Function>
  Callback(Referable* owner, Function function) : owner_(owner), call_(std::move(function)) {}

  // Set, and its owner is alive.
  explicit operator bool() const { return call_ && owner_; }
  void operator()(Args... args) const {
    if (*this) call_(args...);
  }
  Referable* Owner() const { return owner_.Get(); }
  // Does nothing any more, also where it is running now.
  void Disown() { owner_ = nullptr; }

 private:
  Ref<Referable> owner_;
  std::function<void(Args...)> call_;
};

// A list of callbacks, called in the order they were added. Adding and removing while it runs is fine: who is
// added is called from the next time on, who is removed is not called any more.
template <class... Args>
class Event {
 public:
  void Add(Callback<Args...> listener) { listeners_.push_back(std::move(listener)); }
  void Remove(const Referable* owner) {
    for (auto& listener : listeners_)
      if (listener.Owner() == owner) listener.Disown();
    Tidy();
  }
  void Clear() {
    for (auto& listener : listeners_) listener.Disown();
    Tidy();
  }
  int Count() const {
    return int(std::count_if(listeners_.begin(), listeners_.end(), [](const auto& l) { return bool(l); }));
  }
  bool Empty() const { return Count() == 0; }
  void operator()(Args... args) {
    ++running_;
    auto listener = listeners_.begin();
    for (std::size_t left = listeners_.size(); left > 0; --left, ++listener)
      if (*listener) RunGuarded(listener->Owner(), [&] { (*listener)(args...); });
    --running_;
    Tidy();
  }

 private:
  void Tidy() {
    if (running_ == 0) std::erase_if(listeners_, [](const auto& l) { return !l; });
  }

  std::list<Callback<Args...>> listeners_;  // stay where they are while they run
  int running_ = 0;
};

}  // namespace engine
