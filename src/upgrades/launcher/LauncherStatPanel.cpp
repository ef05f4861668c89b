#include "upgrades/launcher/LauncherStatPanel.h"

#include <utility>

#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "upgrades/launcher/BoostLook.h"

namespace omnira {

void LauncherStatPanel::SyncToRank(int startValue) {
  if (!IsBoosting()) return Write(displayedValue_ = startValue);
  // A running count must not end on what is no longer true.
  if (std::exchange(boostTarget_, startValue) != startValue) boostRate_ = float(startValue) / 5;
}

void LauncherStatPanel::SyncBoost(int newPrimary, bool isMajor) {
  GoParticles->Emit(isMajor ? 60 : 3);
  boostTarget_ = newPrimary;
  boostRate_ = IsBoosting() ? float(newPrimary) / 5 : float(newPrimary - displayedValue_);
  if (!Object().Active()) return SyncToRank(newPrimary);
  if (!IsBoosting()) boost_ = Start(CountUp(displayedValue_));
}

Routine LauncherStatPanel::CountUp(int from) {
  BoostLook::Begin(*CurrentStatValue);
  double running = from;
  for (int written = from;;) {
    running += boostRate_ * Time::Delta();
    const int number = RoundToInt(running);
    if (number >= boostTarget_ || boostRate_ <= 0) break;
    if (std::exchange(written, number) != number) {
      Ticked();
      Write(number);
    }
    co_await NextFrame{};
  }
  Write(displayedValue_ = boostTarget_);
  BoostLook::End(*CurrentStatValue);
}

void LauncherStatPanel::ForceFinishAnimation() {
  if (IsBoosting()) Write(displayedValue_ = boostTarget_);
  boost_.Stop();
  tween::Kill(CurrentStatValue.Get());
  tween::Kill(&CurrentStatValue->Object());
  CurrentStatValue->Object().SetLocalScale(1);
  CurrentStatValue->SetColor({});
}

void LauncherStatPanel::Write(int number) {
  CurrentStatValue->SetText(PlainText(number) + appendedToken);
}

}  // namespace omnira
