#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/clock/AwaySummary.h"

namespace omnira {

class CreatureIslandActor;
class FilterSquirrel;
class SeasonalEventControllerBase;
struct ActiveJob;
struct Buff;
struct JobTemplate;
struct PetStatus;
struct PetTemplate;

// The game clock. One operation moves the whole game on by some seconds: in play by the length of a frame,
// and step by step through the time that the player was away.
class TimedEventController : public Manager<TimedEventController> {
 public:
  static constexpr int HardPowerChargesInterval = 120;  // seconds a charge, before bonuses

  void OnFirstRun() override;
  void OnStep() override;
  void OnLateStep() override;
  void OnFocus(bool gained) override;

  // Moves every countdown on. Beyond the hours that count in full, an absence leaves out pets and income.
  void DoTickUpdate(float timeStep, bool includingPetStatusesAndIncome);
  // Its steps, in their order.
  void UpdatePetStatuses(float timeStep);
  void TickIntervalBasedIncome(float timeStep);
  void UpdateJobs(float timeStep);
  void UpdateBuffs(float timeStep);
  void UpdateWanderingPets(float timeStep);
  void TickFavouritePetChangeCooldown(float timeStep);
  void CheckGoldenHook();
  void UpdatePowerCharges(float timeStep);
  void UpdatePendingBoxes(float timeStep);
  void UpdateBuildingTimers(float timeStep);
  void UpdateOthers(float timeStep);
  void UpdateJingle(float timeStep);
  // What only passes while the game is played.
  void UpdateRealtimeCounters();

  // What the pets on the island earn, in gold a second.
  double PetGenerationRate = 0;
  double OneSecondOfIncomeAtLastCalc = 0;
  double OneMinuteOfIncomeAtLastCalc = 0;
  double OneHourOfIncomeAtLastCalc = 0;
  Ref<Label> PassiveRateText;
  double GetCurrentPassiveIncomePerSecond() const { return PetGenerationRate; }
  void HardRecalculatePassiveRate();
  void DoIrregulars();
  double GetIncomeRateForSinglePet(std::string_view petName, FilterSquirrel* squirrel = nullptr);

  // Projects, and the pets that a finished one brings.
  std::shared_ptr<ActiveJob> StartJob(const JobTemplate& job);
  void CreateAttractorSchedule(const ActiveJob& job, bool haveAlreadyForceSpawnedOne);
  // A golden map on top of the others.
  void ForceGoldenHook();

  // The time away. There is a pending summary only while it is replayed.
  void DoCatchup();
  void MaybeShowAwayMessage();
  std::optional<AwaySummary> PendingAwaySummary;
  std::optional<AwaySummary> LastAwaySummary;
  bool DontShowSummaryOnNextReturn = false;

  // Seasons begin and end by the calendar.
  void CatchupSeasonalEvents();
  SeasonalEventControllerBase* GetCurrentEvent() const;
  Ref<SceneObject> MotesParent;
  Ref<SceneObject> JinglesMotesParent;
  Ref<SceneObject> SnowyMaterial;  // lies on the island

  // How far the next stat popup moves aside.
  float StattacoXBoost = 0;
  float StattacoYBoost = 0;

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
  void UpdatePetCooldowns(const PetTemplate& pet, PetStatus& status, float timeStep);
  void SendHome(const PetTemplate& pet, PetStatus& status);
  void BankIslandIncome(CreatureIslandActor& actor, double value);
  const PetTemplate* RollWanderingPet() const;
  void WelcomeWanderingPet(const PetTemplate& pet);

  void ReplayAbsence();
  void BeginSummary();
  void ReplayFully(double seconds);
  void Replay(double seconds, bool includingPetStatusesAndIncome);

  std::vector<KnownPet> knownPets_;
  // Of what they earn: on the island while the player is away, and at home.
  double shareWhileAway_ = 1, shareFromHome_ = 0;
  std::vector<std::shared_ptr<Buff>> timedBuffs_;
  // These, and the speeds of the pets, are good until a bonus changes.
  long incomeAsOf_ = -1, timedBuffsAsOf_ = -1;
  bool isRateHeld_ = false;
  // Used anew by each step.
  std::vector<std::size_t> due_;
  std::vector<double> earnedAway_;

  double gameTime_ = 0;  // seconds that this clock has moved the world on
  // Who left during an absence rests until then, and comes back in no absence before.
  OrderedMap<std::string, double> wanderspawnCooldown_;
  float autosaveCounter_ = 0;
  float irregularCounter_ = 0;
  bool doneCatchupThisFrame_ = false;
};

}  // namespace omnira
