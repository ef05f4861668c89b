/*
 * Gives each kind of thing on the island its place in the drawing order. The scenery, furniture
 * and shadows are in the World layer, at small fixed steps above two base orders. Party guests,
 * markers, texts and drops are in the IslandMoreActor layer, where pet figures get their orders
 * too.
 */
#pragma once

#include "engine/world/Sorting.h"
#include "foundation/Prelude.h"
#include "foundation/WorldOrder.h"

// What stands on the island, from back to front. Visitors come between the party guests and the markers.
namespace omnira::IslandOrder {

inline Sorting InWorld(int order) {
  return Sorting(Layers::World, order);
}
inline Sorting FrondsBehind() {
  return InWorld(WorldOrder::Island + 1);
}
inline Sorting Roofs() {
  return InWorld(WorldOrder::Island + 2);
}
inline Sorting Walls() {
  return InWorld(WorldOrder::Island + 3);
}
inline Sorting Floors() {
  return InWorld(WorldOrder::Island + 4);
}
inline Sorting Trunk() {
  return InWorld(WorldOrder::Island + 5);
}
inline Sorting Fronds() {
  return InWorld(WorldOrder::Island + 6);
}
inline Sorting Coconuts() {
  return InWorld(WorldOrder::Island + 7);
}
inline Sorting CrownCloud() {
  return InWorld(WorldOrder::Island + 8);
}
inline Sorting Furniture() {
  return InWorld(WorldOrder::OnIsland + 2);
}
inline Sorting OnFurniture() {
  return InWorld(WorldOrder::OnIsland + 3);
}
inline Sorting Shadows() {
  return InWorld(WorldOrder::OnIsland + 4);
}

// Pet figures take orders from 100 upwards, one more for each figure made, so this leaves room for
// almost a billion of them below the markers. The largest sum, BeforeAllPets + 3, still fits in an
// int.
inline constexpr int BeforeAllPets = 1'000'000'000;
inline Sorting PartyGuests() {
  return Sorting(Layers::IslandMoreActor);
}
inline Sorting Markers() {
  return Sorting(Layers::IslandMoreActor, BeforeAllPets);
}
inline Sorting TextBackings() {
  return Sorting(Layers::IslandMoreActor, BeforeAllPets + 1);
}
inline Sorting Texts() {
  return Sorting(Layers::IslandMoreActor, BeforeAllPets + 2);
}
inline Sorting Drops() {
  return Sorting(Layers::IslandMoreActor, BeforeAllPets + 3);
}

}  // namespace omnira::IslandOrder
