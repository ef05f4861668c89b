/*
 * Records what a throw changes in the player's data, and settles a cast that was still open when
 * the game starts again. BeforeThrow has to run ahead of the throw's changes and Remember after
 * them, since the difference between the two is what gets stored. Hook and Turn then write the
 * progress into the record and flush it. GoOn reads that record and either brings the catch home,
 * undoes the throw or finishes the cast as a miss.
 */
#include "cast/launch/UnfinishedCasts.h"

#include <algorithm>
#include <utility>

#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WaiterDefinition.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/store/DeepCopy.h"
#include "focus/records/TreasureMap.h"
#include "missions/lessons/LessonGates.h"
#include "session/clock/TimedEventController.h"
#include "shell/input/PlayerActivity.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

// A map that the throw removed from the stack returns to its front; otherwise the first map that
// isn't golden gets its charge back. Without such a map nothing happens.
void GiveBackMapCharge(const UnfinishedCast& cast) {
  auto& maps = Data().MapStack;
  if (cast.UsedUpMap) {
    maps.insert(maps.begin(), cast.UsedUpMap);
    return;
  }
  // The daily one may have come on top of it meanwhile.
  const auto map = std::ranges::find_if(maps, [](const auto& each) { return !each->IsGoldenSpecial; });
  if (map != maps.end()) ++(*map)->ChargesRemaining;
}

// A charge that came in the meantime stays, as far as there was room for it.
void GiveBackPowerCharge(const UnfinishedCast& cast) {
  // Whoever had more than MostCharges before the throw may have that many again, so the higher of
  // the two is the limit. With 3 before and 2 after, one charge is given back.
  const int most = std::max(cast.PowerChargesBefore, OverchargeController::MostCharges);
  const int spent = cast.PowerChargesBefore - cast.PowerChargesAfter;
  Data().PowerCharges = std::min(Data().PowerCharges + spent, most);
}

void TakeBackBonus(const std::string& identifier, const Buff& before) {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  // A nameless entry is the mark that Remember sets for a bonus that wasn't there before the
  // throw. That one is removed below, while a named one is registered again as it was.
  if (!before.BuffIdentifier.empty()) return stats.RegisterBuff(before);
  const auto* found = Data().ActiveBuffs.Find(identifier);
  if (!found) return;
  // This keeps the bonus alive past its removal from the record, because the notification still
  // needs it, and `found` points into the map that is about to change.
  const std::shared_ptr<Buff> buff = *found;
  ThePlayer::Get()->RemoveBuff(identifier);
  stats.NotifyBuffTimeExpired(*buff);
}

void TakeBack(const UnfinishedCast& cast) {
  --Data().LifetimeCasts;
  for (const auto& [name, value] : cast.CountersBefore) ThePlayer::Get()->SetSimpleStat(name, value);
  // Counters and bonuses are put back one by one, since only the changed ones were kept; the
  // waiters and sonar boxes are replaced as whole lists.
  for (const auto& [identifier, before] : cast.BuffsBefore) TakeBackBonus(identifier, *before);
  Data().WaiterDefinitions = cast.WaitersBefore;
  Data().SonarBoxes = cast.SonarBoxesBefore;
  cast.IsByMap ? GiveBackMapCharge(cast) : GiveBackPowerCharge(cast);
}

}  // namespace

UnfinishedCast UnfinishedCasts::BeforeThrow() {
  UnfinishedCast cast{.PowerChargesBefore = Data().PowerCharges,
                      .WaitersBefore = Data().WaiterDefinitions,
                      .SonarBoxesBefore = Data().SonarBoxes,
                      .CountersBefore = Data().SimpleStatCounters,
                      .BuffsBefore = Data().ActiveBuffs};
  // The lists hold shared pointers, so a plain copy would change along with the player's own
  // waiters and boxes. The bonuses stay shared on purpose: Remember compares their pointers, and
  // separate copies would all look changed.
  Unshare(cast.WaitersBefore);
  Unshare(cast.SonarBoxesBefore);
  return cast;
}

void UnfinishedCasts::Remember(UnfinishedCast cast, const std::shared_ptr<TreasureMap>& map) {
  cast.PowerChargesAfter = Data().PowerCharges;
  cast.IsByMap = map != nullptr;
  // A map that is no longer in the stack has lost its last charge to this throw, so the cast has
  // to hold it.
  if (map && !std::ranges::count(Data().MapStack, map)) cast.UsedUpMap = map;
  // The full snapshot is moved out and only the differences are put back: a counter that went from
  // 4 to 5 is kept as 4, one that stayed the same is dropped.
  const auto before = std::exchange(cast.CountersBefore, {});
  for (const auto& [name, value] : Data().SimpleStatCounters)
    if (before.Get(name) != value) cast.CountersBefore.Set(name, before.Get(name));
  const auto buffsBefore = std::exchange(cast.BuffsBefore, {});
  for (const auto& [identifier, buff] : Data().ActiveBuffs) {
    const std::shared_ptr<Buff>* old = buffsBefore.Find(identifier);
    // A bonus counts as changed when the record now holds another object under its identifier.
    if (!old || *old != buff) cast.BuffsBefore.Set(identifier, old ? *old : std::make_shared<Buff>());
  }
  Data().UnfinishedCast = std::move(cast);
}

// Once a node is in the list, GoOn brings it home whatever the stage, and the throw can no longer
// be undone. Without an open cast the call does nothing.
void UnfinishedCasts::Hook(std::shared_ptr<ColumnOccupant> node) {
  if (!Data().UnfinishedCast) return;
  Data().UnfinishedCast->Hooked.push_back(std::move(node));
  ThePlayer::Get()->Flush();
}

// From here on a cast without a catch counts as a miss, and GoOn no longer takes the throw back.
void UnfinishedCasts::Turn() {
  if (!Data().UnfinishedCast) return;
  Data().UnfinishedCast->Stage = CastStage::ComingHome;
  ThePlayer::Get()->Flush();
}

// True only if the cast used up a golden map and the player has no golden map pull to their name
// yet.
bool UnfinishedCasts::MaybeGiveGoldenMapAgain() {
  const auto& cast = Data().UnfinishedCast;
  if (!cast || !cast->UsedUpMap || !cast->UsedUpMap->IsGoldenSpecial ||
      ThePlayer::Get()->GetSimpleStat(Counters::LifetimeGoldenMapPulls) > 0)
    return false;
  TimedEventController::Get()->ForceGoldenHook();
  CastButton::Get()->CheckYourself();
  CastButton::Get()->SpecialShowerDisplay();
  WreckColumnProvider::Get()->SyncUp();
  return true;
}

void UnfinishedCasts::GoOn() {
  if (!Data().UnfinishedCast) return;
  // A copy, because the steps below work on the player's data, where the original lies, and one of
  // them resets it.
  const UnfinishedCast cast = *Data().UnfinishedCast;
  // The catch is checked before the stage, so a hook that caught something while flying out isn't
  // taken back.
  if (!cast.Hooked.empty()) {
    PlayerActivity::TransitionTo(GameState::FourthReelerRetracting);
    return CatchController::Get()->BringHome(cast.Hooked);
  }
  if (cast.Stage == CastStage::FlyingOut) {
    TakeBack(cast);
    return Data().UnfinishedCast.reset();
  }
  // One that was home had seen to these.
  bool asksForReminder = false;
  if (cast.Stage == CastStage::ComingHome) {
    if (LessonGates::ShouldResetLifetimeCasts()) --Data().LifetimeCasts;
    // The reminder is asked for only when no golden map was given again.
    asksForReminder = !MaybeGiveGoldenMapAgain();
  }
  CatchController::Get()->SlightlyDelayedBuffExpiry(asksForReminder);
}

}  // namespace omnira
