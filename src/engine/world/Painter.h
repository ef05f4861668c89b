#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/scene/Geometry.h"

namespace engine {

// A picture baked into one page of the atlas. `Border` is the part of each side that a sliced image keeps
// unstretched: left, bottom, right, top.
struct Picture {
  std::string Name;
  int Page = 0;
  Rect Texels;  // 0 to 1, Y downwards as stored
  Vec2 Size;    // in canvas units
  Vec2 Pivot{0.5f, 0.5f};
  float Border[4] = {0, 0, 0, 0};
};

// All pictures by name, read from the baked atlas at start.
class Pictures {
 public:
  // None where the atlas has no such picture.
  static const Picture* Find(std::string_view name);
  // "SpriteNotFound" and one warning line instead of a missing one.
  static const Picture& Get(std::string_view name);
};

enum class Blend { Normal, Add };

struct Vertex {
  Vec2 Place;  // in window pixels, Y downwards
  Vec2 Texel;
  Color Tint;
};

// Puts textured triangles on the window or into a file. Calls are drawn in order; neighbours on the same page
// with the same blend and clip become one.
class Painter {
 public:
  virtual ~Painter() = default;
  virtual Vec2 WindowSize() const = 0;
  virtual void Draw(int page, Blend blend, std::span<const Vertex> vertices, std::span<const std::uint16_t> corners) = 0;
  // In window pixels; none draws everywhere.
  virtual void SetClip(std::optional<Rect> clip) = 0;
};

}  // namespace engine
