#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "cast/launch/ArrowBooster.h"
#include "cast/launch/CastCamera.h"
#include "cast/launch/ClinkAccuracy.h"
#include "cast/launch/Flight.h"
#include "cast/launch/Prestretch.h"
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

namespace omnira {

class WreckColumn;
struct ColumnOccupant;
struct TreasureMap;

enum class FourthReelerPhase : int {
  Idle = 0,
  Prestretch = 1,  // the button is held
  Outkast = 2,     // the hook flies out
  ReturningEmptyHanded = 3,
  ReturningFullHanded = 4
};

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
  bool IsInsta() const { return DoInstaCast; }
  // The marker is down in less than three seconds.
  bool DoSillyFastCast = true;

  FourthReelerPhase CurrentPhase = FourthReelerPhase::Idle;
  float CurrentYValue = 0;                             // of the line and the hook, on the depth meter
  int HookYTarget = 600;                               // where the hook turns back, on the depth meter
  int MeterDistanceTarget = 200;                       // and in metres
  float HookPositionWithinMeterBeforeShenanigans = 0;  // the hook's depth in metres, before this frame's move
  std::shared_ptr<TreasureMap> ConsumedMap;            // what this cast goes by, if any
  Nodes MultiHookedVizes;                              // they hang on the hook

  Widget<CanvasGroup> DisplayParent{this, "DisplayParent"}, LineDisplayParent{this, "LineDisplayParent"};
  Widget<ArrowBooster> InitialBooster{this, "InitialBooster"};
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
  // What hung on the hook comes up as boxes.
  static void BringHome(const std::vector<std::shared_ptr<ColumnOccupant>>& nodes);
  // For a cast that caught nothing: until one has brought something home.
  static bool MaybeGiveGoldenMapAgain();
  // In place of a flight: hook and camera sink to the underworld, and stay there.
  void DescendToUnderworld();
  // A press while the hook flies out, and one while it comes home with nothing.
  void NotifyCatchAttempt() { flight_.CatchAttempted = true; }
  void NotifySecondChanceCatchAttempt() { flight_.CatchAttempted |= MultiHookedVizes.empty(); }
  void CancelMissLockout();
  // Those that move and zoom the camera.
  void MaybeKillTweens() { camera_.Stop(); }

  void OnStep() override;

 private:
  void StartPhase(FourthReelerPhase phase, Routine routine);
  void MoveLineTo(float y);
  static void Fade(CanvasGroup& group, float alpha);

  // From the press to the release.
  Routine ReallyDoPrestretch();
  void DoPrestrechPrep();
  void ResetCatchWindow();
  void ClickRatchet(Prestretch& stretch, float progress);
  void RaiseLine(float elapsed);
  void LowerMarker(Prestretch& stretch, float progress);
  void EndPrestretch();
  void ShowMiss() const;
  void UnderworldAbort();
  Routine UnderworldShenanigans();

  // The release.
  struct Rating {
    ClinkAccuracy Accuracy;
    bool IsSuperUpgraded = false;
  };
  float MarkerY() const;
  ClinkAccuracy RateAim(const std::optional<RoboCastOptions>& robo) const;
  static Rating RateCast(ClinkAccuracy aim);
  void FireHook(ClinkAccuracy aim);
  void LockMarker();
  void CountPerfect(bool isPerfect);

  // The flight.
  Routine OutKast(ClinkAccuracy accuracy);
  void BeginFlight(ClinkAccuracy accuracy);
  std::shared_ptr<TreasureMap> MaybeConsumeMap();
  void PrepareColumn();
  void RaiseMilestone(const WreckColumn& column) const;
  void FlyOn();
  void RattleRope(float step);
  void MoveMilestones();
  void CountDistance();

  // The way home.
  Routine DoReturnEmptyHandedPhase();
  void ComeHomeWithNothing();
  Routine DoReturnFullHandedPhase();
  static void EarnLaunchTickets();
  static float RetractSpeed(float depth);
  void DoFullHandedRetractionComplete();
  static void ShakeAtCatch();
  static void CountPull(const ColumnOccupant& node);
  void FourthReelerFinishCleanup();

  // A press on the way.
  void ProcessCatchAttempt();
  void ActuallyDoCatchCatchAttempt();
  void MissCatch();
  void SplinterNearestNode() const;
  void SuccessfulCatchProcess(const Nodes& hitNodes);
  void ScanWith(ColumnOccupantVisualisation& sonar);
  void RechargeWith(ColumnOccupantVisualisation& node);
  void ConsumeNode(ColumnOccupantVisualisation& node);
  void RemoveFromColumn(const ColumnOccupantVisualisation& node);
  void EnterShopAt(ColumnOccupantVisualisation& shop);
  void VisitPetAt(ColumnOccupantVisualisation& node);
  void EndCastAt(ColumnOccupantVisualisation& node);
  bool HookAndMaybeClutch(ColumnOccupantVisualisation& wreck);
  bool RollClutch(const std::string& wreckName) const;
  void SnapCatchWindow();
  static void BurdenHook();
  static void FeelCatch();
  void Retract(const Nodes& hitNodes);

  // The first lessons stop the time until the player does what they show.
  void TeachToRelease();
  void TeachToCatch();
  void TeachTo(SceneObject& place, std::string number, float timeScale, std::string_view until);

  RoutineHandle currentPhaseRoutine_;
  TimeHold lessonTime_;  // all but stands until the player does what the phase teaches
  CastCamera camera_;
  float untilClick_ = 40, untilRattle_ = 10;  // sounds of the rope
  int sequentialPerfectCount_ = 0;

  Flight flight_;
};

}  // namespace omnira
