#pragma once

#include "foundation/RollChart.h"

namespace omnira {

struct LootItemTemplate;
struct PullableTemplate;

// A box type with the chart of what can be inside.
struct AugmentedPullableTemplate {
  const PullableTemplate* BaseTemplate = nullptr;
  RollChart<const LootItemTemplate*> LootChart;

  // At run time pet food and toys have the weights that the player's bonuses give them.
  void Compile(bool isRuntime);
  void Refresh() { Compile(true); }
  const LootItemTemplate& RollLootItem() const { return *LootChart.Roll(); }
};

}  // namespace omnira
