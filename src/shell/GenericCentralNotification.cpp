/*
 * Makes a notice on the flasher canvas, moves the earlier ones up to make room, and lets it show
 * briefly with a sound. The text has to be set before the stacking, which takes each notice's
 * height from its line breaks.
 */
#include "shell/GenericCentralNotification.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "shell/Bossman.h"
#include "shell/Jukebox.h"
#include "shell/Notices.h"

namespace omnira {

namespace {

// What was said a moment ago moves up and stays readable.
void StackUp(const SceneObject& canvas) {
  constexpr float LineHeight = 104;
  float middle = 0, halfOfLast = 0;
  // Goes from the last notice to the first, and the last stays at 0. With one line (half 52) below
  // two lines (half 104), the upper one is centred at 52 + 104 = 156.
  for (const auto* notice : canvas.AllBelow<GenericCentralNotification>() | std::views::reverse) {
    const auto lines = std::ranges::count(notice->TheText->Text(), '\n') + 1;
    const float half = LineHeight * float(lines) / 2;
    if (halfOfLast > 0) middle += halfOfLast + half;
    halfOfLast = half;
    Rectangle& text = notice->TheText->Frame();  // the notice itself may still be jumping
    tween::Kill(&text);
    tween::MoveAnchoredTo(&text, Vec2{0, middle}, 0.1f);
  }
}

}  // namespace

GenericCentralNotification& GenericCentralNotification::SelfInstantiateAndGoWithText(
    std::string txt, float timeMod, float bonusDisplayTimeMod) {
  auto& notice = Layouts::Make<GenericCentralNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice.TheText->SetText(std::move(txt));
  StackUp(*Bossman::Get()->FlasherCanvas);
  constexpr float FadeSeconds = 0.2f;
  // By default this is 0.8 and 0.2 seconds; a bonusDisplayTimeMod of 2 makes it 1.0 and 0.4.
  Notices::ShowBriefly(notice, timeMod * 0.8f + (bonusDisplayTimeMod - 1) * FadeSeconds,
                       bonusDisplayTimeMod * FadeSeconds);
  Jukebox::Get()->PlayCentralNotificationAscendant();
  return notice;
}

}  // namespace omnira
