#pragma once

namespace omnira {
class ActiveLootItem;
}

// What a tap on an item does, by its kind: fifteen of them.
namespace omnira::LootCollecting {

// False: a screen is open, and the item's box waits until that has finished.
bool Collect(ActiveLootItem& item);

}  // namespace omnira::LootCollecting
