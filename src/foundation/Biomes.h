#pragma once

#include <iterator>
#include <string_view>

#include "foundation/Colors.h"

namespace omnira {

struct Biome {
  std::string_view Name;
  Color Tint;
};

// From shallow to deep: the wreck with the id 1 is the first. Text styles, icons and stats are found by these
// names, and none of them may lie within another.
inline constexpr Biome Biomes[] = {
    {"Home", {1, 0.64f, 0.25f}},          {"Pirate", {0.72f, 0.72f, 0.72f}},
    {"Ice", {0.46f, 0.89f, 1}},           {"Museum", {0.75f, 0.58f, 0.31f}},
    {"Candy", {1, 0.35f, 0.47f}},         {"Magic", {0.45f, 0.26f, 0.87f}},
    {"Dungeon", {0.29f, 0.45f, 0.36f}},   {"Forest", {0.49f, 0.85f, 0.22f}},
    {"Space", {0.27f, 0.3f, 0.48f}},      {"Library", {0.63f, 0.21f, 0.47f}},
    {"Superhero", {0.16f, 0.42f, 0.88f}}, {"Frontier", {0.9f, 0.51f, 0.15f}},
    {"Steampunk", {0.65f, 0.57f, 0.22f}}, {"Health", {0.99f, 0.11f, 0.13f}},
    {"Medieval", {0.86f, 0.89f, 0.45f}},  {"Submarine", {0.15f, 0.6f, 0.47f}},
    {"Desert", {0.96f, 0.99f, 0.43f}},    {"Tomb", {0.21f, 0.88f, 0.64f}},
    {"Modern", {0.48f, 0.65f, 0.57f}},    {"Kitchen", {0.6f, 0.2f, 0.76f}},
    {"Game", {0.1f, 0.7f, 0.2f}},         {"Garden", {1, 0.8f, 0.2f}},
    {"Mining", {0.7f, 0.35f, 0.2f}},      {"Activity", {0.2f, 0.3f, 0.7f}},
};

inline constexpr int LastBiomeID = int(std::size(Biomes));
// The biomes behind it, and the wrecks behind those, are phantoms.
inline constexpr int LastProperBiomeID = 20;

}  // namespace omnira
