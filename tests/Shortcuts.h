#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/play/StandIn.h"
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

// What is shown under this name or path, as Player.Tap takes it. A name that nothing bears fails the test.
inline const SceneObject* Shown(std::string_view widget) {
  const SceneObject* shown = engine::StandIn::Find(widget);
  if (!shown && !SceneObject::FindByName(widget.substr(widget.rfind('/') + 1)))
    throw std::out_of_range("there is no widget \"" + std::string(widget) + '"');
  return shown;
}

inline bool IsThere(std::string_view widget) {
  return Shown(widget) != nullptr;
}

inline bool Says(std::string_view widget, std::string_view words) {
  const SceneObject* shown = Shown(widget);
  const Label* label = shown ? shown->FindBelow<Label>() : nullptr;
  return label && Contains(label->Text(), words);
}

}  // namespace omnira
