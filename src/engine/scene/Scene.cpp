/*
 * Keeps the lists of components that take part in a frame and walks them by index, so that hooks
 * may add to them on the way. Attach enters a component and creates it at once, or lets it wait
 * while assemblies_ is above 0. FreeDestroyed takes the dead out of the lists before it frees
 * them. A load goes through Unload, BeginStartUp, Build and EndStartUp, in that order.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <set>
#include <typeindex>
#include <utility>

#include "engine/scene/Assembly.h"

namespace engine {

Scene& Scene::Current() {
  static Scene current;
  return current;
}

void Scene::Attach(Component& component) {
  ++componentsAdded_;
  if (component.Handles(Hook::Step)) steps_.push_back(&component);
  if (component.Handles(Hook::LateStep)) lateSteps_.push_back(&component);
  if (component.Handles(Hook::Focus)) focus_.push_back(&component);
  // Without a first run to wait for it counts as done; RunSteps would otherwise pass it over.
  if (!component.Handles(Hook::FirstRun)) component.firstRun_ = Component::FirstRun::Done;
  if (assemblies_ > 0) {
    uncreated_.push_back(&component);
  } else {
    Create(component);
    component.FollowActivity();
  }
}

void Scene::Create(Component& component) {
  if (!component.IsAlive()) return;
  component.created_ = true;
  RunGuarded(&component, [&] { component.OnCreated(); });
}

void Scene::CreateWaiting() {
  // The list is taken away first, since a created hook may add components and so change uncreated_
  // during the walk. All are created before the first one follows its activity.
  const Components made = std::exchange(uncreated_, {});
  for (Component* component : made) Create(*component);
  for (Component* component : made) component->FollowActivity();
}

void Scene::EndStartUp() {
  startingUp_ = false;
  Components all;
  for (const auto& root : Roots) root->CollectBelow(all, true);
  for (Component* component : all) component->FollowActivity();
}

void Scene::RunFirstRuns() {
  // The size is read anew each round, so a first run arranged by another one still happens in this
  // pass.
  for (std::size_t i = 0; i < firstRuns_.size(); ++i) {
    Component& component = *firstRuns_[i];
    // An inactive component stays Due and leaves the list without its first run; RunSteps skips it
    // until it is Done.
    component.firstRun_ = Component::FirstRun::Due;
    if (!component.ActiveAndEnabled()) continue;
    component.firstRun_ = Component::FirstRun::Done;
    RunGuarded(&component, [&] { component.OnFirstRun(); });
  }
  firstRuns_.clear();
}

void Scene::RunSteps() {
  // Counted beforehand: what joins during the walk takes its first step in a later one.
  for (std::size_t i = 0, count = steps_.size(); i < count; ++i) {
    Component& component = *steps_[i];
    if (component.firstRun_ == Component::FirstRun::Done && component.ActiveAndEnabled())
      RunGuardedEachFrame(&component, [&] { component.OnStep(); });
  }
}

void Scene::RunLateSteps() {
  for (std::size_t i = 0, count = lateSteps_.size(); i < count; ++i) {
    Component& component = *lateSteps_[i];
    if (component.firstRun_ == Component::FirstRun::Done && component.ActiveAndEnabled())
      RunGuardedEachFrame(&component, [&] { component.OnLateStep(); });
  }
}

void Scene::RunFocus(bool gained) {
  for (std::size_t i = 0, count = focus_.size(); i < count; ++i) {
    Component& component = *focus_[i];
    if (component.ActiveAndEnabled()) RunGuarded(&component, [&] { component.OnFocus(gained); });
  }
}

void Scene::FreeDestroyed() {
  if (destroyed_.empty()) return;
  // A destroyed hook may destroy more objects, which land at the end of this same list and get
  // their turn here.
  for (std::size_t i = 0; i < destroyed_.size(); ++i) destroyed_[i]->RunDestroyedHooks();
  std::vector<SceneObject*> gone = std::exchange(destroyed_, {});
  for (SceneObject* object : gone) object->EndLives();  // of those that were put below it since

  // These lists hold bare pointers, so the dead have to leave them before their memory goes.
  for (Components* list : {&steps_, &lateSteps_, &focus_, &firstRuns_, &uncreated_})
    std::erase_if(*list, [](const Component* component) { return !component->IsAlive(); });
  // Whoever lies below another destroyed one ends with it.
  std::erase_if(gone,
                [](const SceneObject* object) { return object->Parent() && !object->Parent()->IsAlive(); });
  std::set<SceneObject::Siblings*> families;
  for (SceneObject* object : gone) families.insert(&object->OwnSiblings());
  for (SceneObject::Siblings* family : families)
    std::erase_if(*family, [](const auto& object) { return !object->IsAlive(); });
}

void Scene::Unload() {
  std::vector<SceneObject*> ending;
  for (const auto& root : Roots)
    if (!root->kept_) ending.push_back(root.get());
  // Nobody ends before all were told, so that they still find each other.
  for (SceneObject* root : ending) root->SetActive(false);
  for (SceneObject* root : ending) root->RunDestroyedHooks();
  for (SceneObject* root : ending) root->Destroy();
  FreeDestroyed();
}

void Scene::Build(const std::function<void()>& build) {
  std::set<std::type_index> kept;
  for (const auto& root : Roots)
    for (const Component* component : root->AllBelow<Component>(true))
      if (component->IsManager()) kept.insert(typeid(*component));

  const Assembly assembly;
  try {
    build();
  } catch (...) {
    // Otherwise CreateWaiting would still find the components of a failed build.
    uncreated_.clear();
    throw;
  }
  for (Component* component : uncreated_)
    if (component->IsManager() && kept.contains(typeid(*component))) component->Object().Destroy();
  FreeDestroyed();
}

// The lives end first, so that a Ref reads none while the tree is taken down. componentsAdded_
// goes on counting, because Manager compares it with the count at its last vain search.
void Scene::Clear() {
  for (const auto& root : Roots) root->EndLives();
  for (Components* list : {&steps_, &lateSteps_, &focus_, &firstRuns_, &uncreated_}) list->clear();
  destroyed_.clear();
  startingUp_ = false;
  Roots.clear();
}

}  // namespace engine
