#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/scene/Geometry.h"

// Colour multiplied by its alpha, so that edges mix without a rim.
struct Pixel {
  float R = 0, G = 0, B = 0, A = 0;

  Pixel() = default;
  Pixel(float r, float g, float b, float a) : R(r), G(g), B(b), A(a) {}
  explicit Pixel(engine::Color c) : Pixel(c.R * c.A, c.G * c.A, c.B * c.A, c.A) {}

  friend Pixel operator+(Pixel a, Pixel b) { return {a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A}; }
  friend Pixel operator*(Pixel p, float factor) {
    return {p.R * factor, p.G * factor, p.B * factor, p.A * factor};
  }
  Pixel Over(Pixel below) const { return *this + below * (1 - A); }
  // Its colour no longer multiplied, as picture files have it.
  Pixel Plain() const { return A > 0 ? Pixel(R / A, G / A, B / A, A) : Pixel(); }
  // As the bytes red, green, blue, alpha.
  std::uint32_t Packed() const;
};

// Rows from the top.
class Image {
 public:
  Image() = default;
  Image(int width, int height) : width_(width), height_(height), pixels_(std::size_t(width) * height) {}

  int Width() const { return width_; }
  int Height() const { return height_; }
  Pixel& At(int x, int y) { return pixels_[std::size_t(y) * width_ + x]; }
  const Pixel& At(int x, int y) const { return pixels_[std::size_t(y) * width_ + x]; }
  // Clear beyond the edges.
  Pixel Get(int x, int y) const { return x < 0 || y < 0 || x >= width_ || y >= height_ ? Pixel() : At(x, y); }
  // Between the pixel centres, which lie at the halves.
  Pixel Smooth(float x, float y) const;
  // The same for an enlargement by `zoom`, in which edges stay as narrow as they were.
  Pixel Crisp(float x, float y, float zoom) const;

  bool IsClear() const;
  void Draw(const Image& over, int left = 0, int top = 0);
  // The smallest part with everything that can be seen; `left` and `top` say where it was.
  Image Trimmed(int& left, int& top) const;

 private:
  int width_ = 0, height_ = 0;
  std::vector<Pixel> pixels_;
};

// How much of each pixel lies within `width` pixels of what can be seen, as an image in that colour.
Image Grown(const Image& image, float width, engine::Color color);
