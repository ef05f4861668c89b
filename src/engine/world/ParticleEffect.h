#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/store/Record.h"

namespace engine {

// How the particles of one kind are born, fly and fade: a line of data/look/particles.json, where each field
// is explained. Lengths are canvas units.
struct ParticleEffect {
  // One number, or two to pick between.
  using Range = std::vector<float>;

  std::vector<std::string> Pictures{"Glow"}, Colors{"#FFFFFF"};
  bool Adds = false;

  float Rate = 0;
  int Burst = 0, Bursts = 1;
  float Interval = 0;
  int Most = 300;
  float Ahead = 0;

  Range Area{0}, Life{1}, Speed{0}, Size{16}, Turn{0}, Spin{0};
  float Toward = 0, Spread = 360, Gravity = 0, Drag = 0, Sway = 0;
  bool FromRim = false, StaysBehind = false;
  float HomesFrom = 1;
  std::vector<float> Growth{1}, Fading{1, 1, 0};
  std::vector<std::string> With;

  // One without particles, and one warning line for each name, where there is no such effect.
  static const ParticleEffect& Get(std::string_view name);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("pictures", self.Pictures);
    visit("colors", self.Colors);
    visit("adds", self.Adds);
    visit("rate", self.Rate);
    visit("burst", self.Burst);
    visit("bursts", self.Bursts);
    visit("interval", self.Interval);
    visit("most", self.Most);
    visit("ahead", self.Ahead);
    visit("area", self.Area);
    visit("fromRim", self.FromRim);
    visit("life", self.Life);
    visit("speed", self.Speed);
    visit("toward", self.Toward);
    visit("spread", self.Spread);
    visit("gravity", self.Gravity);
    visit("drag", self.Drag);
    visit("sway", self.Sway);
    visit("size", self.Size);
    visit("turn", self.Turn);
    visit("spin", self.Spin);
    visit("growth", self.Growth);
    visit("fading", self.Fading);
    visit("staysBehind", self.StaysBehind);
    visit("homesFrom", self.HomesFrom);
    visit("with", self.With);
  }
};

}  // namespace engine
