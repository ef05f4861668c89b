#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/world/Painter.h"

namespace engine {

// Draws without a graphics card: for pictures of the screen in files, and for devices that have none.
// Collects a frame, then draws its rows on several processors at once.
class SoftPainter : public Painter {
 public:
  SoftPainter(int width, int height);

  // Starts a frame.
  void Clear(Color ground);
  // Ends it. Rows from the top, each pixel as the bytes red, green, blue, alpha.
  std::span<const std::uint32_t> Finish();
  void SavePng(const std::string& path);

  Vec2 WindowSize() const override { return {float(width_), float(height_)}; }
  void Draw(int page, Blend blend, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> corners) override;
  void SetClip(std::optional<Rect> clip) override;

 private:
  struct Area {
    int Left = 0, Top = 0, Right = 0, Bottom = 0;
  };
  struct Triangle {
    std::span<const std::uint32_t> Page;
    int Side = 0;
    Blend Mode = Blend::Normal;
    Area Clip;                      // no higher than itself
    std::array<Vertex, 3> Corners;  // with places from the upper left corner
  };

  void DrawStrip(int top, int bottom);
  void Fill(const Triangle& triangle, int top, int bottom);

  int width_, height_;
  Area clip_;
  std::uint32_t ground_ = 0;
  std::vector<Triangle> triangles_;
  std::vector<std::uint32_t> pixels_;
};

}  // namespace engine
