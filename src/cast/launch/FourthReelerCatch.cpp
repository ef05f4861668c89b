// What a press does while the hook is on its way.

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "cast/launch/UnfinishedCasts.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/SonarEffect.h"
#include "columns/meter/WaiterController.h"
#include "columns/wrecks/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/world/Particles.h"
#include "foundation/Rolls.h"
#include "foundation/Transforms.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "pets/care/PetInspectionGui.h"
#include "shell/clock/OverchargeController.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/InputManager.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

namespace {

// Slow motion after a press.
const Curve SuccessfulCatchCurve{{0, 0.2f}, {0.5f, 0.35f}, {1, 1}};
const Curve FailedCatchCurve{{0, 0.2f}, {1, 1}};

// So far from a node a press still counts, in canvas units. In the first casts nearly everything does.
int CoyoteAmount() {
  // BeginFlight raises LifetimeCasts before a press can be handled, so the count is already 1 in
  // the very first cast. Counts 1 and 2 get the reach of 300, and a count of 3 gets 5.
  const bool isFirstCast = ThePlayer::Get()->data.LifetimeCasts < 3;
  return isFirstCast && !LessonGates::KillTutorials() ? 300 : 5;
}

// Adds at most one bonus to the general chance, since a wreck has a single name. A name other than
// these three gets the general chance alone.
int ClutchPercent(const std::string& wreckName) {
  int percent = Stat(FilterRequest::ClutchChance, ThePlayer::Get()->data.CurrentAdvancementLevel > 8 ? 1 : 0);
  if (wreckName == "Coin") percent += Stat(FilterRequest::CoinClutchChance);
  if (wreckName == "Gem") percent += Stat(FilterRequest::GemClutchChance);
  if (wreckName == "Fossil") percent += Stat(FilterRequest::FossilClutchChance);
  return percent;
}

}  // namespace

// The tween is killed before the indicator is put back, since a punch still running would move it
// away from 0 again.
void FourthReeler::CancelMissLockout() {
  SceneObject& indicator = ClinkFailParent->Object();
  tween::Kill(&indicator);
  SetLocalX(indicator, 0);
  flight_.Lockout = 0;
}

// The flag is read and cleared in one go, so each press is judged once, and several presses
// between two frames count as one.
void FourthReeler::ProcessCatchAttempt() {
  if (std::exchange(flight_.CatchAttempted, false)) ActuallyDoCatchCatchAttempt();
}

void FourthReeler::ActuallyDoCatchCatchAttempt() {
  // The flag is already cleared by now, so a press during the lockout is lost, not put off until
  // the lockout ends.
  if (flight_.Lockout > 0) return;
  // A copy, for two reasons: the filter below must not thin out the meter's own list, and
  // ConsumeNode erases from that list while SuccessfulCatchProcess is still walking through these
  // nodes.
  Nodes hitNodes = ColumnObserver::Get()->GoodOccupants;
  std::erase_if(hitNodes, [this, reach = CoyoteAmount()](const auto& node) {
    return !node->IsInRangeOfHookAtYPos(CurrentYValue, reach);
  });
  if (hitNodes.empty())
    MissCatch();
  else
    SuccessfulCatchProcess(hitNodes);
}

// While Lockout is above zero, further presses are dropped, which keeps a player from catching by
// pressing all the time. CancelMissLockout lifts it early.
void FourthReeler::MissCatch() {
  flight_.Lockout = 1;
  SplinterNearestNode();
  Flasher::Get()->RequestFlash({1, 0, 0, 0.1f}, 0, 0.1f, 0.2f);
  Jukebox::Get()->PlayWithVariantPitch("CatchFail1", 0.2f);
  Fricter::Get()->RequestFriction(FailedCatchCurve, 0.2f, JuicePriority::OutragouslyImportant);
  tween::PunchPosition(&ClinkFailParent->Object(), {50, 0}, 1).Delay(0.1f);
}

// Nearest goes by height on the meter alone. With the line at 310, a node at 300 (10 away) wins
// over one at 340 (30 away).
void FourthReeler::SplinterNearestNode() const {
  const Nodes& nodes = ColumnObserver::Get()->GoodOccupants;
  const auto nearest = std::ranges::min_element(nodes, {}, [this](const auto& node) {
    return std::abs(CurrentYValue - node->Object().LocalPosition().Y);
  });
  // With no node on the meter there is nothing to point to, and the iterator must not be
  // dereferenced.
  if (nearest == nodes.end()) return;
  auto& splinters = Particles::Create("CatchExacterParticles", &(*nearest)->Object());
  splinters.Object().SetPosition(HookRendererOuter->Object().Position());
  splinters.Emit(200);
  DestroyAfter(splinters.Object(), 0.5);
}

// Special nodes take effect at once, and plain wrecks go on the hook. The hook flies on only if
// each wreck newly hooked by this press is clutched; a single one that isn't sends it home with
// the whole load. A shop or a pet leaves the loop immediately, so nodes after it in the list are
// not handled.
void FourthReeler::SuccessfulCatchProcess(const Nodes& hitNodes) {
  Flasher::Get()->RequestFlash({1, 1, 1, 0.2f}, 0, 0.1f, 0.2f);
  bool allClutched = true;
  for (const auto& node : hitNodes) {
    // What hangs on the hook stays level with it and could be hit again by a later press. Skipping
    // it prevents a second hooking and a second roll.
    if (std::ranges::find(MultiHookedVizes, node) != MultiHookedVizes.end()) continue;
    switch (node->Target->SpecialIdentity) {
      case ColumnOccupantIdentity::Stattaco:
        break;  // the meter claims them
      case ColumnOccupantIdentity::Sonar:
        ScanWith(*node);
        break;
      case ColumnOccupantIdentity::Recharge:
        RechargeWith(*node);
        break;
      case ColumnOccupantIdentity::GoldShop:
        return EnterShopAt(*node);
      case ColumnOccupantIdentity::PetInspector:
        return VisitPetAt(*node);
      case ColumnOccupantIdentity::NothingSpecial:
      case ColumnOccupantIdentity::ProjectShop:
        // The &= doesn't short-circuit, so each wreck is hooked even after one has failed its
        // roll. If the first of two fails and the second is clutched, both hang on the hook and it
        // retracts.
        allClutched &= HookAndMaybeClutch(*node);
    }
  }
  // Nothing hangs on the hook if the press met only a sonar, a recharge or a Stattaco and there
  // was no earlier catch. The flight then goes on as before.
  if (MultiHookedVizes.empty()) return;
  if (!allClutched) return Retract(hitNodes);
  flight_.HasClutched = true;
  GenericCentralNotification::SelfInstantiateAndGoWithText("Clutch!");
}

void FourthReeler::ScanWith(ColumnOccupantVisualisation& sonar) {
  SonarEffect::DoScan(sonar.Object());
  ConsumeNode(sonar);
}

void FourthReeler::RechargeWith(ColumnOccupantVisualisation& node) {
  GenericCentralNotification::SelfInstantiateAndGoWithText("Power Recharge!");
  OverchargeController::Get()->Recharge();
  ConsumeNode(node);
}

// For nodes that are used up on the spot and never hang on the hook. The node must leave the
// meter's list as well as the column, or the next press could hit it again and SplinterNearestNode
// could pick it.
void FourthReeler::ConsumeNode(ColumnOccupantVisualisation& node) {
  node.DoNonBlockingConsume();
  RemoveFromColumn(node);
  std::erase(ColumnObserver::Get()->GoodOccupants, Ref(&node));
}

// ConsumedMap is empty when the cast goes without a map, and the column then receives a null
// pointer.
void FourthReeler::RemoveFromColumn(const ColumnOccupantVisualisation& node) {
  WreckColumnProvider::Get()->GetActiveWreckColumn().RemoveWreckFromColumn(node.Target, ConsumedMap.get());
}

void FourthReeler::EnterShopAt(ColumnOccupantVisualisation& shop) {
  if (flight_.HasClutched) ShakeCamera(0.2f, 0.2f);
  Log::Info("ho");
  SimpleShop::Get()->ShowYourselfYouCoward();
  EndCastAt(shop);
}

// For such a node the Hint holds the name under which the pet is looked up.
void FourthReeler::VisitPetAt(ColumnOccupantVisualisation& node) {
  Log::Info("wha");
  PetInspectionGui::Get()->ShowYourselfYouCoward(Database::Get()->GetPetByName(node.Target->Hint));
  EndCastAt(node);
}

// The node has opened a screen, which leads home when it closes, or to what hung on the hook already.
void FourthReeler::EndCastAt(ColumnOccupantVisualisation& node) {
  // Comes first, so that the phase can't go on moving the line or bring the hook home a second
  // time behind the open screen.
  currentPhaseRoutine_.Stop();
  RemoveFromColumn(node);
  WaiterController::Get()->CastFinished();
  // Wrecks clutched earlier in the cast must not be lost, so they are brought home at once,
  // without the ride up the meter. That call does its own cleanup, hence the return.
  if (!MultiHookedVizes.empty()) {
    InputManager::Get()->TransitionTo(GameState::FourthReelerRetracting, false);
    return DoFullHandedRetractionComplete();
  }
  InputManager::Get()->TransitionTo(GameState::HandlingSingleGuiPull, false);
  // With an empty hook no catch is shown and CatchController isn't involved, so the record of the
  // cast is dropped and the end of the cast reported right here.
  ThePlayer::Get()->data.UnfinishedCast.reset();
  BattlefieldFilter::Get()->NotifyCastLifecycleComplete();
  FourthReelerFinishCleanup();
}

// Whether the hook can go on with the wreck.
bool FourthReeler::HookAndMaybeClutch(ColumnOccupantVisualisation& wreck) {
  ColumnOccupant& node = *wreck.Target;
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::CatchesSinceLastShopVisit);
  Jukebox::Get()->PlayWithVariantPitch("CatchSuccess4", 0.2f);
  // Must come before RollClutch, which searches the column for something left to catch and should
  // not find this very wreck.
  RemoveFromColumn(wreck);
  node.PerlinFreeze = true;
  // The wreck becomes a sibling of the hook's picture, so it travels with the hook from here on
  // without jumping from where it was caught.
  wreck.Object().SetParentKeepingPlace(HookRendererOuter->Object().Parent());
  wreck.Object().SetSiblingIndex(0);
  MultiHookedVizes.push_back(&wreck);
  UnfinishedCasts::Hook(wreck.Target);

  node.Clutched = RollClutch(node.WreckName);
  if (node.Clutched) wreck.ShowAsClutched();
  SnapCatchWindow();
  if (node.HeavyLevel > 0)
    BurdenHook();
  else
    FeelCatch();
  return node.Clutched;
}

// Only if there is something left to catch.
bool FourthReeler::RollClutch(const std::string& wreckName) const {
  // The chance is rolled first; the column is searched only if the roll succeeds.
  if (!Helpers::Happens(ClutchPercent(wreckName))) return false;
  // The search begins a little below the hook, as what is level with it will be passed at once.
  // With the hook at 100 metres and a LauncherDistance of 200, a node must lie between about 110
  // and 220; one at 105 doesn't count.
  const float nearest = 1.1f * HookPositionWithinMeterBeforeShenanigans;
  const float farthest = 1.1f * LauncherDistance();
  const auto& nodes = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  return std::ranges::any_of(nodes, [&](const auto& node) {
    const float depth = node->GetDepth();
    return depth >= nearest && depth <= farthest;
  });
}

// Stops the scaling, which runs on the object, and also the fading, which runs on the picture.
// Retract starts its own fade after this, so that one survives.
void FourthReeler::SnapCatchWindow() {
  SceneObject& window = CatchExacterArrows->Object();
  tween::Kill(&window);
  tween::Kill(CatchExacterArrows.Get());
  tween::Sequence({tween::ScaleTo(&window, 0.8f, 0.05f).With(Ease::OutCirc),
                   tween::ScaleTo(&window, 1.3f, 0.4f).With(Ease::OutBounce)});
}

// A heavy wreck trades a slower return for more to pull. The factor on the speed is 0.7 for a
// player without omniras and 0.3 for others. Both buffs are registered before
// DoReturnFullHandedPhase asks for the speed.
void FourthReeler::BurdenHook() {
  GenericCentralNotification::SelfInstantiateAndGoWithText("Heavy!", 2);
  const bool isNew = ThePlayer::Get()->GetOmniras() == 0;
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  stats.RegisterBuff({.FriendlyName = "Heavy Catch+",
                      .BuffIdentifier = "HeavyCatch+",
                      .ExpiryValue = 1,
                      .FilterTag = "BonusUnrolledPullablesFlat",
                      .FilterValue = 4});
  stats.RegisterBuff({.FriendlyName = "Heavy Catch-",
                      .BuffIdentifier = "HeavyCatch-",
                      .ExpiryValue = 1,
                      .FilterTag = "RetractSpeedMulti",
                      .FilterValue = isNew ? 0.7f : 0.3f});
}

void FourthReeler::FeelCatch() {
  Shaker::Get()->RequestCameraShake({0, -0.2f}, 0.3f, JuicePriority::Important,
                                    {.PunchIt = true, .Vibrato = 10});
  Fricter::Get()->RequestFriction(SuccessfulCatchCurve, 0.1f);
}

void FourthReeler::Retract(const Nodes& hitNodes) {
  tween::FadeTo(CatchExacterArrows.Get(), 0, 0.5f).Delay(1.5f);
  WaiterController::Get()->CastFinished();
  ColumnObserver::Get()->HandleVisualsForCatchOn(hitNodes);
  Fade(*DistanceDI->FadeGroup, 0);
  InputManager::Get()->TransitionTo(GameState::FourthReelerRetracting, false);
  // The cast to int cuts off the fraction, so 123.9 metres are recorded as 123.
  ThePlayer::Get()->RegisterSimpleMaximumStat(Counters::CatapultDistanceReached,
                                              int(HookPositionWithinMeterBeforeShenanigans));
  HookRendererInner->SetPicture("RopeTopperInnerClosed");
  HookRendererOuter->SetPicture("RopeTopperOuterClosed");

  // One that is on its way home already just brings the catch along.
  if (CurrentPhase != FourthReelerPhase::Outkast) return;
  // Only a hook on its way out gets this far. The return multiplies its pace by this value in each
  // frame, so it sets off quickly. In the other case DoReturnEmptyHandedPhase keeps running, with
  // the reel already sounding, and finds the catch in MultiHookedVizes when it gets home.
  flight_.InitialSpeedMultiplier = 5;
  Jukebox::Get()->StartReel();
  StartPhase(FourthReelerPhase::ReturningFullHanded, DoReturnFullHandedPhase());
}

}  // namespace omnira
