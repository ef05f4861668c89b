#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "cast/launch/Aiming.h"
#include "cast/launch/CastCamera.h"
#include "cast/launch/Flight.h"
#include "cast/records/RoboCastOptions.h"
#include "columns/meter/ColumnOccupantVisualisation.h"
#include "columns/meter/UniversalDistanceIndicator.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "engine/scene/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/input/GameState.h"

namespace omnira {

struct TreasureMap;

// One cast from the press of the button until the hook is home again.
//
// While the button is held, a line climbs up the depth meter and a marker comes down to meet it: the nearer
// they are at the release, the farther and faster the hook flies. On its way a press catches what is level
// with it.
class FourthReeler final : public Manager<FourthReeler> {
 public:
  using Nodes = std::vector<Ref<ColumnOccupantVisualisation>>;

  // Casts go off by themselves: the release of the button means nothing.
  bool DoInstaCast = false;
  bool IsInsta() const { return DoInstaCast; }  // never in play
  // The marker is down in less than three seconds.
  bool DoSillyFastCast = true;

  float CurrentYValue = 0;                             // of the line and the hook, on the depth meter
  int HookYTarget = 600;                               // where the hook turns back, on the depth meter
  int MeterDistanceTarget = 200;                       // and in metres
  float HookPositionWithinMeterBeforeShenanigans = 0;  // the hook's depth in metres, before this frame's move
  std::shared_ptr<TreasureMap> ConsumedMap;            // what this cast goes by, if any
  Nodes MultiHookedVizes;                              // they hang on the hook
  bool HasHooked() const { return !MultiHookedVizes.empty(); }

  Widget<CanvasGroup> DisplayParent{this, "DisplayParent"}, LineDisplayParent{this, "LineDisplayParent"};
  Widget<Aiming> Aim{this, "LineDisplayParent"};
  Widget<Rectangle> LineParent{this, "LineParent"}, ClinkFailParent{this, "ClinkFailParent"};
  Widget<Image> CatchExacterArrows{this, "CatchExacterArrows"};
  Widget<Image> HookRendererInner{this, "HookRendererInner"}, HookRendererOuter{this, "HookRendererOuter"};
  Widget<Image> HookRope{this, "HookRope"};
  Widget<UniversalDistanceIndicator> DistanceDI{this, "DistanceDI"};

  void RequestPrestetch();
  // Rates the release. False if no flight begins.
  bool RequestExpandOut(std::optional<RoboCastOptions> robo = {});
  // Ends the press without a flight, and without costing anything.
  void PrestretchAbort(bool wasPastCritical);
  // In place of a flight: hook and camera sink to the underworld, and stay there. No cast does.
  void DescendToUnderworld();
  // A press while the hook flies out, and one while it comes home with nothing.
  void NotifyCatchAttempt() { flight_.CatchAttempted = true; }
  void NotifySecondChanceCatchAttempt() { flight_.CatchAttempted |= MultiHookedVizes.empty(); }
  void CancelMissLockout();
  // Those that move and zoom the camera.
  void MaybeKillTweens() { camera_.Stop(); }

  void MoveLineTo(float y);
  static void Fade(CanvasGroup& group, float alpha);
  void ShowMiss(float secondsMore = 0) const;
  // A first lesson: time all but stands until the player does what it shows.
  void TeachTo(SceneObject& place, std::string number, float timeScale, std::string_view until);

  void OnCreated() override;
  void OnStep() override;

 private:
  void StartPhase(GameState phase, Routine routine);

  // The release.
  void EndPrestretch();
  void FireHook(ClinkAccuracy aim);
  void UnderworldAbort();
  Routine UnderworldShenanigans();

  // The flight.
  Routine OutKast(ClinkAccuracy accuracy);
  void BeginFlight(ClinkAccuracy accuracy);
  void PrepareColumn();
  void FlyOn();
  void RattleRope(float step);
  void MoveMilestones();
  void ReachTarget();
  void CountDistance();
  void TeachToCatch();

  // A press on the way. False: it has opened a screen, which ends the cast.
  bool ProcessCatchAttempt();
  bool ActuallyDoCatchCatchAttempt();
  void Retract();
  void EndBelowScreen();

  // The way home.
  Routine DoReturnEmptyHandedPhase();
  void ComeHomeWithNothing();
  Routine DoReturnFullHandedPhase();
  void DoFullHandedRetractionComplete();
  void FourthReelerFinishCleanup();

  RoutineHandle currentPhaseRoutine_;
  TimeHold lessonTime_;  // all but stands until the player does what the phase teaches
  CastCamera camera_;
  Flight flight_;
  float untilRattle_ = 10;  // the rope sounds again
  int perfectInARow_ = 0;
};

}  // namespace omnira
