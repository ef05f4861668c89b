#pragma once

#include <array>

namespace omnira {

class IslandManager;

// How high the floors lie, from the ground up.
inline constexpr std::array Storeys{-2.f, -0.5f, 1.05f, 2.6f, 4.15f, 5.7f};

// The four parts of the treehouse, each with the places of its furniture.
void BuildTreehouseRooms(IslandManager& island);

}  // namespace omnira
