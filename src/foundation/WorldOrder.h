#pragma once

namespace omnira {

// What stands in the world from back to front. Everything else takes its place among these, as the order of
// its `Sorting` in the layer "World".
struct WorldOrder {
  static constexpr int Sky = -100, Clouds = -90, FarIslands = -80, Sea = -70;
  static constexpr int Island = 0, OnIsland = 10, Launcher = 20;
  static constexpr int Floating = 40;  // what drifts in the water beside the island
  static constexpr int Surf = 50;
  static constexpr int AboveWater = 60;  // what came out of it
};

}  // namespace omnira
