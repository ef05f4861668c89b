#pragma once

#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

// What a `Ref` can point at: a scene object or a component of one.
class Referable {
 public:
  Referable() : life_(new Life{this, 1}) {}
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable() {
    EndLife();
    Release(life_);
  }

  // False from the moment it is destroyed, although it is still there until the end of the frame.
  bool IsAlive() const { return life_->Self != nullptr; }

 protected:
  void EndLife() { life_->Self = nullptr; }

 private:
  template <class>
  friend class Ref;
  struct Life {
    Referable* Self;
    int Holders;
  };
  static void Release(Life* life) {
    if (life && --life->Holders == 0) delete life;
  }
  Life* life_;
};

struct DeadReference : std::logic_error {
  DeadReference() : std::logic_error("used an object that is gone") {}
};

// Points at a scene object or component for longer than a frame. Reads none once its target is destroyed;
// reaching through it then throws `DeadReference`.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) { Hold(target ? static_cast<const Referable*>(target)->life_ : nullptr); }
  Ref(const Ref& other) : target_(other.target_) { Hold(other.life_); }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
  Ref(Ref&& other) noexcept : target_(other.target_), life_(other.life_) { other.life_ = nullptr; }
  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(life_, other.life_);
    return *this;
  }
  ~Ref() { Referable::Release(life_); }

  T* Get() const { return life_ && life_->Self ? target_ : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* target = Get()) return *target;
    throw DeadReference();
  }
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  void Hold(Referable::Life* life) {
    life_ = life;
    if (life_) ++life_->Holders;
  }
  T* target_ = nullptr;
  Referable::Life* life_ = nullptr;
};

}  // namespace engine
