#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Placement.h"

namespace engine {

// A named thing in a scene: a place in the tree, a transform, and components that make it do or show
// something. Children follow their parent's transform and activity, and end with it.
class SceneObject final : public Referable {
 public:
  using Siblings = std::vector<std::unique_ptr<SceneObject>>;

  std::string Name;

  // A new object, last among the parent's children. Without a parent it is a root of the current scene.
  static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
  // The first one of that name, inactive ones included, live ones before those destroyed in this frame.
  // Good for this frame.
  static SceneObject* FindByName(std::string_view name);

  // Inactive at once, gone at the end of the frame; every `Ref` to it, its children and their components
  // reads none from now on.
  void Destroy();
  // Keeps this root when another scene is loaded. If the new scene brings the same manager, the kept one
  // stays.
  void KeepAcrossLoads() { kept_ = true; }

  SceneObject* Parent() const { return parent_; }
  // Last among the new parent's children, with the same local transform.
  void SetParent(SceneObject* parent);
  // The same, but the object stays where it is seen.
  void SetParentKeepingPlace(SceneObject* parent);
  // Those destroyed in this frame are still among them, inactive.
  const Siblings& Children() const { return children_; }
  // The live child of that name, or down a path: "Panel/Close".
  SceneObject* Child(std::string_view path) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsBelow(const SceneObject& ancestor) const;

  bool ActiveSelf() const { return activeSelf_; }
  bool Active() const { return active_; }
  void SetActive(bool active);
  void StopRoutines();

  template <class T, class... Args>
  T& Add(Args&&... args) {
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    T& added = *component;
    Attach(std::move(component), Hooks::Of<T>());
    return added;
  }
  // The first component of the type, or one that implements an interface.
  template <class T>
  T* Find() const {
    for (const auto& component : components_)
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
  }
  // One that has to be there: else it throws which object lacks what.
  template <class T>
  T& Get() const {
    T* found = Find<T>();
    if (!found) ThrowLackOf(typeid(T));
    return *found;
  }
  template <class T>
  T& GetBelow(bool inactiveToo = false) const {
    T* found = FindBelow<T>(inactiveToo);
    if (!found) ThrowLackOf(typeid(T));
    return *found;
  }
  template <class T>
  T* FindAbove() const {  // itself included
    for (const SceneObject* object = this; object; object = object->parent_)
      if (T* found = object->Find<T>()) return found;
    return nullptr;
  }
  template <class T>
  T* FindBelow(bool inactiveToo = false) const {  // itself included
    if (!Counts(inactiveToo)) return nullptr;
    if (T* found = Find<T>()) return found;
    for (const auto& child : children_)
      if (T* found = child->FindBelow<T>(inactiveToo)) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> AllBelow(bool inactiveToo = false) const {  // itself included
    std::vector<T*> all;
    CollectBelow(all, inactiveToo);
    return all;
  }
  const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

  // With a `Placement`, the local position is what that makes of it.
  Placement* PlacedBy() const { return placement_; }
  Vec3 LocalPosition() const { return placement_ ? placement_->LocalPosition() : position_; }
  void SetLocalPosition(Vec3 position);
  Vec3 LocalScale() const { return scale_; }
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale, 1}); }
  // Degrees, counter-clockwise about the axis that points at the viewer.
  float LocalRotation() const { return rotation_; }
  void SetLocalRotation(float degrees);
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  const Affine& ToWorld() const;
  // The place of this object, and with it of all below, has to be worked out anew.
  void PlaceChanged();

 private:
  friend class Scene;
  friend SceneObject& CopyLooks(const SceneObject& original, SceneObject* parent);

  explicit SceneObject(std::string name) : Name(std::move(name)) {}
  void Attach(std::unique_ptr<Component> component, Hooks hooks);
  void TakeLooksOf(const SceneObject& original);
  Siblings& OwnSiblings() const;
  void FollowParentActivity();
  void SpreadActivity(std::vector<Component*>& changed);
  void EndLives();
  void RunDestroyedHooks();
  [[noreturn]] void ThrowLackOf(const std::type_info& component) const;
  bool Counts(bool inactiveToo) const { return IsAlive() && (inactiveToo || active_); }
  template <class T>
  void CollectBelow(std::vector<T*>& all, bool inactiveToo) const {
    if (!Counts(inactiveToo)) return;
    for (const auto& component : components_)
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    for (const auto& child : children_) child->CollectBelow(all, inactiveToo);
  }

  SceneObject* parent_ = nullptr;
  Siblings children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool activeSelf_ = true;
  bool active_ = false;
  bool kept_ = false;

  Placement* placement_ = nullptr;
  Vec3 position_;
  Vec3 scale_{1, 1, 1};
  float rotation_ = 0;
  // Known only while those of all parents are.
  mutable bool worldKnown_ = false;
  mutable Affine toWorld_;
  mutable float worldZ_ = 0;
};

}  // namespace engine
