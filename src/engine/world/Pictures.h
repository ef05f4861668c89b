#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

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
  // Numbers noted with the picture for those who draw more than the picture: a figure's "Eyes".
  std::map<std::string, std::vector<float>, std::less<>> Marks;

  bool HasBorder() const;
};

// All pictures by name, read from the baked atlas when the first one is asked for.
class Pictures {
 public:
  // None where the atlas has no such picture.
  static const Picture* Find(std::string_view name);
  // "SpriteNotFound" instead of a missing one, with one warning line for each name.
  static const Picture& Get(std::string_view name);
};

}  // namespace engine
