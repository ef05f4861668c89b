#pragma once

namespace omnira {

// A countdown in seconds. Whoever holds it moves it on.
struct TimedEvent {
  float TimeRemaining = 0;
  float CooldownDuration = -1;  // -1: not set

  // One that has just begun.
  static TimedEvent Lasting(float seconds) { return {seconds, seconds}; }

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("TimeRemaining", self.TimeRemaining);
    visit("CooldownDuration", self.CooldownDuration);
  }
};

}  // namespace omnira
