/*
 * Counts a label's number up frame by frame. Target and PerSecond are read anew on each pass, so
 * the owner can redirect a running count by changing them.
 */
#include "upgrades/launcher/BoostCount.h"

#include <utility>

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"

namespace omnira {
namespace {

void TurnTo(Label& label, float scale, Color color) {
  tween::ScaleTo(&label.Object(), scale, 0.1f);
  tween::ColorTo(&label, color, 0.1f);
}

}  // namespace

Routine BoostCount::Run(Ref<Label> label, std::string suffix, Callback<> ticked) {
  tween::Complete(label.Get());
  tween::Complete(&label->Object());
  TurnTo(*label, 1.5f, Color::Hex(0x7CF26B));
  double running = AtRest;
  for (int written = AtRest;;) {
    running += PerSecond * Time::Delta();
    const int number = RoundToInt(running);
    // A rate of zero or less would never arrive, so the count jumps straight to the target, as it
    // does when the target lies below the running number.
    if (number >= Target || PerSecond <= 0) break;
    if (std::exchange(written, number) != number) {
      ticked();
      label->SetText(PlainText(number) + suffix);
    }
    co_await NextFrame{};
  }
  AtRest = Target;
  label->SetText(PlainText(AtRest) + suffix);
  TurnTo(*label, 1, {});
}

}  // namespace omnira
