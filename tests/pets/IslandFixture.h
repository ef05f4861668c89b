/*
 * Gives island tests one-line access to the island, its pets and the player's counters, on top of
 * the running game.
 */
#pragma once

#include "GameFixture.h"
#include "Shortcuts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetTemplate.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// The game, with short ways to its pets and bonuses.
class IslandFixture : public GameFixture {
 protected:
  static IslandManager& Island() { return *IslandManager::Get(); }
  static const PetTemplate& Pet(std::string_view name) { return Database::Get()->GetPetByName(name); }
  static PetStatus& StatusOf(std::string_view pet) { return *ThePlayer::Get()->SafeGetPetStatus(pet); }
  // Spawns the pet with the player's own status for it, so what the island changes there is seen
  // through StatusOf.
  static void Place(std::string_view pet) { Island().SimpleSpawnPet(Pet(pet), StatusOf(pet), false, false); }
  // Sets the counter to the value and does not add to it.
  static void Count(const char* counter, int value) { Data().SimpleStatCounters.Set(counter, value); }
};

}  // namespace omnira
