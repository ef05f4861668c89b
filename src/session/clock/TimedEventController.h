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
#include "session/clock/AwaySummary.h"

namespace omnira {

class SeasonalEventControllerBase;
struct ActiveJob;
struct Buff;
struct JobTemplate;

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
  // Its steps, in their order, but for those of `IslandLife`.
  void UpdateJobs(float timeStep);
  void UpdateBuffs(float timeStep);
  void CheckGoldenHook();
  void UpdatePowerCharges(float timeStep);
  void UpdatePendingBoxes(float timeStep);
  void UpdateBuildingTimers(float timeStep);
  void UpdateOthers(float timeStep);
  void UpdateJingle(float timeStep);
  // Seconds that it has moved the world on.
  double GameTime() const { return gameTime_; }
  // What only passes while the game is played.
  void UpdateRealtimeCounters();

  void DoIrregulars();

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
  void ReplayAbsence();
  void BeginSummary();
  void ReplayFully(double seconds);
  void Replay(double seconds, bool includingPetStatusesAndIncome);

  std::vector<std::shared_ptr<Buff>> timedBuffs_;
  long timedBuffsAsOf_ = -1;  // good until a bonus changes
  double gameTime_ = 0;
  float autosaveCounter_ = 0;
  float irregularCounter_ = 0;
  bool doneCatchupThisFrame_ = false;
};

}  // namespace omnira
