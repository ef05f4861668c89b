/*
 * Shows one launcher stat and animates its rise. A running count reads count_ as it goes, so
 * SyncToRank and SyncBoost steer it by changing Target and PerSecond instead of starting a second
 * one.
 */
#include "upgrades/launcher/LauncherStatPanel.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "foundation/Texts.h"

namespace omnira {

void LauncherStatPanel::SyncToRank(int startValue) {
  if (!IsBoosting()) return Write(count_.AtRest = startValue);
  // A running count must not end on what is no longer true.
  if (std::exchange(count_.Target, startValue) != startValue) count_.PerSecond = float(startValue) / 5;
}

void LauncherStatPanel::SyncBoost(int newPrimary, bool isMajor) {
  GoParticles->Emit(isMajor ? 60 : 3);
  count_.Target = newPrimary;
  // From rest, 100 to 130 runs at 30 per second and takes one second. A count already running gets
  // a fifth of the target, here 26 per second.
  count_.PerSecond = IsBoosting() ? float(newPrimary) / 5 : float(newPrimary - count_.AtRest);
  if (!Object().Active()) return SyncToRank(newPrimary);
  if (!IsBoosting()) boost_ = Start(count_.Run(CurrentStatValue, appendedToken, Ticked));
}

void LauncherStatPanel::ForceFinishAnimation() {
  // Has to precede Stop, after which IsBoosting no longer tells that a target was pending.
  if (IsBoosting()) Write(count_.AtRest = count_.Target);
  boost_.Stop();
  tween::Kill(CurrentStatValue.Get());
  tween::Kill(&CurrentStatValue->Object());
  // The killed tweens may have stopped midway, so scale and color are put back by hand.
  CurrentStatValue->Object().SetLocalScale(1);
  CurrentStatValue->SetColor({});
}

void LauncherStatPanel::Write(int number) {
  CurrentStatValue->SetText(PlainText(number) + appendedToken);
}

}  // namespace omnira
