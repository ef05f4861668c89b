#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "cast/records/ClinkAccuracy.h"
#include "engine/scene/Manager.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

class ArrowBooster;
class GhostMeter;
class WaiterDisplay;
struct TreasureMap;

// An earlier way to cast: a ghost runs ahead of the hook, and a press catches when the hook comes up with it.
// It brings no boxes home, and no button leads here. Whoever drives it presses, releases, presses again and
// at last clears `WriggleSpinLock`.
class ThirdReeler final : public Manager<ThirdReeler> {
 public:
  static constexpr int LineMaximumScreenY = 1200;

  float CurrentHookDepth = 999, CurrentGhostDepth = -1;  // metres
  float TargetDistance = 0;
  int ScreenSpaceDiff = 999;         // how far the hook is past the ghost on the meter
  float ReelVelocityMultiplier = 0;  // metres a second on the way home
  int ClinkedHookDepth = -1;
  bool WriggleSpinLock = false;  // the hook is home and waits until its catch is handled
  std::vector<Ref<ArrowBooster>> SupplementalBoosters;

  void DoPreStretch();
  void Prefire();
  void NotifyCatchAttempt();
  void PrestretchAbort();
  // Maps don't steer this reel.
  void SetMapTarget(const std::shared_ptr<TreasureMap>& /*map*/) {}

  // Made at the first press.
  GhostMeter& Meter();
  float GetEasedScreenspaceProgressForDepth(float depth) const;
  ClinkAccuracy GetClinkAccuracyForBooster(const ArrowBooster& booster);
  static ClinkAccuracy GetClinkAccuractyForCatchScreenSpaceDiff(int diff);

 private:
  float LineY();
  void UpdateMainHook(float depth);
  void UpdateGhost(float depth);
  void UpdateBoosterTarget(ArrowBooster& booster, float depth) const;
  void UpdateScreenSpaceDiff();
  void KillTweens();

  Routine ReallyDoPrestretch();
  ArrowBooster& GetBoosterFromStore();
  void AddMilestoneBooster();
  Routine AddWaiterBooster(Ref<WaiterDisplay> waiter);
  void AddSonarBooster();
  void ReturnBoostersBut(const ArrowBooster* kept);
  void ShowNearness(float hookPastMarker);
  Routine GhostMover();
  Routine SupplementalMover();

  void ThrowHook();
  void FireMrSmee(float computedSinkDistance, ClinkAccuracy BoostAccuracy);
  static void MaybeConsumeMap();
  Routine DoAlternateExtendPhase(float forDistance, ClinkAccuracy InitialBoostAccuracy);
  void ShowProximity();
  void MaybeTeachSonar();
  // Whether it can be caught.
  static bool ProcessBoosterHit(ArrowBooster& booster);

  Routine DoRetractPhase(float startVelocity, Ref<ArrowBooster> clinkedBooster, float startRetractionDepth);
  static void GenerateCatch();
  Routine WaitForWriggleProcessing();
  void ComeHome();

  Ref<GhostMeter> meter_;
  float minMeterInfo_ = 0, maxMeterInfo_ = 1;  // metres at the ends of the meter
  float timeExtending_ = 0;
  bool showedSonarTutorial_ = false;
  TimeHold slowedTime_;
  RoutineHandle prestretch_, ghostMover_, supplementalMover_, extender_, retraction_;
  Tween castMove_, castZoom_;
};

}  // namespace omnira
