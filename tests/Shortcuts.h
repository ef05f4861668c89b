#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// What many tests say to the game, or ask it.

// A lasting bonus, in place of what was given for this tag before.
inline void Give(std::string_view statTag, double value) {
  BattlefieldFilter::Get()->RegisterPersistentEffect("Test", statTag, value);
}

inline int Counter(std::string_view name) {
  return ThePlayer::Get()->GetSimpleStat(name);
}

inline const LootItemTemplate& Item(std::string_view name) {
  return Database::Get()->GetLootItemByName(name);
}

inline bool IsThere(std::string_view widget) {
  return SceneObject::FindByName(widget)->Active();
}

inline bool Says(std::string_view widget, std::string_view words) {
  return Contains(SceneObject::FindByName(widget)->FindBelow<Label>(true)->Text(), words);
}

}  // namespace omnira
