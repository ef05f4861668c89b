/*
 * Turns layer names into comparable numbers: a name's position in the one list shared by all.
 */
#include "engine/world/Sorting.h"

#include <algorithm>
#include <set>

#include "engine/scene/Log.h"

namespace engine {
namespace {

std::vector<std::string> layers{"World", std::string(Sorting::Canvases)};

}  // namespace

// The position is looked up only here, so a Sorting made before ArrangeLayers keeps its old
// number.
Sorting::Sorting(std::string_view layer, int order) : Order(order) {
  const auto found = std::ranges::find(layers, layer);
  if (found != layers.end()) {
    Layer = int(found - layers.begin());
    return;
  }
  static std::set<std::string, std::less<>> unknown;
  if (unknown.emplace(layer).second) Log::Warning("there is no sorting layer \"" + std::string(layer) + '"');
}

void Sorting::ArrangeLayers(std::vector<std::string> names) {
  layers = std::move(names);
}

}  // namespace engine
