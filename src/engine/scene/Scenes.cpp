/*
 * Notes which scene is wanted and changes to it in FinishLoad: the old one is unloaded, scene time
 * goes back to 0, then the new one is built and started up.
 */
#include "engine/scene/Scenes.h"

#include <map>
#include <stdexcept>
#include <utility>

#include "engine/scene/Time.h"

namespace engine {

namespace {

struct Plan {
  std::function<void()> Build, StartUp;
};
std::map<std::string, Plan, std::less<>> plans;
std::string requested, current;

}  // namespace

void Scenes::Register(std::string name, std::function<void()> build, std::function<void()> startUp) {
  plans.insert_or_assign(std::move(name), Plan{std::move(build), std::move(startUp)});
}

void Scenes::Load(std::string_view name) {
  if (!plans.contains(name)) throw std::invalid_argument("no scene is named \"" + std::string(name) + '"');
  requested = name;
}

const std::string& Scenes::CurrentName() {
  return current;
}

bool Scenes::FinishLoad() {
  if (requested.empty()) return false;
  Scene& scene = Scene::Current();
  scene.Unload();
  // Taken after Unload, so a hook of the ending scene may still change the request, and emptied
  // before the build, which may ask for the next load.
  current = std::exchange(requested, {});
  Time::BeginScene();
  // A copy, since the build may register this name anew.
  const Plan plan = plans.at(current);
  scene.BeginStartUp();
  scene.Build(plan.Build);
  if (plan.StartUp) plan.StartUp();
  scene.EndStartUp();
  return true;
}

void Scenes::Leave() {
  Scene::Current().Clear();
  requested.clear();
  current.clear();
}

}  // namespace engine
