/*
 * Computes the colour of a shape at a given place from its distance to the edge. Fit has to run
 * before At, because it stores half the box and the corners in pixels that the distance is
 * measured against. At turns the distance into cover and rim and mixes them with the fill for that
 * height. The form matters to Fit and Distance alone, so a new form needs no change in how edges
 * and colours are worked out.
 */
#include "Shape.h"

#include <cmath>
#include <limits>
#include <map>
#include <numbers>

using engine::Color;
using engine::Vec2;

namespace {

constexpr float EdgeRoom = 0.5f;  // keeps the smooth edge within the box

float Dot(Vec2 a, Vec2 b) {
  return a.X * b.X + a.Y * b.Y;
}

float ToSegment(Vec2 place, Vec2 from, Vec2 to) {
  const Vec2 along = to - from;
  // Clamping keeps the nearest point on the segment: from (0, 0) to (10, 0), the place (13, 4)
  // gives 1.3, cut to 1, and so a distance of 5. The lower bound avoids dividing by zero when both
  // ends coincide.
  const float part = std::clamp(Dot(place - from, along) / std::max(Dot(along, along), 1e-6f), 0.0f, 1.0f);
  return (place - from - along * part).Length();
}

float ToPolygon(Vec2 place, const std::vector<Vec2>& corners) {
  float nearest = std::numeric_limits<float>::max();
  bool inside = false;
  for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
    const Vec2 a = corners[before], b = corners[i];
    nearest = std::min(nearest, ToSegment(place, a, b));
    // Each edge crossed on the way to the right flips inside. Comparing both ends with the same
    // strict sign counts a shared corner once and skips level edges, whose division would be by
    // zero.
    if ((a.Y > place.Y) != (b.Y > place.Y) && place.X < a.X + (b.X - a.X) * (place.Y - a.Y) / (b.Y - a.Y)) {
      inside = !inside;
    }
  }
  return inside ? -nearest : nearest;
}

std::vector<Vec2> StarCorners(int rays, float waist) {
  std::vector<Vec2> corners;
  for (int i = 0; i < rays * 2; ++i) {
    // Begins straight up and goes round in steps of half a ray: 5 rays give 10 corners, 36 degrees
    // apart, of which every second one is drawn in to the waist.
    const float angle = std::numbers::pi_v<float> * (0.5f + float(i) / float(rays));
    corners.push_back(Vec2{std::cos(angle), std::sin(angle)} * (i % 2 == 0 ? 1.0f : waist));
  }
  return corners;
}

// A smooth line through all points: it passes each one in the direction from the one before to the one after.
std::vector<Vec2> Bent(const std::vector<Vec2>& points, bool isClosed) {
  constexpr int Pieces = 8;
  const int count = int(points.size()), ends = isClosed ? count : count - 1;
  // A closed line wraps around, an open one repeats its end points as the missing neighbours.
  const auto at = [&](int i) { return points[isClosed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
  std::vector<Vec2> bent;
  for (int i = 0; i < ends; ++i) {
    const Vec2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
    for (int piece = 0; piece < Pieces; ++piece) {
      const float t = float(piece) / Pieces;
      // A cubic that yields b at t = 0 and nears c as t nears 1. Since t stops at 7/8, c comes
      // from the next round, and an open line needs its last point added below. Four points give
      // 32 when closed and 25 when open.
      bent.push_back((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                      (b * 3 - a - c * 3 + d) * (t * t * t)) *
                     0.5f);
    }
  }
  if (!isClosed) bent.push_back(points.back());
  return bent;
}

Shape Polygon(std::vector<Vec2> points) {
  Shape shape;
  shape.Form = Shape::Kind::Polygon;
  shape.Points = std::move(points);
  return shape;
}

Shape Line(std::vector<Vec2> points) {
  Shape shape;
  shape.Form = Shape::Kind::Line;
  shape.Points = std::move(points);
  return shape;
}

Shape Of(Shape::Kind kind, bool bends = false) {
  Shape shape;
  shape.Form = kind;
  shape.Bends = bends;
  return shape;
}

}  // namespace

const Shape* FindNamedShape(const std::string& name) {
  // Built on the first call and kept until the program ends, so the pointers handed out stay
  // valid. ReadShape copies the entry before changing it.
  static const std::map<std::string, Shape> Shapes = {
      {"plain", Of(Shape::Kind::Plain)},
      {"panel", Of(Shape::Kind::Panel)},
      {"circle", Of(Shape::Kind::Circle)},
      {"ring", Of(Shape::Kind::Ring)},
      {"star", Of(Shape::Kind::Star)},
      {"polygon", Of(Shape::Kind::Polygon)},
      {"line", Of(Shape::Kind::Line)},
      {"blob", Of(Shape::Kind::Polygon, true)},
      {"curve", Of(Shape::Kind::Line, true)},
      {"triangle", Polygon({{0, 1}, {1, -1}, {-1, -1}})},
      {"diamond", Polygon({{0, 1}, {1, 0}, {0, -1}, {-1, 0}})},
      {"hexagon", Polygon({{0, 1}, {0.87f, 0.5f}, {0.87f, -0.5f}, {0, -1}, {-0.87f, -0.5f}, {-0.87f, 0.5f}})},
      {"shield", Polygon({{-0.9f, 0.9f},
                          {0.9f, 0.9f},
                          {0.9f, -0.1f},
                          {0.5f, -0.65f},
                          {0, -1},
                          {-0.5f, -0.65f},
                          {-0.9f, -0.1f}})},
      {"ribbon", Polygon({{-1, 0.7f}, {1, 0.7f}, {0.75f, 0}, {1, -0.7f}, {-1, -0.7f}, {-0.75f, 0}})},
      {"arrow", Polygon({{0, 1},
                         {0.85f, 0.1f},
                         {0.36f, 0.1f},
                         {0.36f, -1},
                         {-0.36f, -1},
                         {-0.36f, 0.1f},
                         {-0.85f, 0.1f}})},
      {"tick", Line({{-0.85f, 0}, {-0.3f, -0.6f}, {0.85f, 0.65f}})},
      {"cross", Line({{-0.75f, 0.75f}, {0.75f, -0.75f}, {0, 0}, {0.75f, 0.75f}, {-0.75f, -0.75f}})},
      {"plus", Line({{0, 0.8f}, {0, -0.8f}, {0, 0}, {0.8f, 0}, {-0.8f, 0}})},
  };
  const auto found = Shapes.find(name);
  return found == Shapes.end() ? nullptr : &found->second;
}

void Shape::Fit(Vec2 halfSize) {
  half_ = halfSize - Vec2{EdgeRoom, EdgeRoom};
  // Distance later widens the form by the corner or half the thickness, so the corners move
  // inwards by as much. With half a box of 64 and a corner of 8 they lie at up to 55.5, and the
  // edge comes out at 63.5.
  const float inset = Form == Kind::Line ? Thickness / 2 : Corner;
  corners_ = Form == Kind::Star ? StarCorners(Rays, Waist) : Points;
  if (Bends) corners_ = Bent(corners_, Form == Kind::Polygon);
  for (Vec2& corner : corners_) corner = corner * (half_ - Vec2{inset, inset});
}

float Shape::Distance(Vec2 place) const {
  const float smaller = std::min(half_.X, half_.Y);
  switch (Form) {
    case Kind::Plain:
      // Endlessly deep inside, so the whole box is covered, with neither a soft edge nor a rim.
      return -std::numeric_limits<float>::max();
    case Kind::Panel: {
      // A corner can't exceed half the shorter side, where the panel has become a pill. With
      // halves of 50 and 30 and a corner of 10, the place (48, 28) gives out = (8, 8) and a
      // distance of 11.3 - 10 = 1.3, just outside.
      const float corner = std::min(Corner, smaller);
      const Vec2 out{std::abs(place.X) - half_.X + corner, std::abs(place.Y) - half_.Y + corner};
      return Vec2{std::max(out.X, 0.0f), std::max(out.Y, 0.0f)}.Length() +
             std::min(std::max(out.X, out.Y), 0.0f) - corner;
    }
    case Kind::Circle:
      // Exact for a circle. In a longer box the edge is still right, but distances along the long
      // axis come out too short: with halves of 40 and 20, (60, 0) gives 10 instead of 20.
      return ((place * Vec2{1 / half_.X, 1 / half_.Y}).Length() - 1) * smaller;
    case Kind::Ring:
      // Measured from the middle of the band: with a radius of 50 and a thickness of 10, lengths
      // 40 and 50 give 0 and 45 gives -5. It stays round in a box that isn't square.
      return std::abs(place.Length() - smaller + Thickness / 2) - Thickness / 2;
    case Kind::Star:
    case Kind::Polygon:
      return ToPolygon(place, corners_) - Corner;
    case Kind::Line: {
      float nearest = std::numeric_limits<float>::max();
      for (std::size_t i = 1; i < corners_.size(); ++i) {
        nearest = std::min(nearest, ToSegment(place, corners_[i - 1], corners_[i]));
      }
      return nearest - Thickness / 2;
    }
  }
  return 0;
}

Color Shape::FillAt(float height) const {
  // With three colours the top gives 0, the middle 1 and the bottom 2; a quarter of the way down
  // gives 0.5, half of each of the first two. The limits below keep the bottom from reaching past
  // the last colour.
  const float step = std::clamp((half_.Y - height) / (2 * half_.Y), 0.0f, 1.0f) * float(Fill.size() - 1);
  const std::size_t above = std::min(std::size_t(step), Fill.size() - 1);
  return Lerp(Fill[above], Fill[std::min(above + 1, Fill.size() - 1)], step - float(above));
}

Pixel Shape::At(Vec2 place) const {
  const float distance = Distance(place);
  // A sharp edge fades over one pixel, half of it outside, for which EdgeRoom leaves space. A soft
  // one begins at the edge and is full only Softness further in.
  const float inside =
      Softness > 0 ? std::clamp(-distance / Softness, 0.0f, 1.0f) : std::clamp(0.5f - distance, 0.0f, 1.0f);
  if (inside == 0) return {};
  // The rim lies inside the edge and gives way to the fill over one pixel: at a width of 6, a
  // distance of -5.5 is all rim and -6.5 all fill.
  const float rim = RimWidth > 0 ? std::clamp(0.5f + distance + RimWidth, 0.0f, 1.0f) : 0;
  const float cover = Softness > 0 ? inside * inside * (3 - 2 * inside) : inside;
  // Colours are mixed before Pixel multiplies them by alpha; the cover then scales all four parts
  // alike.
  return Pixel(Lerp(FillAt(place.Y), Rim, rim)) * cover;
}
