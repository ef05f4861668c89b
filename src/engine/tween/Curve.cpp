/*
 * Joins keyed points with cubic pieces, each shaped by its two keys and by slopes taken from the
 * neighbouring keys. At searches the keys by X, so they must stand in rising order.
 */
#include "engine/tween/Curve.h"

#include <algorithm>

namespace engine {

namespace {

float SlopeBetween(Vec2 a, Vec2 b) {
  return b.X > a.X ? (b.Y - a.Y) / (b.X - a.X) : 0;
}

// Flat at a peak, else nearer to the gentler of its neighbours' slopes: so the line never overshoots a key.
float SlopeAt(float before, float after) {
  return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

}  // namespace

Curve Curve::Even(const std::vector<float>& values) {
  Curve curve;
  // At least 1, so a single value gets time 0 and not 0 / 0; three values get 0, 0.5 and 1.
  const float last = std::max(1.0f, float(values.size()) - 1);
  for (std::size_t i = 0; i < values.size(); ++i) curve.keys_.push_back({float(i) / last, values[i]});
  return curve;
}

float Curve::At(float time) const {
  if (keys_.empty()) return 0;
  if (time <= keys_.front().X) return keys_.front().Y;
  if (time >= keys_.back().X) return keys_.back().Y;

  const auto to = std::ranges::upper_bound(keys_, time, {}, &Vec2::X), from = to - 1;
  // time lies strictly between the ends here, so both keys exist and width is above 0, even if two
  // keys share an X.
  const float width = to->X - from->X, slope = SlopeBetween(*from, *to);
  const float leaving = from == keys_.begin() ? slope : SlopeAt(SlopeBetween(from[-1], *from), slope);
  const float arriving = to + 1 == keys_.end() ? slope : SlopeAt(slope, SlopeBetween(*to, to[1]));
  const float t = (time - from->X) / width, t2 = t * t, t3 = t2 * t;
  return from->Y * (2 * t3 - 3 * t2 + 1) + leaving * width * (t3 - 2 * t2 + t) + to->Y * (3 * t2 - 2 * t3) +
         arriving * width * (t3 - t2);
}

}  // namespace engine
