#pragma once

#include "engine/scene/Geometry.h"
#include "engine/world/Pictures.h"

namespace engine {

class Quads;

// Lays a picture, or parts of it, side by side into boxes and leaves out what isn't shown.
class Pieces {
 public:
  static constexpr Rect OnePicture{{0, 0}, {1, 1}};

  // `unit` is the length of a canvas unit where the boxes are.
  Pieces(Quads& quads, const Picture& picture, const Rect& shown, Color tint, float unit = 1)
      : quads_(quads), picture_(picture), shown_(shown), tint_(tint), unit_(unit) {}

  // Stretched over the box; `part` is the piece of the picture, in shares from its lower left corner.
  void Add(const Rect& box, const Rect& part = OnePicture);
  // Stretched, except for its border where it has one.
  void AddWithBorder(const Rect& box);
  // The part of an endless row of pictures, counted in pictures.
  void AddTiles(const Rect& box, const Rect& tiles);

  // The largest box within this one that has the picture's own shape.
  static Rect WithShapeOf(const Picture& picture, const Rect& box);
  // On the page, of a place given in shares from the picture's lower left corner.
  static Vec2 TexelAt(const Picture& picture, Vec2 share);

 private:
  Quads& quads_;
  const Picture& picture_;
  Rect shown_;
  Color tint_;
  float unit_;
};

}  // namespace engine
