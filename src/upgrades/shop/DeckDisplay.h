#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A pile of cards as it lies in the launcher shop, with their number on it. The draw pile and the discard
// pile trade places when they trade roles.
class DeckDisplay final : public Component {
 public:
  Widget<Label> CounterText{this, "CounterText"};
  Widget<Image> FrontImage{this, "FrontImage"}, BackImage{this, "BackImage"};

  void ShowCount(int count);
  // A card came or went.
  void Bump() { Object().SetLocalScale(1.3f); }
  void ShrinkBack();

  void VisualTransitionToDiscard(Vec3 place);
  void VisualTransitionToUpgrade(Vec3 place);
  void JustShuffle() { Start(ShuffleRoutine()); }

 private:
  Routine ShuffleRoutine();
  void Tint(Color cards, Color counter);
};

}  // namespace omnira
