#include "engine/world/SceneDrawer.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "engine/scene/Guard.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Camera.h"
#include "engine/world/Drawable.h"
#include "engine/world/Painter.h"

namespace engine {
namespace {

struct Standing {
  Sorting Place;
  float Nearness = 0;

  friend bool operator<(const Standing& a, const Standing& b) {
    return std::tie(a.Place, a.Nearness) < std::tie(b.Place, b.Nearness);
  }
};

struct Seen {
  Drawable* What;
  DrawPlace Place;
  std::optional<Rect> Clip;
  bool CatchesRays;

  Standing Among;        // of itself, its group or its canvas
  int Turn;              // in the tree, the same for all of a group
  Standing WithinGroup;  // of the world
  int TurnWithinGroup;
};

class Walk {
 public:
  // All that is seen, from back to front.
  static const std::vector<Seen>& Take(bool forFinger) {
    static std::vector<Seen> seen;
    seen.clear();
    Scope world;
    world.ForFinger = forFinger;
    if (const Camera* camera = Camera::Get().Get()) world.ToWindow = camera->Projection();
    Walk walk(seen);
    for (const auto& root : Scenes::Roots()) walk.Visit(*root, world);
    std::ranges::sort(seen, [](const Seen& a, const Seen& b) {
      return std::tie(a.Among, a.Turn, a.WithinGroup, a.TurnWithinGroup) <
             std::tie(b.Among, b.Turn, b.WithinGroup, b.TurnWithinGroup);
    });
    return seen;
  }

 private:
  struct Scope : DrawScope {
    float GroupNearness = 0;
    int GroupTurn = 0;
  };

  explicit Walk(std::vector<Seen>& seen) : seen_(seen) {}

  void Visit(const SceneObject& object, Scope scope) {
    if (!object.Active()) return;
    const bool wasGrouped = scope.Group.has_value();
    ForEachDrawable(object, [&](Drawable& drawable) {
      drawable.Settle();
      drawable.Shape(scope);
    });
    if (scope.Group && !wasGrouped) {
      scope.GroupNearness = -object.Position().Z;
      scope.GroupTurn = NextTurn();
    }
    ForEachDrawable(object, [&](Drawable& drawable) { Add(drawable, scope); });
    for (const auto& child : object.Children()) Visit(*child, scope);
  }

  template <class Act>
  static void ForEachDrawable(const SceneObject& object, Act&& act) {
    for (const auto& component : object.Components()) {
      Drawable* drawable = component->AsDrawable();
      if (drawable && drawable->Enabled()) RunGuardedEachFrame(drawable, [&] { act(*drawable); });
    }
  }

  void Add(Drawable& drawable, const Scope& scope) {
    Seen& seen = seen_.emplace_back(Seen{&drawable});
    seen.Place = {scope.ToWindow * drawable.Object().ToWorld(), scope.Alpha};
    seen.Clip = scope.Clip;
    seen.CatchesRays = scope.Canvas && scope.CatchesRays;
    seen.Turn = seen.TurnWithinGroup = NextTurn();
    if (scope.Canvas) {
      seen.Among = {*scope.Canvas};
      return;
    }
    seen.Among = {drawable.Standing(), -drawable.Object().Position().Z};
    if (!scope.Group) return;
    seen.WithinGroup = std::exchange(seen.Among, {*scope.Group, scope.GroupNearness});
    seen.Turn = scope.GroupTurn;
  }

  int NextTurn() const { return int(seen_.size()); }

  std::vector<Seen>& seen_;
};

}  // namespace

void SceneDrawer::Draw(Painter& painter) {
  std::optional<Rect> clip;
  for (const Seen& seen : Walk::Take(false)) {
    if (seen.Clip != clip) painter.SetClip(clip = seen.Clip);
    RunGuardedEachFrame(seen.What, [&] { seen.What->Draw(painter, seen.Place); });
  }
  if (clip) painter.SetClip(std::nullopt);
}

Drawable* SceneDrawer::FindCatcher(Vec2 pixel) {
  const std::vector<Seen>& all = Walk::Take(true);
  const auto catches = [&](const Seen& seen) {
    return seen.CatchesRays && (!seen.Clip || seen.Clip->Contains(pixel)) &&
           seen.What->Catches(seen.Place.ToWindow.Inverse().Apply(pixel));
  };
  const auto found = std::find_if(all.rbegin(), all.rend(), catches);
  return found == all.rend() ? nullptr : found->What;
}

}  // namespace engine
