#pragma once

#include "pets/records/HabitatType.h"

namespace omnira {

// A platform of the island that pets can stand on.
struct HardpointDefinition {
  int FloorNumber = 0;
  HabitatType TheRoomType{};
  int Capacity = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("FloorNumber", self.FloorNumber);
    visit("TheRoomType", self.TheRoomType);
    visit("Capacity", self.Capacity);
  }
};

}  // namespace omnira
