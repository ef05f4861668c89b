/*
 * Lists what is visible in the scene from back to front, for drawing and for finding what lies
 * under a finger. Walk goes down the object tree with a Scope that drawables shape for their
 * object and all below it, notes one Seen for each drawable that qualifies, and sorts them. Draw
 * goes through that list forwards, FindCatcher backwards.
 */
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

  // Compared one after the other.
  Standing Among;        // of itself, its group or its canvas
  int GroupTurn;         // when the tree came to it, or to its group
  Standing WithinGroup;  // of the world
  int Turn;
};

class Walk {
 public:
  // All that is seen, from back to front.
  static const std::vector<const Seen*>& Take(bool forFinger) {
    // Both lists are reused, so a result holds only until the next Take, and no Take may start
    // while one is still being read.
    static std::vector<Seen> seen;
    static std::vector<const Seen*> ordered;
    seen.clear();
    Scope world;
    world.ForFinger = forFinger;
    if (const Camera* camera = Camera::Get().Get()) world.ToWindow = camera->Projection();
    Walk walk(seen);
    for (const auto& root : Scenes::Roots()) walk.Visit(*root, world);
    ordered.clear();
    // Pointers are taken only after the walk, because a growing vector would move its entries.
    for (const Seen& each : seen) ordered.push_back(&each);
    std::ranges::sort(ordered, [](const Seen* a, const Seen* b) {
      return std::tie(a->Among, a->GroupTurn, a->WithinGroup, a->Turn) <
             std::tie(b->Among, b->GroupTurn, b->WithinGroup, b->Turn);
    });
    return ordered;
  }

 private:
  struct Scope : DrawScope {
    float GroupNearness = 0;
    int GroupTurn = 0;
  };

  explicit Walk(std::vector<Seen>& seen) : seen_(seen) {}

  // The scope is a copy: what an object changes in it reaches its children, but not its siblings.
  void Visit(const SceneObject& object, Scope scope) {
    if (!object.Active()) return;
    const bool wasGrouped = scope.Group.has_value();
    // All drawables of the object shape the scope before the first is added, so their order among
    // the components doesn't decide which of them it applies to.
    ForEachDrawable(object, [&](Drawable& drawable) {
      drawable.Settle();
      drawable.Shape(scope);
    });
    // Only the outermost group sets these; one within it keeps the outer values. The shared turn
    // keeps two groups with equal standing from mixing.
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
    // A finger looks only at canvases that catch rays, whatever their alpha; drawing skips what is
    // fully transparent.
    if (scope.ForFinger ? !(scope.Canvas && scope.CatchesRays) : scope.Alpha <= 0) return;
    const Affine toWindow = scope.ToWindow * drawable.Object().ToWorld();
    // A determinant of zero means no area to draw, and no inverse for FindCatcher to use.
    const bool isFlat = toWindow.A * toWindow.D == toWindow.B * toWindow.C;
    if (isFlat) return;

    Seen seen{&drawable, {toWindow, scope.Alpha}, scope.Clip};
    seen.GroupTurn = seen.Turn = NextTurn();
    // On a canvas the nearness stays 0, so the order in the tree decides.
    if (scope.Canvas) {
      seen.Among.Place = *scope.Canvas;
    } else {
      seen.Among = {drawable.Standing(), -drawable.Object().Position().Z};
      if (scope.Group) {
        // Its own standing moves inwards to sort it among the group's members, and the group's
        // takes its place outside.
        seen.WithinGroup = std::exchange(seen.Among, {*scope.Group, scope.GroupNearness});
        seen.GroupTurn = scope.GroupTurn;
      }
    }
    seen_.push_back(seen);
  }

  // The number noted so far: it grows with each entry, and a group gets the same turn as its first
  // member.
  int NextTurn() const { return int(seen_.size()); }

  std::vector<Seen>& seen_;
};

}  // namespace

void SceneDrawer::Draw(Painter& painter) {
  std::optional<Rect> clip;
  for (const Seen* seen : Walk::Take(false)) {
    if (seen->Clip != clip) painter.SetClip(clip = seen->Clip);
    RunGuardedEachFrame(seen->What, [&] { seen->What->Draw(painter, seen->Place); });
  }
  // Leaves the painter without a clip for whoever draws next.
  if (clip) painter.SetClip(std::nullopt);
}

Drawable* SceneDrawer::FindCatcher(Vec2 pixel) {
  const std::vector<const Seen*>& all = Walk::Take(true);
  const auto catches = [&](const Seen* seen) {
    return (!seen->Clip || seen->Clip->Contains(pixel)) &&
           seen->What->Catches(seen->Place.ToWindow.Inverse().Apply(pixel));
  };
  // From the back of the list, so the frontmost catcher wins. The pixel is turned into each
  // drawable's own space for the test.
  const auto found = std::find_if(all.rbegin(), all.rend(), catches);
  return found == all.rend() ? nullptr : (*found)->What;
}

}  // namespace engine
