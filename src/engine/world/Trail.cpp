/*
 * Remembers where its object was lately and draws a glowing strip through those places. OnLateStep
 * adds to and trims the list; Draw only reads it, and both use real time, so the ages agree.
 */
#include "engine/world/Trail.h"

#include <algorithm>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Painter.h"
#include "engine/world/Pieces.h"

namespace engine {

void Trail::OnLateStep() {
  const double now = Time::Real();
  const Vec2 place = Object().Position().Flat();
  if (passed_.empty() || passed_.front().Place != place) passed_.push_front({place, now});
  // The oldest are at the back, so trimming stops at the first one young enough. An object at rest
  // loses its whole tail this way.
  while (now - passed_.back().Time > Seconds) {
    passed_.pop_back();
    if (passed_.empty()) break;
  }
}

void Trail::Draw(Painter& painter, const DrawPlace& place) {
  if (passed_.size() < 2) return;
  static const Picture& glow = Pictures::Get("Glow");
  // The places are in the scene, while ToWindow starts from the object's own space, so they are
  // first brought back there.
  const Affine toWindow = place.ToWindow * Object().ToWorld().Inverse();
  const double now = Time::Real();
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> corners;
  for (std::size_t i = 0; i < passed_.size(); ++i) {
    // The direction comes from both neighbours; at either end the place itself stands in for the
    // missing one.
    const Vec2 way = passed_[i ? i - 1 : 0].Place - passed_[i + 1 < passed_.size() ? i + 1 : i].Place;
    const float freshness = 1 - float((now - passed_[i].Time) / Seconds);
    const float width = i == 0 ? 0 : Width * freshness;  // it begins in a point
    const Vec2 aside = Vec2{-way.Y, way.X} * (width / 2 / std::max(way.Length(), 1e-6f));
    const engine::Color tint = color_.WithAlpha(color_.A * place.Alpha * freshness);
    const auto corner = std::uint16_t(vertices.size());
    vertices.push_back({toWindow.Apply(passed_[i].Place + aside), Pieces::TexelAt(glow, {0, 0.5f}), tint});
    vertices.push_back({toWindow.Apply(passed_[i].Place - aside), Pieces::TexelAt(glow, {1, 0.5f}), tint});
    if (i == 0) continue;
    // Two triangles join this pair to the one before: at corner 2 they are 0, 1, 3 and 0, 3, 2.
    for (const int back : {-2, -1, 1, -2, 1, 0}) corners.push_back(std::uint16_t(corner + back));
  }
  painter.Draw(glow.Page, Blend::Add, vertices, corners);
}

}  // namespace engine
