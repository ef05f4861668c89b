/*
 * Works on pictures whose colours are already multiplied by their alpha: samples them between
 * pixels, sharpens, trims and lays them over each other, and grows a shape by a given width.
 * Growing rests on a distance map: SpreadSquares handles one row or column at a time, and Grown
 * runs it over all columns and then over all rows of that result.
 */
#include "Image.h"

#include <array>
#include <cmath>
#include <limits>

namespace {

// Stands for a pixel with nothing in it. It must stay far above any squared distance within a
// picture.
constexpr float Far = 1e9f;

// The lower envelope of parabolas rooted at each place: squared distances along one row or column.
void SpreadSquares(std::vector<float>& squares, std::vector<int>& roots, std::vector<float>& borders) {
  const int count = int(squares.size());
  // The heights are needed until the end, while squares is overwritten with the result.
  const std::vector<float> heights = squares;
  int last = 0;
  roots[0] = 0;
  // With minus infinity as its border the first root can never be dropped, so the search below
  // always stops.
  borders[0] = -std::numeric_limits<float>::infinity();
  for (int q = 1; q < count; ++q) {
    const auto cross = [&](int r) {
      // Where two parabolas cross: with equal heights at 0 and 3 it is 9 / 6 = 1.5, halfway. A
      // root whose crossing with the new one is not beyond its own border is nowhere the lowest,
      // and is dropped.
      return (heights[q] - heights[r] + float(q * q - r * r)) / float(2 * (q - r));
    };
    while (cross(roots[last]) <= borders[last]) --last;
    const float border = cross(roots[last]);
    roots[++last] = q;
    borders[last] = border;
  }
  int root = 0;
  // Roots and borders both rise from left to right, so root only moves forward and the whole pass
  // takes linear time.
  for (int q = 0; q < count; ++q) {
    while (root < last && borders[root + 1] < float(q)) ++root;
    const float away = float(q - roots[root]);
    squares[q] = away * away + heights[roots[root]];
  }
}

}  // namespace

// Red goes into the lowest byte and alpha into the highest. Values outside 0 to 1 are clamped
// first, so that no part spills into its neighbour.
std::uint32_t Pixel::Packed() const {
  const auto byte = [](float part) { return std::uint32_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
  return byte(R) | byte(G) << 8 | byte(B) << 16 | byte(A) << 24;
}

Pixel Image::Smooth(float x, float y) const {
  if (x < -1 || y < -1 || x > float(width_ + 1) || y > float(height_ + 1)) return {};
  // Pixel centres lie at halves: x = 2.5 gives column 2 alone, x = 3 an even mix of columns 2 and
  // 3. At the edges Get is asked for places outside the picture.
  const float left = std::floor(x - 0.5f), top = std::floor(y - 0.5f);
  const float right = x - 0.5f - left, low = y - 0.5f - top;
  const int column = int(left), row = int(top);
  return (Get(column, row) * (1 - right) + Get(column + 1, row) * right) * (1 - low) +
         (Get(column, row + 1) * (1 - right) + Get(column + 1, row + 1) * right) * low;
}

// What differs from its surroundings is made to differ more, but never beyond the colours that are there.
Pixel Image::Crisp(float x, float y, float zoom) const {
  constexpr float Reach = 1.1f, Slant = Reach * 0.7071f;
  constexpr engine::Vec2 Around[] = {{Reach, 0},     {-Reach, 0},     {0, Reach},      {0, -Reach},
                                     {Slant, Slant}, {-Slant, Slant}, {Slant, -Slant}, {-Slant, -Slant}};
  const auto rounded = [&](float atX, float atY) {
    return (Smooth(atX - 0.3f, atY - 0.3f) + Smooth(atX + 0.3f, atY - 0.3f) + Smooth(atX - 0.3f, atY + 0.3f) +
            Smooth(atX + 0.3f, atY + 0.3f)) *
           0.25f;
  };
  std::array<Pixel, std::size(Around)> around;
  std::ranges::transform(Around, around.begin(), [&](engine::Vec2 to) { return Smooth(x + to.X, y + to.Y); });
  Pixel pixel = rounded(x, y);
  // Alpha must come first, because each colour is then limited to the new alpha, as colours
  // multiplied by it can never exceed it.
  for (float Pixel::* part : {&Pixel::A, &Pixel::R, &Pixel::G, &Pixel::B}) {
    float least = pixel.*part, most = least;
    for (const Pixel& other : around)
      least = std::min(least, other.*part), most = std::max(most, other.*part);
    const float middle = (least + most) / 2;
    // With 0.2 and 0.6 around it, a value of 0.5 and a zoom of 3 becomes 0.4 + 0.3 = 0.7, which is
    // held at 0.6.
    pixel.*part = std::clamp(middle + (pixel.*part - middle) * zoom, least, most);
    pixel.*part = std::min(pixel.*part, pixel.A);
  }
  return pixel;
}

// Also true for a picture without pixels.
bool Image::IsClear() const {
  return std::ranges::all_of(pixels_, [](const Pixel& pixel) { return pixel.A == 0; });
}

void Image::Draw(const Image& over, int left, int top) {
  // The bounds cut off what would fall outside, so left and top may be negative: with left = -3
  // drawing starts at column 3 of the upper picture.
  for (int y = std::max(0, -top); y < std::min(over.height_, height_ - top); ++y) {
    for (int x = std::max(0, -left); x < std::min(over.width_, width_ - left); ++x) {
      Pixel& below = At(x + left, y + top);
      below = over.At(x, y).Over(below);
    }
  }
}

Image Image::Trimmed(int& left, int& top) const {
  int right = 0, bottom = 0;
  left = width_, top = height_;
  for (int y = 0; y < height_; ++y) {
    for (int x = 0; x < width_; ++x) {
      if (At(x, y).A == 0) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  // Nothing visible was found. The result is empty, and left and top stay at the width and height.
  if (right == 0) return {};
  Image trimmed(right - left, bottom - top);
  trimmed.Draw(*this, -left, -top);
  return trimmed;
}

Image Grown(const Image& image, float width, engine::Color color) {
  const int columns = image.Width(), rows = image.Height();
  std::vector<float> squares(std::size_t(columns) * rows);
  const std::size_t longest = std::size_t(std::max(columns, rows)) + 1;
  std::vector<int> roots(longest);
  std::vector<float> borders(longest);

  // A half covered pixel is half a pixel away from the edge.
  for (int x = 0; x < columns; ++x) {
    std::vector<float> column(rows);
    for (int y = 0; y < rows; ++y) {
      const float alpha = image.At(x, y).A, away = 1 - alpha;
      column[y] = alpha > 0.02f ? away * away : Far;
    }
    SpreadSquares(column, roots, borders);
    for (int y = 0; y < rows; ++y) squares[std::size_t(y) * columns + x] = column[y];
  }
  Image grown(columns, rows);
  for (int y = 0; y < rows; ++y) {
    // The columns already hold squared vertical distances; the pass along the row adds the
    // horizontal squares, which gives true straight distances to the shape.
    std::vector<float> row(&squares[std::size_t(y) * columns], &squares[std::size_t(y) * columns] + columns);
    SpreadSquares(row, roots, borders);
    for (int x = 0; x < columns; ++x) {
      // Full colour up to the width, then fading over one pixel: with a width of 3, a distance of
      // 3 gives 1, 3.5 gives 0.5 and 4 gives 0. The result has the size of the source, so room for
      // the growth must already be around the shape.
      grown.At(x, y) = Pixel(color) * std::clamp(width + 1 - std::sqrt(row[x]), 0.0f, 1.0f);
    }
  }
  return grown;
}
