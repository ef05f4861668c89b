/*
 * Builds the tree of objects and keeps two derived states in step with it: whether an object is
 * active, and its place in the world. Activity spreads downwards as soon as it changes, and
 * components follow after the flags are set. World places are worked out on demand by ToWorld and
 * forgotten through PlaceChanged. Destroy only marks an object and all below it as dead; Scene
 * frees them later.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/routine/RoutineRunner.h"
#include "engine/scene/ClassName.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

SceneObject* FindIn(const SceneObject::Siblings& siblings, std::string_view name, bool alive) {
  for (const auto& object : siblings) {
    if (object->Name == name && object->IsAlive() == alive) return object.get();
    if (SceneObject* found = FindIn(object->Children(), name, alive)) return found;
  }
  return nullptr;
}

}  // namespace

void SceneObject::ThrowLackOf(const std::type_info& component) const {
  throw std::logic_error('"' + Name + "\" has no " + ClassName(component));
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
  std::unique_ptr<SceneObject> made(new SceneObject(std::move(name)));
  SceneObject& object = *made;
  object.parent_ = parent;
  object.active_ = !parent || parent->active_;
  object.OwnSiblings().push_back(std::move(made));
  return object;
}

SceneObject* SceneObject::FindByName(std::string_view name) {
  const Siblings& roots = Scene::Current().Roots;
  SceneObject* found = FindIn(roots, name, true);
  return found ? found : FindIn(roots, name, false);
}

void SceneObject::Attach(std::unique_ptr<Component> component, Hooks hooks) {
  Component& added = *component;
  // Both have to be set before Scene::Attach, which asks for the hooks and may run the created
  // hook at once.
  added.object_ = this;
  added.hooks_ = hooks;
  components_.push_back(std::move(component));
  if (auto* placement = dynamic_cast<Placement*>(&added)) {
    placement_ = placement;
    PlaceChanged();
  }
  Scene::Current().Attach(added);
}

void SceneObject::TakeLooksOf(const SceneObject& original) {
  position_ = original.position_;
  scale_ = original.scale_;
  rotation_ = original.rotation_;
  PlaceChanged();
  for (const auto& component : original.components_) {
    std::unique_ptr<Component> looks = component->CopyOfLooks();
    if (!looks) continue;
    // Attach may let the component follow its activity at once, so enabled_ comes first.
    looks->enabled_ = component->enabled_;
    Attach(std::move(looks), component->hooks_);
  }
  SetActive(original.activeSelf_);
}

void SceneObject::Destroy() {
  // Comes first, since SetActive does nothing for a dead object. A hook it sets off may destroy
  // this object too, and the check below keeps it from being queued twice.
  SetActive(false);
  if (!IsAlive()) return;
  EndLives();
  Scene::Current().FreeLater(*this);
}

void SceneObject::EndLives() {
  EndLife();
  for (const auto& component : components_) component->EndLife();
  for (const auto& child : children_) child->EndLives();
}

void SceneObject::RunDestroyedHooks() {
  for (std::size_t i = 0; i < components_.size(); ++i) {
    Component& component = *components_[i];
    // created_ is cleared before the hook runs, so the second walk that Unload causes through
    // FreeDestroyed tells nobody twice.
    if (std::exchange(component.created_, false)) RunGuarded(&component, [&] { component.OnDestroyed(); });
  }
  for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->RunDestroyedHooks();
}

SceneObject::Siblings& SceneObject::OwnSiblings() const {
  return parent_ ? parent_->children_ : Scene::Current().Roots;
}

void SceneObject::SetParent(SceneObject* parent) {
  if (parent == parent_ || !IsAlive()) return;
  if (parent && (parent == this || parent->IsBelow(*this)))
    throw std::logic_error('"' + Name + "\" can't be put below itself");
  Siblings& old = OwnSiblings();
  const auto place = old.begin() + SiblingIndex();
  std::unique_ptr<SceneObject> self = std::move(*place);
  old.erase(place);
  parent_ = parent;
  OwnSiblings().push_back(std::move(self));
  PlaceChanged();
  FollowParentActivity();
}

void SceneObject::SetParentKeepingPlace(SceneObject* parent) {
  // A copy, because toWorld_ is worked out anew after SetParent.
  const Affine world = ToWorld();
  const float z = worldZ_;
  SetParent(parent);
  const Affine local = parent ? parent->ToWorld().Inverse() * world : world;
  // A mirrored object stays mirrored along the same axis.
  const float width = std::copysign(std::hypot(local.A, local.B), scale_.X);
  // Width times height, so dividing by the width gives the height with its sign. For A 0, B 2, C
  // -3, D 0 and a positive scale_.X the width is 2, the area 6, the height 3 and the rotation 90
  // degrees.
  const float area = local.A * local.D - local.B * local.C;
  // With no width there is no direction to read, and rotation and scale stay as they were.
  if (width != 0) {
    SetLocalRotation(std::atan2(local.B / width, local.A / width) * DegreesPerRadian);
    SetLocalScale({width, area / width, scale_.Z});
  }
  SetLocalPosition({local.X, local.Y, parent ? z - parent->Position().Z : z});
}

SceneObject* SceneObject::Child(std::string_view path) const {
  const std::size_t slash = path.find('/');
  for (const auto& child : children_) {
    // For "Panel/Close" the slash is at 5: "Panel" is compared here and "Close" is sought below.
    // If it isn't there, the next child of the same name is tried.
    if (!child->IsAlive() || child->Name != path.substr(0, slash)) continue;
    if (slash == path.npos) return child.get();
    if (SceneObject* found = child->Child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

int SceneObject::SiblingIndex() const {
  const Siblings& siblings = OwnSiblings();
  return int(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  Siblings& siblings = OwnSiblings();
  const auto from = siblings.begin() + SiblingIndex();
  const auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
  // Moves one and shifts those between: among A, B, C, D, moving A to 2 gives B, C, A, D.
  if (from < to) std::rotate(from, from + 1, to + 1);
  if (to < from) std::rotate(to, from, from + 1);
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
  for (const SceneObject* above = parent_; above; above = above->parent_)
    if (above == &ancestor) return true;
  return false;
}

void SceneObject::SetActive(bool active) {
  if (!IsAlive() || activeSelf_ == active) return;
  activeSelf_ = active;
  FollowParentActivity();
}

void SceneObject::FollowParentActivity() {
  // The flags of the whole subtree are settled before the first component is told, so a hook
  // doesn't see half a change. The list also keeps the walk apart from hooks that alter the tree.
  std::vector<Component*> changed;
  SpreadActivity(changed);
  RoutineRunner::Get().StopInactive();
  for (Component* component : changed) component->FollowActivity();
}

void SceneObject::SpreadActivity(std::vector<Component*>& changed) {
  const bool active = activeSelf_ && (!parent_ || parent_->active_);
  // Objects below take only active_ from here, so nothing there can change either.
  if (active == active_) return;
  active_ = active;
  for (const auto& component : components_) changed.push_back(component.get());
  for (const auto& child : children_) child->SpreadActivity(changed);
}

void SceneObject::StopRoutines() {
  for (const auto& component : components_) component->StopRoutines();
}

void SceneObject::SetLocalPosition(Vec3 position) {
  if (placement_)
    placement_->SetLocalPosition(position);
  else
    position_ = position;
  PlaceChanged();
}

void SceneObject::SetLocalScale(Vec3 scale) {
  scale_ = scale;
  PlaceChanged();
}

void SceneObject::SetLocalRotation(float degrees) {
  rotation_ = degrees;
  PlaceChanged();
}

Vec3 SceneObject::Position() const {
  const Affine& world = ToWorld();
  return {world.X, world.Y, worldZ_};
}

void SceneObject::SetPosition(Vec3 position) {
  if (!parent_) return SetLocalPosition(position);
  const Vec2 local = parent_->ToWorld().Inverse().Apply(position.Flat());
  SetLocalPosition({local, position.Z - parent_->worldZ_});
}

const Affine& SceneObject::ToWorld() const {
  if (worldKnown_) return toWorld_;
  const Vec3 position = LocalPosition();
  toWorld_ = Affine::At(position.Flat(), rotation_, scale_.Flat());
  worldZ_ = position.Z;
  if (parent_) {
    // This call also brings the parent's worldZ_ up to date for the next line.
    toWorld_ = parent_->ToWorld() * toWorld_;
    worldZ_ += parent_->worldZ_;
  }
  worldKnown_ = true;
  return toWorld_;
}

void SceneObject::PlaceChanged() {
  // A place below is known only while this one is, so there is nothing to forget further down.
  if (!worldKnown_) return;
  worldKnown_ = false;
  for (const auto& child : children_) child->PlaceChanged();
}

}  // namespace engine
