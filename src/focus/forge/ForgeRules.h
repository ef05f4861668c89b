#pragma once

#include <vector>

#include "focus/records/FocusItem.h"
#include "focus/records/ForgeOperation.h"

// What the forge offers for a focus, what that costs and what it does.
namespace omnira::Forge {

enum class Outcome { Done, ShatterAvoided, Shattered };

struct Result {
  Outcome Is = Outcome::Done;
  bool IsLucky = false;  // the work was free, or the dust of a sacrifice doubled
};

// In the order of the wells.
std::vector<ForgeOperation> ValidOperations(const FocusItem& focus);
// Dust to pay; for a sacrifice, dust to get.
int EvaluateOpCost(ForgeOperation op, const FocusItem& focus);
// Whether this one operation costs nothing.
bool RollFree(const FocusItem& focus);
bool RollDoubleDust();

int ShatterPercent(int instability);
// The risk is that of the instability so far. It grows only where nothing threatened.
Outcome InstabilityCheck(FocusItem& focus, int instabilityToAdd);
// Any operation but a sacrifice. A focus that shatters is left as it was, for the caller to take away.
Outcome Perform(ForgeOperation op, FocusItem& focus);
// On the focus that the player has at that key, for so much dust. Paid and done in one, so that no save holds
// half of it.
Result WorkOn(int key, ForgeOperation op, int dust);

}  // namespace omnira::Forge
