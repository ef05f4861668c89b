#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "cast/launch/MeterHinter.h"
#include "columns/meter/ColumnOccupantVisualisation.h"
#include "engine/scene/Manager.h"
#include "engine/tween/Curve.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/WidgetPool.h"

namespace omnira {

class WaiterDisplay;
struct ColumnOccupant;
struct TreasureMap;
struct WreckTemplate;

// The depth meter beside a cast: a window of depths that goes down with the hook, with the column's nodes as
// blocks, and ticks to read them by.
//
// A place on the meter counts canvas units from its shallow end. The hook has one too: at 600 of 1200 it is
// half way down the meter.
class ColumnObserver final : public Manager<ColumnObserver> {
 public:
  static constexpr int ObserverMinY = 0, ObserverMaxY = 1200;
  // From the part of the meter to the part of the window that is seen there, and back.
  static inline const Curve NewCastCurve = Curve::Straight(), NewReverseCurve = Curve::Straight();

  // The blocks that are seen, in the order in which they appeared.
  std::vector<Ref<ColumnOccupantVisualisation>> GoodOccupants;
  float CurrentDepthRange = 200;  // metres from end to end
  float CurrentMinDisplayRange = 0, CurrentMaxDisplayRange = 200;

  // At the press of the button, with the map on top if there is one.
  void PrepareForNewCastAndFadeInButDontOccupant(std::shared_ptr<TreasureMap> map);
  // When the hook flies off, the column is there.
  void BeginExhibition() { isExhibiting_ = true; }
  // The window begins at so many metres.
  void SetProgression(float meterValue);
  void UpdateMeterHinters();
  // Covers what lies beyond the cast's target; hidden until the flight.
  void UpdateOutOfRangeHinter(int target);
  void HideOutOfRangeHinter() { OutOfRangeHinter->Object().SetActive(false); }

  // Where the window has to begin so that depth `a` is seen at part `p` of the meter.
  float NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(float a, float p) const;
  // The same in whole metres, found by counting up from 0. Throws beyond two million. Play never calls this.
  float WhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(float a, float p) const;
  // The depth that is seen at part `fraction` of the meter.
  float GetDynamicDepthForLinearPercentProgress(float fraction) const;
  float GetLinearPercentageProgressForCurrentDepthStats(float depth) const;
  float GetDisplayRange() const { return CurrentDepthRange; }  // never in play
  static float GetCurvedPercentProgressForLinearPercent(float fraction) {
    return NewReverseCurve.At(fraction);
  }
  static float GetYPositionForCurvedProgress(float progress);  // never in play
  float GetDepthForWaiterSprite(const WaiterDisplay& waiter) const;

  // Milestones come to meet the hook, except for those that hang on it.
  void NotifyMoversOfDistanceChange(float distanceChange, float hookDepth,
                                    const std::vector<Ref<ColumnOccupantVisualisation>>& ignored);
  // Claims the bonuses that the hook has passed.
  void CheckStattacos(float hookY);

  // The blocks that were hit stay, all others go.
  void HandleVisualsForCatchOn(const std::vector<Ref<ColumnOccupantVisualisation>>& hitNodes);
  void EndObservation();
  void FadeAway();

  void OnCreated() override;
  // The cast has moved on by then.
  void OnLateStep() override;

 private:
  Widget<CanvasGroup> MeterChrome{this, "MeterChrome"};  // all but the blocks
  Widget<Image> StaticBackgroundImage{this, "StaticBackgroundImage"};
  Widget<Image> OutOfRangeHinter{this, "OutOfRangeHinter"};
  Widget<SceneObject> MeterHinterParent{this, "MeterHinterParent"};
  Widget<SceneObject> COVLiveParent{this, "COVLiveParent"};

  void FadeChromeTo(float alpha);
  float PartOfMeter(float depth) const;
  ColumnOccupantVisualisation* FindBlock(const ColumnOccupant& node) const;
  bool IsInView(const ColumnOccupant& node) const;
  void ShowNodes();
  void PlaceBlocks();
  void AddHinters();
  void TintBackground();
  void Claim(ColumnOccupantVisualisation& block);

  bool isExhibiting_ = false;
  bool hasCaught_ = false;  // nothing new is shown until the next cast
  float hookDepth_ = -1;    // metres; below 0 until the flight
  const WreckTemplate* mapWreck_ = nullptr;

  WidgetPool<ColumnOccupantVisualisation> blocks_;
  WidgetPool<MeterHinter> hinters_;
  std::vector<Ref<MeterHinter>> liveHinters_;
  double lastHinterDepth_ = 0;
};

}  // namespace omnira
