#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A card of the house in place of an ad. The reward is earned when its countdown is over; who closes it
// before gets none. The game may stand still meanwhile.
class AdCard final : public Component {
 public:
  // The card goes with the one who hears of its close.
  void Show(Callback<> watched, Callback<> closed);

  void OnStep() override;

 private:
  Widget<Image> Picture{this, "Picture"};
  Widget<Label> Message{this, "Message"};
  Widget<Slider> Countdown{this, "Countdown"};
  Widget<Button> Collect{this, "Collect"}, Close{this, "Close"};

  Routine CountDown();
  void Leave();

  Callback<> watched_, closed_;
};

}  // namespace omnira
