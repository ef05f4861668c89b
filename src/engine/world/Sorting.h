#pragma once

#include <compare>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Where something stands among the others of the world and the canvases: by layer, then by order; the greater
// is nearer.
struct Sorting {
  int Layer = 0, Order = 0;

  Sorting() = default;
  // An unknown layer is the hindmost, with one warning line.
  explicit Sorting(std::string_view layer, int order = 0);
  friend auto operator<=>(const Sorting&, const Sorting&) = default;

  // The layers of the game from back to front. One of them is `Canvases`, where canvases stand unless they
  // say otherwise.
  static void ArrangeLayers(std::vector<std::string> names);
  static constexpr std::string_view Canvases = "Canvases";
};

}  // namespace engine
