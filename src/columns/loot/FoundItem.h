#pragma once

namespace omnira {

struct LootItemTemplate;
struct WreckTemplate;

// An item of a box, whether it lies there to be tapped or not.
struct FoundItem {
  const LootItemTemplate& Item;
  const WreckTemplate* WreckOfBox = nullptr;  // none for what comes from no box
  bool IsShiny = false;
  int TrinketLevel = 0;
};

}  // namespace omnira
