#pragma once

#include "engine/scene/Log.h"
#include "foundation/Prelude.h"
#include "foundation/definitions/Database.h"

namespace omnira {

// The definition of something that a save names: none, and one line, where the game no longer has it. Saves
// outlive cards and pets, and keep them in case they come back.
template <class Key, class Definition>
const Definition* FindOwned(const OrderedMap<Key, const Definition*>& definitions, const Key& key) {
  if (const auto found = definitions.Find(key)) return *found;
  Log::Warning("\"" + KeyText(key) + "\" is no longer part of the game");
  return nullptr;
}

}  // namespace omnira
