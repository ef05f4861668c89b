#pragma once

#include <memory>

#include "columns/records/WaiterDefinition.h"
#include "engine/scene/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class ArrowBoosterIdentity : int {
  None = 0,
  InitialBooster = 1,
  Waiter = 2,
  Sonar = 3,
  StaticMilestone = 4,
  StaticRandom = 5
};

// A marker on the depth meter: two arrows that close in on the line the nearer it comes. The release of the
// button aims at one.
class ArrowBooster final : public Component {
 public:
  Widget<Rectangle> ImageParent{this, "ImageParent"};
  Widget<Image> LeftArrow{this, "LeftArrow"}, RightArrow{this, "RightArrow"}, HelperLine{this, "HelperLine"};
  OptionalWidget<Image> NodeImage{this, "NodeImage"};
  OptionalWidget<Particles> NodeImageParticles{this, "NodeImageParticles"};

  ArrowBoosterIdentity MyIdentity = ArrowBoosterIdentity::None;
  float MyAnchoredY = 0;
  float CurrentDelta = 0;                         // marker minus line
  std::shared_ptr<WaiterDefinition> PotentialWD;  // the waiter that it stands for

  void SetToInitial();
  void DoFadeIn(float fadeTo);
  void FadeAway(float withDelay, float fadeTime);
  void FadeAwayArrowsOnly();
  // The arrows snap shut.
  void ChunkyLock();
  // It swells again and again, also while the game stands still.
  void DoTutorialBouncer();

  // 0 is far, 1 is there.
  void UpdateBoostersForCurvedProgress(float curvedProgress);

  // Play never calls these: there only the release has a marker.
  void SetToWaiter(std::shared_ptr<WaiterDefinition> waiter);
  void SetToSonar();
  void SetToMilestone();
  void SetToBasicTarget();
  void PoolReset();
  void DoSonarFadeout();
  void UpdateProximityIndicationForCurrentHSSP(float lineY);
  void UpdateToAnchoredY(float anchoredY);
  // How far it has to go down the meter by itself.
  void SetSpeedBasedMovementMode(float startDepth, float idealSpeed);
  bool SpeedBased = false;
  float SpeedBasedStartDepth = 0, SpeedBasedSpeed = 0, CurrentDepth = 0;

 private:
  void BaseReset();
  void ShowNode(bool active, bool enabled);
  void PlaceArrowsAt(float x);
  void SlowDownNearSonar();

  // The arrows begin to close in when the line is so far below or above.
  struct Reach {
    float Below = 5, Above = 22;
  };
  Reach reach_;
  bool deltaFadeout_ = false;  // it fades once the line is well past it
  bool deltaFadeoutEngaged_ = false;
  TimeHold slowedTime_;
};

}  // namespace omnira
