#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "prestige/levels/LevelUp.h"

namespace omnira {

// The depth bonuses that a new island level has unlocked pop up and dive into the cast button. Each is made
// for one show.
class BoosterAddAnimation final : public Component {
 public:
  static BoosterAddAnimation& CreateAt(Vec2 place);

  // The quick one is three times as fast and goes without words.
  void ShowBoosterGain(bool quickMode, Boosters added);

 private:
  Widget<CanvasGroup> TextGroup{this, "TextGroup"};
  Widget<Label> BoosterAddedText{this, "BoosterAddedText"};
  Widget<Particles> GoldPS{this, "GoldPS"}, RatePS{this, "RatePS"}, MysteryPS{this, "MysteryPS"};

  Routine DoIt(bool quickMode, Boosters added);
  void Announce(int count);
};

}  // namespace omnira
