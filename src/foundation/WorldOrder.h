#pragma once

#include <string_view>

namespace omnira {

// The sorting layers from back to front. They count in the world and between canvases; what lies on a canvas
// is drawn in the order of its tree, whatever its layer.
struct Layers {
  static constexpr std::string_view World = "World", IslandMoreActor = "IslandMoreActor",
                                    Canvases = "Canvases", CanvasManager = "CanvasManager",
                                    Mailbox = "Mailbox", AfterCanvas = "AfterCanvas", Flash = "Flash";
  static constexpr std::string_view All[] = {World,   IslandMoreActor, Canvases, CanvasManager,
                                             Mailbox, AfterCanvas,     Flash};
};

// What stands in the world from back to front. Everything else takes its place among these, as the order of
// its `Sorting` in `Layers::World`.
struct WorldOrder {
  static constexpr int Sky = -100, Clouds = -90, FarIslands = -80, Sea = -70;
  static constexpr int Island = 0, OnIsland = 10, Launcher = 20;
  static constexpr int Floating = 40;  // what drifts in the water beside the island
  static constexpr int Surf = 50;
  static constexpr int AboveWater = 60;  // what came out of it
};

}  // namespace omnira
