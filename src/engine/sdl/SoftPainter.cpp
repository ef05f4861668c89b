/*
 * Collects triangles and draws them on the processor, row by row. Draw turns each triangle's
 * places to count from the top and keeps it with the clip and page level of that moment; nothing
 * is painted until Finish, which shares strips of rows among threads. DrawStrip lays the ground
 * and has Fill draw the triangles that reach the strip in the order they came, so later ones lie
 * on top. Fill walks the page in fixed-point steps and blends colours already multiplied by their
 * alpha. Clear comes before the draws of a frame, as it drops whatever was collected.
 */
#include "engine/sdl/SoftPainter.h"

#include <algorithm>
#include <atomic>
#include <bit>
#include <cmath>
#include <cstring>
#include <thread>
#include <utility>

#include "engine/sdl/PngFile.h"
#include "engine/world/AtlasPage.h"

namespace engine {
namespace {

// Four channels side by side, 0 to 255 with room to multiply by a weight of up to 256.
using Channels [[gnu::vector_size(8)]] = std::uint16_t;
using TwoPixels [[gnu::vector_size(16)]] = std::uint16_t;
using FourPixels [[gnu::vector_size(32)]] = std::uint16_t;
using Weights [[gnu::vector_size(16)]] = float;
using Bytes4 [[gnu::vector_size(4)]] = std::uint8_t;
using Bytes8 [[gnu::vector_size(8)]] = std::uint8_t;
using Bytes16 [[gnu::vector_size(16)]] = std::uint8_t;

// Places on a page are whole numbers with 16 bits after the point: 98304 is 1.5.
constexpr int FractionBits = 16;
constexpr unsigned MostThreads = 4;
// Few enough to stay in a processor's cache while layer after layer is drawn onto them.
constexpr int RowsInAStrip = 48;
constexpr float One = 1 << FractionBits;

Channels Unpack(std::uint32_t pixel) {
  return __builtin_convertvector(std::bit_cast<Bytes4>(pixel), Channels);
}
std::uint32_t Pack(Channels pixel) {
  return std::bit_cast<std::uint32_t>(__builtin_convertvector(pixel, Bytes4));
}

TwoPixels UnpackTwo(const std::uint32_t* pixels) {
  Bytes8 bytes;
  std::memcpy(&bytes, pixels, sizeof(bytes));
  return __builtin_convertvector(bytes, TwoPixels);
}

// A value that changes evenly over the window.
template <class Value>
struct Plane {
  Value PerColumn, PerRow, AtOrigin;

  // Through three values at three places.
  Plane(const Vec2 (&places)[3], Value a, Value b, Value c) {
    // The area is signed and twice that of the triangle. The sign cancels in the divisions, so
    // either winding gives the same plane.
    const Vec2 toB = places[1] - places[0], toC = places[2] - places[0];
    const float area = toB.X * toC.Y - toB.Y * toC.X;
    PerColumn = ((b - a) * toC.Y - (c - a) * toB.Y) / area;
    PerRow = ((c - a) * toB.X - (b - a) * toC.X) / area;
    AtOrigin = a - PerColumn * places[0].X - PerRow * places[0].Y;
  }
  Value At(float x, float y) const { return AtOrigin + PerColumn * x + PerRow * y; }
};

// Weights of 256 stand for 1.
Channels ToWeights(Color tint, Blend blend) {
  const auto weight = [](float part) {
    return std::uint16_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 256));
  };
  // Colour that covers nothing is added to what is there.
  return Channels{weight(tint.R * tint.A), weight(tint.G * tint.A), weight(tint.B * tint.A),
                  blend == Blend::Add ? std::uint16_t(0) : weight(tint.A)};
}

Channels Tinted(Channels color, Channels weights) {
  // Adding 128 rounds to the nearest, and the largest case still fits 16 bits: 255 * 256 + 128 =
  // 65408, which gives 255 again.
  return (color * weights + 128) >> 8;
}

std::uint32_t Over(Channels color, std::uint32_t below) {
  const Channels alpha = __builtin_shufflevector(color, color, 3, 3, 3, 3);
  // The shift adds 1 from alpha 128 up, so alpha 255 keeps 0 of what is below, while alpha 0 keeps
  // 256, which is all of it. Added colours can pass 255 and are capped before Pack drops the high
  // bits.
  const Channels sum = color + ((Unpack(below) * (256 - alpha - (alpha >> 7))) >> 8);
  return Pack(sum > 255 ? Channels{255, 255, 255, 255} : sum);
}

void FillEvenly(std::span<std::uint32_t> pixels, Channels color) {
  const std::uint32_t packed = Pack(color);
  if (packed == 0) return;
  if (color[3] == 255) return void(std::ranges::fill(pixels, packed));

  // The same share as in Over, so pixels done by fours match the rest done one by one.
  const auto kept = std::uint16_t(256 - color[3] - (color[3] >> 7));
  const auto colors = std::bit_cast<Bytes16>(std::array{packed, packed, packed, packed});
  for (; pixels.size() >= 4; pixels = pixels.subspan(4)) {
    Bytes16 four;
    std::memcpy(&four, pixels.data(), sizeof(four));
    four = __builtin_convertvector((__builtin_convertvector(four, FourPixels) * kept) >> 8, Bytes16);
    // Bytes wrap round, so what is kept is first cut to the room left: over colour 200 there is
    // room for ~200 = 55, so a kept 100 becomes 55 and the sum 255.
    four = colors + (four < ~colors ? four : ~colors);
    std::memcpy(pixels.data(), &four, sizeof(four));
  }
  for (std::uint32_t& pixel : pixels) pixel = Over(color, pixel);
}

// Goes over a page while a row of the window is drawn. Places are in pixel centres, with `FractionBits`.
struct PageWalk {
  const std::uint32_t* Page;
  int Side;
  // X and Y must stay from 0 to below Side - 1, since the pixels to the right and below are read
  // too. Fill clamps both ends of a row for that.
  int X, Y, StepX, StepY;

  void Step(int steps) {
    X += steps * StepX;
    Y += steps * StepY;
  }
  // The upper left of the four pixels around its place.
  const std::uint32_t* Corner() const {
    return Page + std::ptrdiff_t(Y >> FractionBits) * Side + (X >> FractionBits);
  }
  bool IsOnNothing() const {
    const std::uint32_t* corner = Corner();
    return (corner[0] | corner[1] | corner[Side] | corner[Side + 1]) == 0;
  }
  Channels Mixed() const {
    // The upper 8 bits of the fraction are the weight: at X = 2.25 right is 64, a quarter of the
    // right pixel and 192 parts of the left. Each pair adds up to 256, so the sums fit 16 bits.
    const auto right = std::uint16_t((X >> 8) & 255), low = std::uint16_t((Y >> 8) & 255);
    const TwoPixels column =
        (UnpackTwo(Corner()) * std::uint16_t(256 - low) + UnpackTwo(Corner() + Side) * low) >> 8;
    return (__builtin_shufflevector(column, column, 0, 1, 2, 3) * std::uint16_t(256 - right) +
            __builtin_shufflevector(column, column, 4, 5, 6, 7) * right) >>
           8;
  }
  // How many of so many steps it sees the colour that it sees now. Most of a panel or a backdrop is like
  // that.
  int StepsAlike(int most) const {
    if (StepY != 0 || StepX < 0) return 1;
    if (StepX == 0) return most;
    const std::uint32_t *upper = Corner(), *lower = upper + Side;
    const int fraction = X & ((1 << FractionBits) - 1);
    // The last column that the walk itself would read, so the comparison goes no further.
    const int reach = ((fraction + (most - 1) * StepX) >> FractionBits) + 1;
    int alike = 0;
    while (alike < reach && upper[alike + 1] == upper[0] && lower[alike + 1] == lower[0]) ++alike;
    // Places before column alike mix only equal pixels. With fraction 0, a step of 0.25 (16384)
    // and alike 2, that is 131071 / 16384 + 1 = 8 steps, from 0 to 1.75.
    return alike == 0 ? 1 : std::min(most, ((alike << FractionBits) - fraction - 1) / StepX + 1);
  }
};

void FillTinted(std::span<std::uint32_t> pixels, PageWalk walk, Channels tint) {
  for (std::size_t x = 0; x < pixels.size();) {
    const int alike = walk.StepsAlike(int(pixels.size() - x));
    if (alike > 1)
      FillEvenly(pixels.subspan(x, alike), Tinted(walk.Mixed(), tint));
    else if (!walk.IsOnNothing())
      pixels[x] = Over(Tinted(walk.Mixed(), tint), pixels[x]);
    walk.Step(alike);
    x += alike;
  }
}

bool IsZero(Weights weights) {
  return weights[0] == 0 && weights[1] == 0 && weights[2] == 0 && weights[3] == 0;
}

// Where a row crosses the side of a triangle. Neighbours that share a side get the very same answer.
void Widen(Vec2 a, Vec2 b, float row, float& left, float& right) {
  // Two triangles may name a shared side in opposite order; sorting its ends makes both round
  // alike.
  if (a.Y > b.Y || (a.Y == b.Y && a.X > b.X)) std::swap(a, b);
  // The upper end counts and the lower one doesn't, so level sides drop out here, before the
  // division by b.Y - a.Y.
  if (row < a.Y || row >= b.Y) return;
  const float x = a.X + (row - a.Y) * (b.X - a.X) / (b.Y - a.Y);
  left = std::min(left, x);
  right = std::max(right, x);
}

// The first pixel whose centre isn't before the place.
int FirstCentre(float place) {
  // 3.5 gives 3 and 3.6 gives 4. As it serves for the start and for the excluded end of a range, a
  // pixel between two neighbours goes to just one of them.
  return int(std::ceil(place - 0.5f));
}

}  // namespace

SoftPainter::SoftPainter(int width, int height)
    : width_(width), height_(height), clip_{0, 0, width, height}, pixels_(std::size_t(width) * height) {}

void SoftPainter::Clear(Color ground) {
  triangles_.clear();
  SetClip(std::nullopt);
  ground_ = Pack(Tinted(Unpack(~0u), ToWeights(ground.WithAlpha(1), Blend::Normal)));
}

std::span<const std::uint32_t> SoftPainter::Finish() {
  std::atomic<int> nextRow = 0;
  const auto drawStrips = [&] {
    // Each thread takes the next strip until none is left. Strips share no rows, so pixels_ needs
    // no lock: 100 rows make strips from 0, 48 and 96, the last 4 rows high.
    for (int top; (top = nextRow.fetch_add(RowsInAStrip)) < height_;)
      DrawStrip(top, std::min(top + RowsInAStrip, height_));
  };
  std::vector<std::jthread> threads;
  // The calling thread draws too, so at most three are started, and none if the number of
  // processors is unknown and given as 0.
  while (threads.size() + 1 < std::min(std::thread::hardware_concurrency(), MostThreads))
    threads.emplace_back(drawStrips);
  drawStrips();
  // Joins the threads, which read triangles_ until then.
  threads.clear();
  triangles_.clear();
  return pixels_;
}

// Draws the collected frame itself, in place of a call to Finish; after one, only the bare ground
// would be left to save.
void SoftPainter::SavePng(const std::string& path) {
  WritePng(path, width_, height_, Finish());
}

void SoftPainter::SetClip(std::optional<Rect> clip) {
  const Rect part = clip.value_or(Rect{{0, 0}, WindowSize()});
  const auto within = [](float place, int most) { return std::clamp(int(std::lround(place)), 0, most); };
  // Top and bottom change places: at height 600, Y from 100 to 250 becomes rows 350 to 500.
  clip_ = {within(part.Min.X, width_), within(float(height_) - part.Max.Y, height_),
           within(part.Max.X, width_), within(float(height_) - part.Min.Y, height_)};
}

void SoftPainter::Draw(int page, Blend blend, std::span<const Vertex> vertices,
                       std::span<const std::uint16_t> corners) {
  if (corners.empty()) return;
  AtlasPage& atlas = AtlasPage::Get(page);
  const int level = atlas.LevelFor(vertices[corners[0]], vertices[corners[1]], vertices[corners[2]]);
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    // Keeps only a view of the page's pixels, which must stay where they are until Finish has
    // drawn them.
    Triangle& triangle = triangles_.emplace_back(atlas.Pixels(level), atlas.Side(level), blend, clip_);
    for (int corner = 0; corner < 3; ++corner) {
      triangle.Corners[corner] = vertices[corners[i + corner]];
      triangle.Corners[corner].Place.Y = float(height_) - triangle.Corners[corner].Place.Y;
    }
    const auto& [a, b, c] = triangle.Corners;
    const auto [highest, lowest] = std::minmax({a.Place.Y, b.Place.Y, c.Place.Y});
    triangle.Clip.Top = std::max(clip_.Top, FirstCentre(highest));
    triangle.Clip.Bottom = std::min(clip_.Bottom, FirstCentre(lowest));
  }
}

void SoftPainter::DrawStrip(int top, int bottom) {
  std::ranges::fill(std::span(pixels_).subspan(std::size_t(top) * width_, std::size_t(bottom - top) * width_),
                    ground_);
  for (const Triangle& triangle : triangles_)
    if (triangle.Clip.Top < bottom && triangle.Clip.Bottom > top) Fill(triangle, top, bottom);
}

void SoftPainter::Fill(const Triangle& triangle, int top, int bottom) {
  const auto& [page, side, blend, clip, corners] = triangle;
  const Vec2 places[] = {corners[0].Place, corners[1].Place, corners[2].Place};
  const auto plane = [&](auto&& value) {
    return Plane<decltype(value(corners[0]))>(places, value(corners[0]), value(corners[1]),
                                              value(corners[2]));
  };
  // Half a pixel less, since PageWalk has the centres of the page's pixels at whole numbers.
  const Plane<float> texelX =
      plane([&](const Vertex& corner) { return corner.Texel.X * float(side) - 0.5f; });
  const Plane<float> texelY =
      plane([&](const Vertex& corner) { return corner.Texel.Y * float(side) - 0.5f; });
  const bool oneTint = corners[0].Tint == corners[1].Tint && corners[0].Tint == corners[2].Tint;
  const Channels tint = ToWeights(corners[0].Tint, blend);
  const Plane<Weights> tints = plane(
      [&](const Vertex& corner) { return __builtin_convertvector(ToWeights(corner.Tint, blend), Weights); });
  // One tint then serves the whole row, as in a shade that runs only from top to bottom.
  const bool isEvenAcross = oneTint || IsZero(tints.PerColumn);
  // Keeps the neighbour to the right or below on the page: with side 1024 the last place is
  // 1022.99, between pixels 1022 and 1023.
  const float last = float(side) - 1.01f;

  for (int y = std::max(top, clip.Top); y < std::min(bottom, clip.Bottom); ++y) {
    const float row = float(y) + 0.5f;
    float left = float(width_), right = 0;
    for (int i = 0; i < 3; ++i) Widen(places[i], places[(i + 1) % 3], row, left, right);
    const int first = std::max(clip.Left, FirstCentre(left)), end = std::min(clip.Right, FirstCentre(right));
    if (first >= end) continue;

    const auto fixedAt = [&](const Plane<float>& texel, int x) {
      return int(std::clamp(texel.At(float(x) + 0.5f, row), 0.0f, last) * One);
    };
    const auto tintAt = [&](int x) {
      return oneTint ? tint : __builtin_convertvector(tints.At(float(x) + 0.5f, row), Channels);
    };
    // A row of one pixel has no distance to divide by, hence at least 1. Both ends are clamped and
    // the division rounds towards zero, so the places between them stay on the page.
    const int u = fixedAt(texelX, first), v = fixedAt(texelY, first), steps = std::max(1, end - 1 - first);
    PageWalk walk{page.data(),
                  side,
                  u,
                  v,
                  (fixedAt(texelX, end - 1) - u) / steps,
                  (fixedAt(texelY, end - 1) - v) / steps};
    std::uint32_t* target = &pixels_[std::size_t(y) * width_];
    if (isEvenAcross) {
      FillTinted({target + first, target + end}, walk, tintAt(first));
    } else {
      for (int x = first; x < end; ++x, walk.Step(1))
        target[x] = Over(Tinted(walk.Mixed(), tintAt(x)), target[x]);
    }
  }
}

}  // namespace engine
