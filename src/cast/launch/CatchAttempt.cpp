/*
 * Resolves one press while a cast is under way. Do picks the nodes level with the hook, misses if
 * there are none, and otherwise works through them in turn: sonars and recharges are used up on
 * the spot, a shop or a pet opens a screen and ends the press, and wrecks are hung on the hook.
 * The object keeps nothing but a reference to the reeler, so what lasts is written to its
 * MultiHookedVizes, to the active column and to GoodOccupants of the ColumnObserver. The returned
 * Result tells the reeler how to go on.
 */
#include "cast/launch/CatchAttempt.h"

#include <algorithm>
#include <cmath>

#include "cast/launch/CastRules.h"
#include "cast/launch/FourthReeler.h"
#include "cast/launch/UnfinishedCasts.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/SonarEffect.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/world/Particles.h"
#include "foundation/definitions/Database.h"
#include "pets/care/PetInspectionGui.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

namespace {

// Slow motion after a press.
const Curve SuccessfulCatchCurve{{0, 0.2f}, {0.5f, 0.35f}, {1, 1}};
const Curve FailedCatchCurve{{0, 0.2f}, {1, 1}};

void FeelCatch() {
  Shaker::Get()->RequestCameraShake({0, -0.2f}, 0.3f, JuicePriority::Important,
                                    {.PunchIt = true, .Vibrato = 10});
  Fricter::Get()->RequestFriction(SuccessfulCatchCurve, 0.1f);
}

}  // namespace

CatchAttempt::Result CatchAttempt::Do() {
  // A copy, because ConsumeNode erases from GoodOccupants while the loop below is still walking
  // the hit nodes.
  FourthReeler::Nodes hitNodes = ColumnObserver::Get()->GoodOccupants;
  std::erase_if(hitNodes, [this, reach = CastRules::CoyoteAmount()](const auto& node) {
    return !node->IsInRangeOfHookAtYPos(cast_.CurrentYValue, reach);
  });
  if (hitNodes.empty()) {
    MissCatch();
    return Result::Missed;
  }

  Flasher::Get()->RequestFlash({1, 1, 1, 0.2f}, 0, 0.1f, 0.2f);
  const FourthReeler::Nodes& hooked = cast_.MultiHookedVizes;
  // Wrecks alone can clear this. A press that merely uses a sonar leaves it true, so the hook
  // flies on even with something hanging on it.
  bool allClutched = true;
  for (const auto& node : hitNodes) {
    // A hooked wreck is not erased from GoodOccupants here, so a later press can find it again.
    // Without this check it would be hung on the hook twice.
    if (std::ranges::find(hooked, node) != hooked.end()) continue;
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
        EnterShopAt(*node);
        // Nodes further down the list are not handled any more. Wrecks hooked earlier in the same
        // press stay on the hook, and the reeler brings them home.
        return Result::OpensScreen;
      case ColumnOccupantIdentity::PetInspector:
        VisitPetAt(*node);
        return Result::OpensScreen;
      case ColumnOccupantIdentity::NothingSpecial:
      case ColumnOccupantIdentity::ProjectShop:
        // The &= runs the call in any case, so every wreck reached is hooked even after one has
        // failed to clutch; && would skip the rest.
        allClutched &= HookAndMaybeClutch(*node);
    }
  }
  // This refers to the live list of the cast, so it includes wrecks added by the loop above. Empty
  // means that the press met nothing but things that do not hang on a hook.
  if (hooked.empty()) return Result::FliesOn;
  if (allClutched) {
    GenericCentralNotification::SelfInstantiateAndGoWithText("Clutch!");
    return Result::FliesOn;
  }
  // Also what was clutched before is still to be seen.
  ColumnObserver::Get()->HandleVisualsForCatchOn(hooked);
  return Result::ComesHome;
}

// Gives the feedback alone; the lockout after a miss is set by the reeler when it gets
// Result::Missed.
void CatchAttempt::MissCatch() const {
  SplinterNearestNode();
  Flasher::Get()->RequestFlash({1, 0, 0, 0.1f}, 0, 0.1f, 0.2f);
  Jukebox::Get()->PlayWithVariantPitch("CatchFail1", 0.2f);
  Fricter::Get()->RequestFriction(FailedCatchCurve, 0.2f, JuicePriority::OutragouslyImportant);
  tween::PunchPosition(&cast_.ClinkFailParent->Object(), {50, 0}, 1).Delay(0.1f);
}

void CatchAttempt::SplinterNearestNode() const {
  const FourthReeler::Nodes& nodes = ColumnObserver::Get()->GoodOccupants;
  // Compares the distance along the meter: with the hook at 300 and nodes at 250 and 320, the gaps
  // are 50 and 20, and the second is taken. With no nodes this yields end, hence the check before
  // it is used.
  const auto nearest = std::ranges::min_element(nodes, {}, [this](const auto& node) {
    return std::abs(cast_.CurrentYValue - node->Object().LocalPosition().Y);
  });
  if (nearest == nodes.end()) return;
  auto& splinters = Particles::Create("CatchExacterParticles", &(*nearest)->Object());
  splinters.Object().SetPosition(cast_.HookRendererOuter->Object().Position());
  splinters.Emit(200);
  DestroyAfter(splinters.Object(), 0.5);
}

void CatchAttempt::ScanWith(Node& sonar) const {
  SonarEffect::DoScan(sonar.Object());
  ConsumeNode(sonar);
}

void CatchAttempt::RechargeWith(Node& node) const {
  GenericCentralNotification::SelfInstantiateAndGoWithText("Power Recharge!");
  OverchargeController::Get()->Recharge();
  ConsumeNode(node);
}

void CatchAttempt::ConsumeNode(Node& node) const {
  node.DoNonBlockingConsume();
  RemoveFromColumn(node);
  // Otherwise the next press could find the used node and consume it again.
  std::erase(ColumnObserver::Get()->GoodOccupants, Ref(&node));
}

// Passes on the map taken for this cast, or null if none was.
void CatchAttempt::RemoveFromColumn(const Node& node) const {
  WreckColumnProvider::Get()->GetActiveWreckColumn().RemoveWreckFromColumn(node.Target,
                                                                           cast_.ConsumedMap.get());
}

void CatchAttempt::EnterShopAt(const Node& shop) const {
  Log::Info("ho");
  SimpleShop::Get()->ShowYourselfYouCoward();
  RemoveFromColumn(shop);
}

void CatchAttempt::VisitPetAt(const Node& node) const {
  Log::Info("wha");
  PetInspectionGui::Get()->ShowYourselfYouCoward(Database::Get()->GetPetByName(node.Target->Hint));
  RemoveFromColumn(node);
}

// Whether the hook can go on with the wreck.
bool CatchAttempt::HookAndMaybeClutch(Node& wreck) const {
  ColumnOccupant& node = *wreck.Target;
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::CatchesSinceLastShopVisit);
  Jukebox::Get()->PlayWithVariantPitch("CatchSuccess4", 0.2f);
  RemoveFromColumn(wreck);
  node.PerlinFreeze = true;
  wreck.Object().SetParentKeepingPlace(cast_.HookRendererOuter->Object().Parent());
  wreck.Object().SetSiblingIndex(0);
  // From here on Do, the return phases and the delivery at home all know the wreck through this
  // list.
  cast_.MultiHookedVizes.push_back(&wreck);
  UnfinishedCasts::Hook(wreck.Target);

  node.Clutched = CastRules::RollClutch(node.WreckName, cast_.HookPositionWithinMeterBeforeShenanigans);
  if (node.Clutched) wreck.ShowAsClutched();
  SnapCatchWindow();
  if (node.HeavyLevel > 0)
    CastRules::BurdenHook();
  else
    FeelCatch();
  return node.Clutched;
}

void CatchAttempt::SnapCatchWindow() const {
  SceneObject& window = cast_.CatchExacterArrows->Object();
  // A quick second press would otherwise leave two sequences pulling at the same scale.
  tween::Kill(&window);
  tween::Kill(cast_.CatchExacterArrows.Get());
  tween::Sequence({tween::ScaleTo(&window, 0.8f, 0.05f).With(Ease::OutCirc),
                   tween::ScaleTo(&window, 1.3f, 0.4f).With(Ease::OutBounce)});
}

}  // namespace omnira
