#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Hooks.h"

namespace engine {

class Rectangle;
class Scene;

// A named thing in a scene: a place in the tree, a transform, and components that make it do or show
// something. Children follow their parent's transform and activity, and end with it.
class SceneObject final : public Referable {
 public:
  std::string Name;

  // A new object, last among the parent's children. Without a parent it is a root of the current scene.
  static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
  // The first one of that name, inactive ones included, live ones before those destroyed in this frame.
  // Good for this frame.
  static SceneObject* FindByName(std::string_view name);
  ~SceneObject() override;

  // Gone at the end of the frame; every `Ref` to it, its children and their components reads none at once.
  void Destroy();
  // Keeps this root when another scene is loaded. If the new scene brings the same manager, the kept one stays.
  void KeepAcrossLoads();

  SceneObject* Parent() const { return parent_; }
  // Last among the new parent's children, with the same local transform.
  void SetParent(SceneObject* parent);
  // The same, but the object stays where it is seen.
  void SetParentKeepingPlace(SceneObject* parent);
  const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children_; }
  // The child of that name, or down a path: "Panel/Close".
  SceneObject* Child(std::string_view path) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsBelow(const SceneObject& ancestor) const;

  bool ActiveSelf() const { return activeSelf_; }
  bool Active() const { return active_; }
  void SetActive(bool active);

  template <class T, class... Args>
  T& Add(Args&&... args);
  // The first component of the type, or one that implements an interface.
  template <class T>
  T* Find() const;
  template <class T>
  T* FindAbove() const;  // itself included
  template <class T>
  T* FindBelow(bool inactiveToo = false) const;  // itself included
  template <class T>
  std::vector<T*> AllBelow(bool inactiveToo = false) const;
  const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

  // With a `Rectangle`, the local position is what its anchors make of it; setting it moves the anchored one.
  Vec3 LocalPosition() const;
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
};

}  // namespace engine
