#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "pets/island/CreatureIslandActor.h"

namespace omnira {

struct PetStatus;
struct PetTemplate;

// The island and its visitors: who is there, who has room, who has to leave.
class IslandManager : public Manager<IslandManager> {
 public:
  OrderedMap<std::string, Ref<CreatureIslandActor>> LiveActors;  // by pet name
  bool InParty = false;

  void InitialiseIsland() { NotBuilt("IslandManager::InitialiseIsland"); }

  // Favourites take no room.
  int GetFavouriteAwareOccupancy() const { return NotBuilt("IslandManager::GetFavouriteAwareOccupancy"); }
  int GetCurrentCapacity() const { return NotBuilt("IslandManager::GetCurrentCapacity"); }
  int GetUnoccupiedCapacity() const { return NotBuilt("IslandManager::GetUnoccupiedCapacity"); }
  bool IsIslandAtCapacity() const { return NotBuilt("IslandManager::IsIslandAtCapacity"); }

  bool YouGotAnyOfThem(std::string_view petName) const { return LiveActors.Has(petName); }
  // The pet as it walks on the island, as a party guest too; none if it isn't there.
  CreatureIslandActor* GetActorFor(std::string_view petName) const {
    const Ref<CreatureIslandActor>* actor = LiveActors.Find(petName);
    return actor ? actor->Get() : nullptr;
  }
  void SimpleSpawnPet(const PetTemplate& /*pet*/, PetStatus& /*status*/, bool /*animate*/,
                      bool /*isNewPet*/) {
    NotBuilt("IslandManager::SimpleSpawnPet");
  }
  void GoHomePet(std::string_view /*petName*/, PetStatus& /*status*/) {
    NotBuilt("IslandManager::GoHomePet");
  }
  // The pet has love enough for its next level.
  void NotifyLevelUpPending(const PetTemplate& /*pet*/, PetStatus& /*status*/) {
    NotBuilt("IslandManager::NotifyLevelUpPending");
  }

  void StartTheParty() { NotBuilt("IslandManager::StartTheParty"); }
  void StopTheParty() { NotBuilt("IslandManager::StopTheParty"); }
};

}  // namespace omnira
