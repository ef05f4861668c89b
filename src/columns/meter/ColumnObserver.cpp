/*
 * Runs the depth meter of a cast: a window of depths in which column nodes appear as blocks and
 * round depths as tick marks. PrepareForNewCastAndFadeInButDontOccupant clears the last cast and
 * sets the width of the window, SetProgression then moves it, and OnLateStep refreshes marks and
 * blocks until a catch or the end. NewCastCurve bends the scale, so positions on the meter and
 * depths have to be converted through the methods here. Blocks and marks come from pools and are
 * given back together in EndObservation.
 */
#include "columns/meter/ColumnObserver.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <string>

#include "columns/meter/StattacoNotification.h"
#include "columns/meter/WaiterDisplay.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/DepthBonuses.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Numbers.h"
#include "session/input/InputManager.h"
#include "shell/screens/Bossman.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

constexpr float BarWidth = 140;
constexpr Color RestingBackground{0.92f, 0.87f, 0.79f};

// Fine ticks end where they would stand too close: beyond a depth, or in a window of more than so many
// metres.
struct HintGrade {
  MeterHintType Type;
  double Interval;
  double DeepestDepth = std::numeric_limits<double>::infinity();
  double WidestRange = std::numeric_limits<double>::infinity();
};
// Runs from coarse to fine, each interval a fifth of the one before. The order matters:
// GetNextMeterForDepth keeps the first of equal depths, so 125 becomes Alpha and not Major or
// Minor. The first two grades have no limits, so there is always a next mark.
constexpr HintGrade HintGrades[] = {
    {MeterHintType::Zeta, 1'953'125},
    {MeterHintType::Omega, 390'625},
    {MeterHintType::Kappa, 78'125, 24'125'000, 6'400'000},
    {MeterHintType::Iotas, 15'625, 9'625'000, 1'600'000},
    {MeterHintType::Delta, 3'125, 3'125'000, 250'000},
    {MeterHintType::Beta, 625, 625'000, 50'000},
    {MeterHintType::Alpha, 125, 31'250, 30'000},
    {MeterHintType::Major, 25, 6'250, 10'000},
    {MeterHintType::Minor, 5, 1'250, 2'000},
};

using Blocks = std::vector<Ref<ColumnOccupantVisualisation>>;

bool IsAmong(const Blocks& blocks, const ColumnOccupantVisualisation* block) {
  return std::ranges::any_of(blocks, [=](const auto& each) { return each == block; });
}

struct Hint {
  MeterHintType Type = MeterHintType::None;
  double Depth = std::numeric_limits<double>::infinity();
};

// Where several grades fall together, the coarsest counts.
Hint GetNextMeterForDepth(double depth, double range) {
  Hint next;
  for (const HintGrade& grade : HintGrades) {
    // Adding 1 before rounding up keeps a mark from finding itself again: from 25, an interval of
    // 5 gives 5 * ceil(26 / 5) = 30.
    const double candidate = grade.Interval * std::ceil((depth + 1) / grade.Interval);
    if (candidate <= grade.DeepestDepth && range <= grade.WidestRange && candidate < next.Depth)
      next = {grade.Type, candidate};
  }
  return next;
}

}  // namespace

void ColumnObserver::OnCreated() {
  constexpr int BlocksAtFirst = 8, HintersAtFirst = 40;
  blocks_.Open(*COVLiveParent, BlocksAtFirst);
  hinters_.Open(*MeterHinterParent, HintersAtFirst);
  MeterChrome->SetAlpha(0);
  MeterChrome->Object().SetActive(false);
}

void ColumnObserver::PrepareForNewCastAndFadeInButDontOccupant(std::shared_ptr<TreasureMap> map) {
  // Comes first, so that blocks and marks of the last cast are back in their pools before the
  // state is reset.
  EndObservation();
  hasCaught_ = false;
  // Below zero means that no hook depth has been reported yet, and the background keeps its
  // resting colour.
  hookDepth_ = -1;
  lastHinterDepth_ = 0;
  const AugmentedWreckTemplate* mapType = map ? map->GetMapType() : nullptr;
  mapWreck_ = mapType ? mapType->BaseWreck : nullptr;

  const BattlefieldFilter& filter = *BattlefieldFilter::Get();
  const float distance = LauncherDistance();
  const float wanted = 4 * filter.AdvancedFilterFlightSpeed();
  if (distance < wanted)
    Log::Info("ATTENTION: JSYK I've capped the depth range of the launcher -- distance " +
              std::to_string(distance) + " " + std::to_string(wanted));
  // The window is never deeper than the launcher's distance: a flight speed of 30 asks for 120,
  // but a distance of 100 limits it to 100.
  CurrentDepthRange = std::min(wanted, distance);
  // Needs the range from the line above, which it adds to the shallow end.
  SetProgression(0);

  for (const auto& node : WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants)
    node->LifecycleAscent = 0;
  UpdateMeterHinters();
  FadeChromeTo(1);
}

void ColumnObserver::FadeChromeTo(float alpha) {
  // A fade that is still running would pull the alpha the other way.
  tween::Kill(MeterChrome.Get());
  // Has to be active for a fade in to be seen. After a fade out the end handler switches it off
  // again.
  MeterChrome->Object().SetActive(true);
  // Buffs are shown in its place.
  tween::FadeTo(InputManager::Get()->BuffbarCanvasGroup.Get(), 1 - alpha, 0.1f);
  tween::FadeTo(MeterChrome.Get(), alpha, 0.1f).OnEnd({this, [this, alpha] {
                                                         MeterChrome->Object().SetActive(alpha > 0);
                                                       }});
}

void ColumnObserver::SetProgression(float meterValue) {
  CurrentMinDisplayRange = meterValue;
  CurrentMaxDisplayRange = meterValue + CurrentDepthRange;
}

// Answers the shallow end at which depth a lies at position p. With a range of 100 and a curve
// value of 0.5, a depth of 80 gives 30. The result can be negative: a depth of 20 gives -30.
float ColumnObserver::NewWhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(float a,
                                                                                          float p) const {
  return a - NewCastCurve.At(p) * CurrentDepthRange;
}

// Solves the same by trying whole metres from 0 upwards, so the answer is rounded up and never
// negative: where the exact one is 30.5, this gives 31. The work grows with the answer, and beyond
// the limit it throws.
float ColumnObserver::WhatAmountDoINeedToAddToYouSuchThatTheValueAIsAtPercentPositionP(float a,
                                                                                       float p) const {
  constexpr int MostMetres = 2'000'000;
  for (int metres = 0; metres <= MostMetres; ++metres)
    if (float(metres) + NewCastCurve.At(p) * CurrentDepthRange >= a) return float(metres);
  throw std::out_of_range("If this throws we got away with this jank for too long");
}

float ColumnObserver::GetYPositionForCurvedProgress(float progress) {
  return Lerp(float(ObserverMinY), float(ObserverMaxY), std::clamp(progress, 0.f, 1.f));
}

float ColumnObserver::GetDynamicDepthForLinearPercentProgress(float fraction) const {
  return Lerp(CurrentMinDisplayRange, CurrentMaxDisplayRange, NewCastCurve.At(fraction));
}

// The plain share of the window, without the curve and without limits: negative above the window,
// more than 1 below it. The range must not be zero.
float ColumnObserver::GetLinearPercentageProgressForCurrentDepthStats(float depth) const {
  return (depth - CurrentMinDisplayRange) / CurrentDepthRange;
}

float ColumnObserver::GetDepthForWaiterSprite(const WaiterDisplay& waiter) const {
  // The waiter's world position is brought into the meter's own space first, as its height is then
  // read as a share of ObserverMaxY.
  const Vec2 place = Object().ToWorld().Inverse().Apply(waiter.Object().Position().Flat());
  return float(RoundToInt(GetDynamicDepthForLinearPercentProgress(place.Y / ObserverMaxY)));
}

// 0 at the shallow end, 1 at the deep one, for whatever lies beyond them too.
float ColumnObserver::PartOfMeter(float depth) const {
  return GetCurvedPercentProgressForLinearPercent(GetLinearPercentageProgressForCurrentDepthStats(depth));
}

void ColumnObserver::OnLateStep() {
  // After a catch the blocks are fading or held, so they must not be placed or swapped any more.
  if (!isExhibiting_ || hasCaught_) return;
  UpdateMeterHinters();
  // Blocks are chosen before they are placed, so a new one gets its position in the same step.
  ShowNodes();
  PlaceBlocks();
}

ColumnOccupantVisualisation* ColumnObserver::FindBlock(const ColumnOccupant& node) const {
  const auto block =
      std::ranges::find(GoodOccupants, &node, [](const auto& each) { return each->Target.get(); });
  return block == GoodOccupants.end() ? nullptr : block->Get();
}

bool ColumnObserver::IsInView(const ColumnOccupant& node) const {
  const float depth = node.GetDepth();
  if (node.SpecialClaimed || depth > CurrentMaxDisplayRange) return false;
  // A bonus that was never passed waits at the shallow end.
  return depth >= CurrentMinDisplayRange || node.SyncedStattaco;
}

void ColumnObserver::ShowNodes() {
  for (const auto& node : WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants) {
    if (node->Clutched) continue;
    ColumnOccupantVisualisation* block = FindBlock(*node);
    // Nothing to do where a node in view has a block, or one out of view has none. What remains is
    // a node that has just left or just come.
    if (IsInView(*node) == bool(block)) continue;
    if (block) {
      block->Object().SetActive(false);
      // The loop runs over the column's nodes, not over this list, so erasing here doesn't disturb
      // it.
      std::erase(GoodOccupants, block);
      continue;
    }
    block = &blocks_.Take();
    block->SyncTo(node);
    if (node->fromWaiter) block->ShowArrival();
    GoodOccupants.push_back(block);
  }
}

void ColumnObserver::PlaceBlocks() {
  for (const auto& block : GoodOccupants) {
    if (block->Target->Clutched) continue;
    const float part = PartOfMeter(block->Target->GetDepth());
    // The second value falls from 1.5 at the shallow end to 0.5 at the deep one.
    block->UpdateTransform(part * ObserverMaxY, 1.5f - part);
  }
}

void ColumnObserver::UpdateMeterHinters() {
  std::erase_if(liveHinters_, [this](const auto& hinter) {
    const bool isInView =
        hinter->HomeDepth >= CurrentMinDisplayRange && hinter->HomeDepth <= CurrentMaxDisplayRange;
    if (!isInView) hinter->Object().SetActive(false);
    return !isInView;
  });
  // New marks come after the old ones are dropped and before the placing, so that the loop below
  // places them too. The tint comes last because it looks for the nearest of these marks.
  AddHinters();
  for (const auto& hinter : liveHinters_)
    hinter->Object().SetLocalPosition({0, PartOfMeter(float(hinter->HomeDepth)) * ObserverMaxY});
  TintBackground();
}

void ColumnObserver::AddHinters() {
  // Goes on from the last mark made, and that depth only grows during a cast, so each mark is
  // taken once. With the last at 20 and the window ending at 27, 25 is added; 30 is too deep,
  // isn't stored, and is found again in a later step.
  for (;;) {
    const Hint next = GetNextMeterForDepth(lastHinterDepth_, CurrentDepthRange);
    if (next.Depth > CurrentMaxDisplayRange) return;
    lastHinterDepth_ = next.Depth;
    MeterHinter& hinter = hinters_.Take();
    hinter.SyncTo(next.Type, next.Depth, mapWreck_);
    liveHinters_.push_back(&hinter);
  }
}

void ColumnObserver::TintBackground() {
  if (hookDepth_ < 0) {
    StaticBackgroundImage->SetColor(RestingBackground);
    return;
  }
  const auto closest = std::ranges::min_element(
      liveHinters_, {}, [this](const auto& hinter) { return std::abs(hinter->HomeDepth - hookDepth_); });
  // With no mark in the window the last colour stays.
  if (closest != liveHinters_.end())
    StaticBackgroundImage->SetColor(Lerp((*closest)->MyCalcedColor, Color{}, 0.7f));
}

void ColumnObserver::UpdateOutOfRangeHinter(int target) {
  // The cover reaches from the target to the deep end: at 0.75 of the meter it fills the last
  // quarter, and at 1 it is hidden.
  const float part = PartOfMeter(float(target));
  OutOfRangeHinter->Object().SetActive(part < 1);
  OutOfRangeHinter->Frame().SetSize({BarWidth, (1 - part) * ObserverMaxY});
}

// Moves milestones so that they and the hook reach AscentTarget together. In each step a node
// covers the same share of its remaining way as the hook does. With a target of 100, a hook going
// from 80 to 85 and a node at 120, the share is 5 / 20, and LifecycleAscent changes by -5. Nodes
// without a block, and those whose block is ignored, stay as they are.
void ColumnObserver::NotifyMoversOfDistanceChange(float distanceChange, float hookDepth,
                                                  const Blocks& ignored) {
  hookDepth_ = hookDepth;
  for (const auto& node : WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants) {
    if (!node->IsMilestone) continue;
    const ColumnOccupantVisualisation* block = FindBlock(*node);
    if (!block || IsAmong(ignored, block)) continue;
    const auto meeting = float(node->AscentTarget);
    // Measured from where the hook was before this step. Once it has passed the target this is no
    // longer positive and the node stops; a step that overshoots is capped to the whole remaining
    // way.
    const float hookWay = meeting - (hookDepth - distanceChange);
    if (hookWay > 0)
      node->LifecycleAscent += (meeting - node->GetDepth()) * std::min(distanceChange / hookWay, 1.f);
  }
}

void ColumnObserver::CheckStattacos(float hookY) {
  // Goes through a copy, because Claim erases from GoodOccupants.
  for (const auto& block : Blocks(GoodOccupants))
    if (block->Target->SyncedStattaco && block->MeterPosition() < hookY) Claim(*block);
}

void ColumnObserver::Claim(ColumnOccupantVisualisation& block) {
  const StattacoDefinition& stattaco = *block.Target->SyncedStattaco;
  auto& notice = Layouts::Make<StattacoNotification>(Bossman::Get()->FlasherCanvas.Get());
  // Takes its place from the block's logo before the block is switched off. It is made on another
  // canvas, so it stays visible without the block.
  notice.Object().SetPosition(block.LogoImage->Object().Position());
  notice.Ping(stattaco);

  DepthBonuses::Claim(stattaco);
  // Keeps IsInView false from now on. Without it ShowNodes would give the node a new block in the
  // next step.
  block.Target->SpecialClaimed = true;
  block.Object().SetActive(false);
  std::erase(GoodOccupants, &block);
}

void ColumnObserver::HandleVisualsForCatchOn(const Blocks& hitNodes) {
  // Stops OnLateStep, so the fading blocks aren't moved or replaced. They stay in GoodOccupants
  // until EndObservation.
  hasCaught_ = true;
  FadeChromeTo(0);
  for (const auto& block : GoodOccupants)
    if (!IsAmong(hitNodes, block.Get())) block->DoFadeAway();
  for (const auto& block : hitNodes) block->Target->PerlinFreeze = true;
}

// Ends the meter at once and empties both lists along with their pools, so that no list keeps a
// block or mark that the pool may hand out again.
void ColumnObserver::EndObservation() {
  isExhibiting_ = false;
  blocks_.TakeBackAll();
  GoodOccupants.clear();
  hinters_.TakeBackAll();
  liveHinters_.clear();
}

// Stops the updates and lets the meter fade, but leaves blocks and marks where they are. The next
// EndObservation collects them.
void ColumnObserver::FadeAway() {
  isExhibiting_ = false;
  FadeChromeTo(0);
}

}  // namespace omnira
