#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

class CreatureIslandActor;
struct PetStatus;
struct PetTemplate;

// What time does to the pets: visits end, cooldowns run out, those who are there earn, and others wander in.
// The game clock calls the steps, in play and through the time that the player was away.
class IslandLife final : public Manager<IslandLife> {
 public:
  void UpdatePetStatuses(float timeStep);
  void TickIntervalBasedIncome(float timeStep);
  void UpdateWanderingPets(float timeStep);
  static void TickFavouritePetChangeCooldown(float timeStep);

  // A time away begins: what is known of the pets' bonuses may be old.
  void Forget() { incomeAsOf_ = -1; }
  std::vector<const PetTemplate*> Visitors();
  // Its visit is over.
  void SendHome(const PetTemplate& pet, PetStatus& status);
  // What pets feel may have hung on a buff.
  static void RecalculateLoveRates();

 private:
  // What each step needs of every pet. To ask for it by name each time would be most of its cost.
  struct KnownPet {
    std::shared_ptr<PetStatus> Status;
    const PetTemplate* Pet = nullptr;  // none where the definitions no longer hold it
    bool IsFavourite = false;
    float Speed = 0;
    Ref<CreatureIslandActor> Actor;
  };
  // In the order of the player's pet statuses.
  std::vector<KnownPet>& KnowPets();
  static void UpdatePetCooldowns(const PetTemplate& pet, PetStatus& status, float timeStep);
  static void BankIslandIncome(CreatureIslandActor& actor, double value);
  const PetTemplate* RollWanderingPet() const;
  static void WelcomeWanderingPet(const PetTemplate& pet);

  std::vector<KnownPet> knownPets_;
  // Of what they earn: on the island while the player is away, and at home.
  double shareWhileAway_ = 1, shareFromHome_ = 0;
  // These, and the speeds of the pets, are good until a bonus changes.
  long incomeAsOf_ = -1;
  // Used anew by each step.
  std::vector<std::size_t> due_;
  std::vector<double> earnedAway_;
  // Who left during an absence rests until then, and comes back in no absence before.
  OrderedMap<std::string, double> wanderspawnCooldown_;
};

}  // namespace omnira
