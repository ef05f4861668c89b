/*
 * Keeps the blessing button's words in step with the cooldown through a one-second loop that
 * starts when the component is activated. Tick compares the cooldown with MyState and switches
 * state when they disagree; entering the ready state also puts the price back to its base.
 */
#include "focus/idol/IdolCooldownButton.h"

#include <cmath>
#include <string>

#include "focus/idol/FocusLeaguePageController.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// 30:00:00
std::string Countdown(double secondsLeft) {
  // Fractions are dropped, so 3725.9 reads 1:02:05.
  const int seconds = RoundToInt(std::trunc(secondsLeft));
  return PlainText(seconds / 3600) + ":" + TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}

}  // namespace

void IdolCooldownButton::Tick() {
  const double cooldown = ThePlayer::Get()->data.IdolCooldown;
  if (MyState == CDState::FreeBlessingReady) {
    if (cooldown > 0) TransitionToTick();
    return;
  }
  if (cooldown <= 0) return TransitionToFreeBlessingReady();
  BlessingText->SetText("Seek Blessing\n<size=60%><style=Time>" + Countdown(cooldown) +
                        "</style> / <style=Ticket>" +
                        PlainText(FocusLeaguePageController::GetBlessingCost()) + "</style></size>");
}

void IdolCooldownButton::TransitionToFreeBlessingReady() {
  MyState = CDState::FreeBlessingReady;
  BlessingText->SetText("Seek Blessing");
  ButtonSprite->SetColor({});
  FocusLeaguePageController::ResetBlessingCost();
}

void IdolCooldownButton::TransitionToTick() {
  MyState = CDState::ShowingCountdown;
  // MyState has to change first: Tick would otherwise still see FreeBlessingReady and call back
  // here without end.
  Tick();
  ButtonSprite->SetColor({0.9f, 0.9f, 0.9f});
}

Routine IdolCooldownButton::TickEverySecond() {
  co_await Seconds{0.01};
  while (true) {
    Tick();
    co_await Seconds{1};
  }
}

}  // namespace omnira
