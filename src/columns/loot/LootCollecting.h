#pragma once

namespace omnira {
class ActiveLootItem;
struct FoundItem;
}  // namespace omnira

// What a tap on an item does, by its kind: fifteen of them.
namespace omnira::LootCollecting {

// False: a screen is open, and the item's box waits until that has finished.
bool Collect(ActiveLootItem& item);
// Gives what of it outlasts the run, and shows nothing. Gold doesn't, nor does what a screen would give.
void Keep(const FoundItem& found);

}  // namespace omnira::LootCollecting
