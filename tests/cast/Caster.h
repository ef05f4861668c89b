#pragma once

#include <functional>
#include <string_view>

#include "engine/play/StandIn.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// Plays whole casts in the main scene with a finger alone: holds and lets go on the mark, presses over what
// the hook passes, taps boxes and items. Whatever never comes about throws a sentence.
class Caster {
 public:
  explicit Caster(FrameLoop& loop) : loop_(loop) {}

  // Ends at home, with everything collected.
  void Cast();

  // Leaves the open shop. Where it keeps a new player in, buys until it lets go.
  void GetThroughShop();

  int Catches = 0;  // so far; a hooked shop is one too

  // A cast piece by piece, for who has other things to do in between.
  // While the button is held. Also ends when the throw was broken off.
  void WaitForMark();
  // If the hook is over something now.
  void PressOverCatch();
  // An item or a box; false if none can be reached.
  bool TapNextInCatch();
  // Something in the world, unless a widget lies over it.
  void Tap(const SceneObject& object);

 private:
  void Step();
  void WaitUntil(const std::function<bool()>& holds, std::string_view what);
  void Launch();
  void Fly();
  void OpenBoxes();
  void HatchEgg();

  FrameLoop& loop_;
  StandIn finger_{loop_};
};

}  // namespace omnira
