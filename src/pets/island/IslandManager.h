#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "pets/island/CreatureIslandActor.h"
#include "state/player/ThePlayer.h"

namespace engine {
class Caption;
class Sprite;
}  // namespace engine

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// The island and its visitors: who is there, who has room, who has to leave. The game clock keeps their time.
class IslandManager final : public Manager<IslandManager> {
 public:
  static constexpr const char* PartyBuffName = "Party!";

  // By pet name. Those who only came for a party are no visitors.
  OrderedMap<std::string, Ref<CreatureIslandActor>> LiveActors, FairweatherPartyActors;
  bool InParty = false;

  Ref<SceneObject> TreehouseParent, LoftConversionParent, AnnexeParent, ParapetParent;
  std::vector<Ref<SceneObject>> ParapetDisablers;  // what stands where the parapet will be
  Ref<SceneObject> PartyParticles;
  Ref<Sprite> GenesisTribute;
  Ref<Caption> CapacityDisplay;

  void InitialiseIsland();
  // After something was built, or room was added.
  void ReevaluateHardpoints();
  void PleaseExtendAHardpoint() { ReevaluateHardpoints(); }
  // Those who stand in a crowd move to where there is room.
  void SpreadOut();

  int GetCurrentCapacity() const;
  int GetUnoccupiedCapacity() const {
    return GetCurrentCapacity() - ThePlayer::Get()->GetFavouriteAwareOccupancy();
  }
  bool IsIslandAtCapacity() const { return GetUnoccupiedCapacity() <= 0; }
  void UpdateCapacityDisplay();

  bool YouGotAnyOfThem(std::string_view petName) const { return LiveActors.Has(petName); }
  std::vector<std::string> VisitorNames() const;
  // The pet as it walks on the island, as a party guest too; none if it isn't there.
  CreatureIslandActor* GetActorFor(std::string_view petName) const;

  // Begins a new visit. On a full island whoever would have left next makes room.
  void SimpleSpawnPet(const PetTemplate& pet, PetStatus& status, bool animate, bool isNewPet);
  void GoHomePet(std::string_view petName, PetStatus& status);
  // Fills the room that is left with pets that the player knows.
  void DingDong();
  // The name of the pet that is in an egg.
  static std::string StatefulRollPetForEgg(const LootItemTemplate& egg);

  // The pet has love enough for its next level.
  void NotifyLevelUpPending(const PetTemplate& pet, PetStatus& status);
  void PetLeveledUp(std::string_view petName);
  void ResumePets();

  // From now on a "Party!" begins with its buff, and at once where that runs already.
  void DoPostBuffChecks();
  // Every pet that the player knows comes, dances and earns.
  void StartTheParty();
  void StopTheParty();

  void OnStep() override;

 private:
  void LoadExistingArchitecture();
  void UpdateTributes();
  void HearEvent(std::string_view event);

  void MakeRoom();
  void SpawnPetAtHardpoint(const PetTemplate& pet, PetStatus& status, NeoHardpoint& platform, bool animate,
                           bool isNewPet, bool isSpecialEphemeral);
  void InviteToParty(const PetTemplate& pet, PetStatus& status);

  static inline int spawnIndex_ = 0;
};

}  // namespace omnira
